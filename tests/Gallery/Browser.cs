/*
 * Shows one exhibit at a time beneath a searchable list of buttons. Pressing a button starts a
 * routine that hides the list, clears away the previous exhibit and its saved state, and then
 * either launches the exhibit's game or adds its single view to the stage. The browser's own node
 * stays throughout.
 */
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Audio;
using Kestova.Game.Core;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The Gallery's window: one exhibit, and a list of all of them that scrolls and can be searched.</summary>
sealed class Browser(string language) : Component
{
    /// <summary>In front of the game's screens, the loading screen too.</summary>
    const int Order = 2000;

    readonly Node list = new("List", Layout.Fill());
    readonly Node buttons = new("Exhibits", Layout.Top(0)) { new Grid(3, new(370, 110)) { Spacing = 16 }, new Fit(width: false) };

    protected override void Created()
    {
        var scroll = new ScrollView(buttons);
        var search = new TextField(TextInputPanel.Style, "Search");
        search.Changed += text =>
        {
            foreach (var button in buttons.Children) button.Active = button.Name.Contains(text, StringComparison.OrdinalIgnoreCase);
            // Returns to the top, since a filtered list may be shorter than the distance already
            // scrolled.
            scroll.Position = default;
        };

        foreach (var exhibit in Exhibit.All)
        {
            // The node bears the exhibit's name because the search compares node names.
            buttons.Add(new Node(exhibit.Name) { Buttons.Text(exhibit.Name, Surfaces.Other, Layout.Fill(), () => Run(Show(exhibit))) });
        }

        list.Add(new Panel(new() { Top = "#3D2A18F0", Bottom = "#3D2A18F0" }));
        list.Add(TextInputPanel.Build(search, Layout.Top(120, 30).Move(0, -30)));
        list.Add(new Node("Scroll", Layout.Fill(10, 180, 50, 110)) { new Mask(), scroll, buttons });
        list.Add(ScrollBars.Build(scroll, Layout.Right(30, 180).Move(-10, 0)));
        Node.Add(new Canvas(new(Theme.Width, Theme.Height)) { Order = Order });
        Node.Add(list);
        Node.Add(Buttons.Text("List", Surfaces.Paid, Layout.At(1, 0, 160, 80).Move(-10, 10), () => list.Active = !list.Active));
    }

    IEnumerator<Wait> Show(Exhibit exhibit)
    {
        list.Active = false;
        StaticSystems.ResetAll();
        // Copied to an array first, as destroying nodes changes the children being walked through.
        foreach (var node in Stage.Root.Children.Where(node => node != Node).ToArray()) node.Destroy();
        yield return Wait.NextFrame;

        DataStorage.DeleteAll();
        StaticSystems.ResetWhatOutlivesRestart();
        // Set after the storage and static state are cleared, so the exhibit starts in the
        // browser's language.
        ProfileStorage.languageCode = language;
        if (exhibit.Build is null)
        {
            exhibit.Setup.Launch(Stage);
            yield break;
        }

        // A view alone has no launched game around it, so these services are started here before
        // it is built.
        EngineEventsHelper.Init();
        JsonUtil.CaptureMainThread();
        SoundController.Init();
        exhibit.Setup.LaunchWithoutScene(Stage);
        yield return Wait.Seconds(0.2f);
        Stage.Root.Add(exhibit.BuildView()!);
    }
}
