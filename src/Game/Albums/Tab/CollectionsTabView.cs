/*
 * Draws the book and switches its content between albums, items, wallpapers and a lock.
 * SwitchToTab moves the bookmarks at once, but the content changes in SwitchContent, halfway
 * through the fade or immediately without animation. Until then currentTabType is already the new
 * page and shownPage still the old one. Refresh works from shownPage and lets at most one of the
 * four nodes be active.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>A big open book with bookmarks for its pages.</summary>
public sealed class CollectionsTabView : Component
{
    public const string Scenery = "summer house";

    const float FadeSeconds = 0.15f, BookTop = 330;

    static readonly PanelStyle book = Surfaces.Popup with { Corner = 48, Shadow = 0 };

    readonly CollectionsFeature feature;
    readonly CollectionsUpperTabs upperTabs;
    readonly AlbumLockedController lockedController = new();
    readonly Group contentFader = new();
    readonly Node pages, albums, items, wallpapers, locked;
    CollectionsUpperTabType shownPage;
    Tween? fade;

    public CollectionsTabView(CollectionsFeature feature, Action<CollectionsConfigItemsCategoryElement> openCard, Action<WallpaperData> openWallpaper)
    {
        this.feature = feature;
        upperTabs = new(feature.HasAlbumsTab, page => SwitchToTab(page, animate: true));
        albums = Page("Albums", new AlbumsView(feature.AlbumsInitializer));
        items = Page("Items", new CollectionsItemsView(feature.Collections, openCard));
        wallpapers = Page("Wallpapers", new WallpaperView(feature.WallpapersSave, openWallpaper));
        locked = Page("Locked", lockedController);
        // The node needs its four children built first. It starts inside the book's border, and
        // contentFader sits on it so that one opacity fades the page and the lock alike.
        pages = new("Pages", Layout.Fill(36, BookTop + book.BorderWidth, 36, TabBar.Height - 10)) { contentFader, albums, items, wallpapers, locked };
    }

    public CollectionsUpperTabType currentTabType { get; private set; }

    public void SwitchToTab(CollectionsUpperTabType page, bool animate)
    {
        // Without an albums bookmark the request lands on the items, so that some bookmark is
        // always selected.
        if (page is CollectionsUpperTabType.Albums && !feature.HasAlbumsTab) page = CollectionsUpperTabType.Items;
        // Only a repeated tap is ignored. A call without animation goes on even for the same page,
        // because it also refreshes the content.
        if (animate && page == currentTabType) return;
        currentTabType = page;
        upperTabs.SwitchToTab(page, animate);
        EventTabCollectionExit.SaveVisitingNotItemsTab(page);

        // A fade still under way would otherwise call SwitchContent a second time and fight over
        // the opacity.
        fade?.Stop();
        if (animate)
        {
            fade = new Sequence(Node)
                .Append(contentFader.FadeTo(0, FadeSeconds).Ease(Ease.OutSine))
                .Call(SwitchContent)
                .Append(contentFader.FadeTo(1, FadeSeconds).Ease(Ease.InSine));
            return;
        }

        // A stopped fade may have left the content half transparent.
        contentFader.Opacity = 1;
        SwitchContent();
    }

    /// <summary>Shows the page or its lock, and the red dots of the bookmarks.</summary>
    public void Refresh()
    {
        var albumsController = feature.AlbumsInitializer.Albums;
        var isAlbums = shownPage is CollectionsUpperTabType.Albums;
        // Albums have a lock of their own; items and wallpapers share the one of the whole
        // feature.
        locked.Active = isAlbums ? !albumsController.isActiveState : !feature.IsUnlocked;
        lockedController.SetLockedLevel(isAlbums ? albumsController.LevelFrom : feature.UnlockLevel);
        albums.Active = !locked.Active && isAlbums;
        items.Active = !locked.Active && shownPage is CollectionsUpperTabType.Items;
        wallpapers.Active = !locked.Active && shownPage is CollectionsUpperTabType.Wallpapers;
        upperTabs.SetNews(feature.HasNews);
    }

    protected override void Created()
    {
        // The book is part of the backdrop, which is cheaper to draw, so the bookmarks are cut off at its edge.
        Node.Add(new Node("Scenery", Layout.Fill())
        {
            new Backdrop(),
            new Node("Picture", Layout.Fill()) { new Picture(Scenery) { FitMode = FitMode.Cover } },
            new Node("Book", Layout.Fill(22, BookTop, 22, 0)) { new Panel(book) },
        });
        // Of the bookmarks' 190 units, 130 stand above the book's edge. The row is moved down by
        // the other 60, which the mask cuts off.
        Node.Add(new Node("Bookmarks", Layout.Top(BookTop, 30))
        {
            new Mask(),
            new Node("Row", Layout.Bottom(CollectionsUpperTabs.Height).Move(0, 130 - CollectionsUpperTabs.Height)) { upperTabs },
        });
        Node.Add(pages);
    }

    static Node Page(string name, Component view)
    {
        var page = new Node(name, Layout.Fill()) { view };
        // Pages stay hidden until Refresh chooses one.
        page.Active = false;
        return page;
    }

    void SwitchContent()
    {
        shownPage = currentTabType;
        Refresh();
    }
}
