/*
 * Gives album tests a controller in one of two ways: Start runs the game and takes it from the
 * main scene, while LoadRules builds it directly from the balances. One of them must run before
 * Albums or Active is used, and again after a restart. The analytics reader is kept for the whole
 * test, so ReportsOf also returns events from before a restart.
 */
using Kestova.Game.Albums;
using Kestova.Game.App;
using Kestova.Game.Screens;

namespace Kestova.Game.Tests.Albums;

/// <summary>The real game, or the albums' rules alone, for a player whom the albums are open to.</summary>
public abstract class AlbumsFixture() : GameFixture(keepsData: true)
{
    readonly AnalyticsReader reports = new();

    protected static GameSetup Player { get; } = new() { Level = 10, Albums = true };

    protected MainSceneParts Parts => Stage.Root.GetBelow<MainScene>()!.parts;

    protected AlbumsController Albums { get; private set; } = null!;

    protected Album Active => Albums.ActiveAlbum!;

    protected AlbumChestOpenScreen? ChestScreen => Stage.Root.GetBelow<AlbumChestOpenScreen>();

    protected void Start(GameSetup? setup = null)
    {
        StartGame(setup ?? Player);
        Host.Frames(3);
        AnalyticsHub.Connect(reports);
        Albums = Parts.Get<AlbumsInitializer>().Albums;
    }

    protected void LoadRules(GameSetup? setup = null, Action<AlbumsBalances>? change = null)
    {
        // The default calendar is written from the stage's current time. A caller that passes its
        // own setup must bring its own schedule.
        LoadGame(setup ?? Player with { Values = new() { [AlbumsConfigsUpdater.ScheduleKey] = AlbumCalendar.Write(Stage.Clock.UtcNow) } });
        AnalyticsHub.Connect(reports);
        var balances = AlbumsBalances.Load();
        // Changes go in before the controller is built from these balances.
        change?.Invoke(balances);
        Albums = new(balances);
    }

    protected void OpenPage(CollectionsUpperTabType page)
    {
        Host.ClosePopups();
        Parts.Get<CollectionsFeature>().Tab.SetTab(page);
        Parts.Tabs.SetTab(TabIds.Collections);
        Host.Wait(1.2);
    }

    protected void WaitForPhotos()
    {
        Host.FastForward(TimeSpan.FromSeconds(9));
        // A chest screen that is not open gives null, which fails here too.
        Assert.True(ChestScreen?.ContinueBtnReady);
    }

    /// <summary>
    /// Names and parameters sit in two parallel lists, paired here by position.
    /// </summary>
    protected List<IReadOnlyDictionary<string, object>> ReportsOf(string name) =>
        [.. reports.Events.Zip(reports.Details).Where(report => report.First == name).Select(static report => report.Second)];
}
