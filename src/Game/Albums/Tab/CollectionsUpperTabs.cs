/*
 * Builds the bookmarks and animates the change of selection. Each CollectionsUpperTab turns its
 * Selection, from 0 to 1, into colour, height, icon position and the name's opacity, while
 * CollectionsUpperTabs turns the same values into widths. A tap only reports its type through the
 * callback; the owner must answer with SwitchToTab, which is also what first gives the bookmarks a
 * width.
 */
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

public enum CollectionsUpperTabType
{
    Unknown,
    Albums,
    Items,
    Wallpapers,
}

/// <summary>The bookmarks of the collections tab. The selected one is wider, stands higher and shows its name.</summary>
public sealed class CollectionsUpperTabs : Component
{
    /// <summary>The lower part is tucked behind the book.</summary>
    public const float Height = 190;

    const float SELECTED_TAB_RESIZE_COEF = 1.4135593f, Spacing = 11, Seconds = 0.2f;

    readonly List<CollectionsUpperTab> tabs = [];

    public CollectionsUpperTabs(bool showAlbumsTab, Action<CollectionsUpperTabType> tabSelected)
    {
        if (showAlbumsTab) tabs.Add(new(CollectionsUpperTabType.Albums, "photo", "ui_collection_tab_albums", tabSelected));
        tabs.Add(new(CollectionsUpperTabType.Items, "collections", "ui_collection_tab_items", tabSelected));
        tabs.Add(new(CollectionsUpperTabType.Wallpapers, "wallpapers", "ui_collection_tab_wallpapers", tabSelected));
    }

    public void SwitchToTab(CollectionsUpperTabType type, bool animate)
    {
        // Two running motions would both write the selections.
        Stage.Tweens.StopAll(this);
        // Starting from the present values lets an interrupted change go on without a jump.
        var before = tabs.ConvertAll(static tab => tab.Selection);
        if (animate) Motions.Steps(Seconds, Step).Ease(Ease.InOutSine).Of(this);
        else Step(1);

        void Step(float share)
        {
            foreach (var (tab, start) in tabs.Zip(before)) tab.Selection = float.Lerp(start, tab.TabType == type ? 1 : 0, share);
            RedoLayout();
        }
    }

    public void SetNews(Func<CollectionsUpperTabType, bool> hasNews) => tabs.ForEach(tab => tab.News.UpdateState(hasNews(tab.TabType)));

    protected override void Created()
    {
        Node.Add(new Row { Spacing = Spacing });
        tabs.ForEach(tab => Node.Add(tab.Node));
    }

    void RedoLayout()
    {
        // One selected tab counts as 1.41 plain ones. If three tabs share 1000 units after margins
        // and spacing, the plain ones get 293 each and the selected one 414. During a change the
        // selections still add up to 1, so the row keeps its total width.
        var tabSize = (Theme.Width - 120 - Spacing * (tabs.Count - 1)) / (tabs.Count - 1 + SELECTED_TAB_RESIZE_COEF);
        foreach (var tab in tabs) tab.Node.Width = tabSize * float.Lerp(1, SELECTED_TAB_RESIZE_COEF, tab.Selection);
    }
}

sealed class CollectionsUpperTab
{
    const float Sunk = 18, NameWidth = 290;

    static readonly PanelStyle selected = Surfaces.Ribbon with { Roundness = 0, Corner = 40 };

    readonly Panel background = new(Surfaces.Card);
    readonly Label label;
    readonly Node body, icon;

    public CollectionsUpperTab(CollectionsUpperTabType type, string picture, string name, Action<CollectionsUpperTabType> click)
    {
        TabType = type;
        label = new(Theme.OnColor(Theme.Body.Size, selected), MergeLocalization.Localized(name)) { Touchable = false };
        icon = AlbumLook.Icon(picture, Layout.At(0.5f, 1, 96, 96).Move(0, -14));
        body = new("Body", Layout.Fill())
        {
            background,
            icon,
            new Node("Name", Layout.At(0.5f, 1, NameWidth, 90).Move(56, -20)) { label },
            new Node("News", Layout.At(1, 1, 50, 50).Move(4, 14)) { News },
        };
        // The width stays 0 until RedoLayout sets it. The button lies outside the body, so the
        // touch area doesn't sink with the picture.
        Node = new($"{type} bookmark", Layout.Size(0, CollectionsUpperTabs.Height))
        {
            new Button(() => click(type)) { Repeats = true },
            new ButtonSound(Tracks.TabSwitch),
            body,
        };
    }

    public CollectionsUpperTabType TabType { get; }

    public Node Node { get; }

    public RedDotAnimation News { get; } = new();

    /// <summary>How selected it looks, from 0 to 1.</summary>
    public float Selection
    {
        get;
        set
        {
            field = value;
            // The colour flips just past the middle, where the name is still invisible: its
            // opacity is 0 up to 0.5, 0.5 at 0.75 and 1 at 1. Meanwhile the body rises by 18 and
            // the icon moves 150 to the left to make room for the name.
            background.Style = value > 0.5f ? selected : Surfaces.Card;
            (body.Y, icon.X, label.Alpha) = (Sunk * (value - 1), -value * (NameWidth + 10) / 2, Math.Max(0, 2 * value - 1));
        }
    }
}
