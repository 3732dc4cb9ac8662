using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A board with the panel below it and the popup over it.</summary>
public abstract class InformationFixture : BoardFixture
{
    protected InformationFixture()
    {
        (Panel, Popup) = (new(), new());
        MergeLocalization.Init(LocalizationTable.Read(Pack.localizationTableDefault));
        Popup.Init((chain, order) => Received.Contains($"{chain} {order}"), Game.GetSourceContainers, static (_, _, _) => false);
        Stage.Root.Add(new Node("Interface")
        {
            new Canvas(new(Theme.Width, Theme.Height)),
            new Node("Panel", InfoWindow.Layout) { Panel },
            new Node("Popups", Layout.Fill()) { Popup },
        });
    }

    protected InfoWindow Panel { get; }

    protected InfoPopupInit Popup { get; }

    /// <summary>The items that the player had before, such as "flower 2".</summary>
    protected HashSet<string> Received { get; } = [];

    /// <summary>Returns the visible texts of a view, in drawing order.</summary>
    protected static string[] WordsOn(Node view) =>
        [.. view.AllBelow<Label>().Where(static label => label is { IsRunning: true, Text.Length: > 0 }).Select(static label => label.Text)];
}
