/*
 * Shows text fields that are empty with a hint, filled in two scripts, overlong and multiline, on
 * one form. Build lays out the form from Row, and Write then plays a tap and a drag on the motto
 * so that the picture also has a focused field with a selection. Write finds its field by the name
 * given to Row.
 */
using System.Numerics;
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Text fields in all their states.</summary>
static class TextFieldsScene
{
    public static Exhibit[] Exhibits => [new("Text fields", Build, Play: Write)];

    public static Node Build() => new("Text fields", Layout.Fill())
    {
        new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
        new Node("Form", Layout.Size(1100, 1290))
        {
            new Panel(Surfaces.Popup),
            new Node("Rows", Layout.Fill(80, 70, 80, 80))
            {
                new Column { Spacing = 26, Align = new(0.5f, 1) },
                Row("Team name", new(TextInputPanel.Style, "How shall people call you?") { Limit = 20 }),
                Row("Player", new(TextInputPanel.Style) { Text = "Prickles, القنفذ" }),
                Row("Motto", new(TextInputPanel.Style) { Text = "Slow bread, quick friends, and butter on both of them" }),
                Row(
                    "About",
                    new(TextInputPanel.Style)
                    {
                        IsMultiline = true,
                        Text = "We merge before breakfast.\n<b>Everybody</b> is welcome, even the miller and his geese.\n\nمرحبا بالجميع",
                    },
                    400),
            },
        },
    };

    /// <summary>Touches the motto and selects some of it.</summary>
    public static void Write(HeadlessHost host)
    {
        var motto = host.Stage.Root.Find("Motto")!;
        // The drag is measured from this point: it runs from 100 left of it to 60 right of it, a
        // span of 160.
        var point = host.PointOf(motto);
        host.Tap(motto);
        host.Press(point - new Vector2(100, 0));
        // Frames run after each press, move and release, so that the game handles them one after
        // another as a real drag.
        host.Frames();
        host.Move(point + new Vector2(60, 0));
        host.Frames();
        host.Release();
        host.Frames();
    }

    /// <summary>
    /// The extra 66 holds the 56 of the name and a gap of 10 above the field. The inner node takes
    /// the row's name, which is how Write finds "Motto".
    /// </summary>
    static Node Row(string name, TextField field, float height = 120) => new("Row", Layout.Size(940, height + 66))
    {
        new Node("Name", Layout.Top(56)) { new Label(Theme.Small, name) { Align = new(0, 0.5f) } },
        new Node(name, Layout.Bottom(height)) { TextInputPanel.Build(field, Layout.Fill()) },
    };
}
