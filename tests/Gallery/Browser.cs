using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The Gallery's own window: one exhibit, and a list of all of them to choose the next from.</summary>
static class Browser
{
    public static Node Build()
    {
        var room = new Node("Room", Layout.Fill());
        var list = new Node("List", Layout.Fill())
        {
            new Panel(new() { Top = "#3D2A18F0", Bottom = "#3D2A18F0" }),
            new Grid(3, new(380, 110)) { Spacing = 20, Align = new(0.5f, 0.9f) },
        };
        foreach (var exhibit in Exhibit.All)
        {
            list.Add(Buttons.Text(exhibit.Name, Surfaces.Other, Layout.Size(380, 110), () =>
            {
                room.Clear();
                room.Add(exhibit.Build());
                list.Active = false;
            }));
        }

        return new Node("Gallery")
        {
            // Some exhibits bring screens of their own, which may not cover the way back.
            new Canvas(new(Theme.Width, Theme.Height)) { Order = 1 },
            room,
            list,
            Buttons.Text("List", Surfaces.Paid, Layout.At(1, 0, 160, 80).Move(-10, 10), () => list.Active = !list.Active),
        };
    }
}
