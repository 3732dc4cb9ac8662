/*
 * Runs the visits to the collections page: which page opens, when the view is built, and how long
 * the player stayed. Show starts the clock and Hide stops the visit, while Enabled builds the view
 * once and later reuses it. A page chosen before the view can turn to it waits in nextPage, which
 * Hide sets back to the items.
 */
using Kestova.Game.Screens;

namespace Kestova.Game.Albums;

/// <summary>The page of the main menu with albums, items and wallpapers. Its view is built when it first comes into sight.</summary>
public sealed class CollectionsTab(
    CollectionsFeature feature, Action<CollectionsConfigItemsCategoryElement> openCard, Action<WallpaperData> openWallpaper) : MainScreenTab
{
    const float ShortestReportedVisit = 5;

    CollectionsTabView? view;
    CollectionsUpperTabType nextPage = CollectionsUpperTabType.Items;
    double timeOpened;

    public bool IsShown { get; private set; }

    /// <summary>Turns to a page now, or at the next visit. Other visits begin with the items.</summary>
    public void SetTab(CollectionsUpperTabType page)
    {
        if (IsShown && view is not null) view.SwitchToTab(page, animate: false);
        else nextPage = page;
    }

    public void Refresh()
    {
        if (IsRunning) view?.Refresh();
    }

    public override void Prepare() => Stage.Pictures[CollectionsTabView.Scenery].Prepare(Stage.Screen.Size.X);

    public override void Show()
    {
        if (IsShown) return;
        base.Show();
        (IsShown, timeOpened) = (true, Stage.Clock.RealTime);
        ScreensTracker.Activate(this, EnumInteractionScreen.collections_tab);
        EngineEventsHelper.onApplicationQuit.Add(SendAnalyticEvents);
        // On the first visit there is no view yet, and Enabled turns to the page instead.
        if (IsRunning) view?.SwitchToTab(nextPage, animate: false);
        feature.CalculateConditions();
    }

    public override void Hide()
    {
        if (!IsShown) return;
        base.Hide();
        (IsShown, nextPage) = (false, CollectionsUpperTabType.Items);
        ScreensTracker.Deactivate(this);
        // Without this, quitting after the visit would report it again.
        EngineEventsHelper.onApplicationQuit.Remove(SendAnalyticEvents);
        SendAnalyticEvents();
        feature.CalculateConditions();
    }

    protected override void Enabled()
    {
        if (view is null) Node.Add(new Node("Collections", Layout.Fill()) { (view = new(feature, openCard, openWallpaper)) });
        view.SwitchToTab(nextPage, animate: false);
    }

    void SendAnalyticEvents()
    {
        var elapsed = (float)(Stage.Clock.RealTime - timeOpened);
        // A short visit keeps its shared wallpapers in the list, so they go out with the next
        // report.
        if (elapsed < ShortestReportedVisit) return;
        EventTabCollectionExit.Sent(elapsed, feature.WallpapersSave.runtimeSharedWallpapers);
        feature.WallpapersSave.runtimeSharedWallpapers.Clear();
        // Restarting the clock keeps a later report from counting the same seconds twice.
        timeOpened = Stage.Clock.RealTime;
    }
}
