/*
 * Covers what follows a finished level: the popup with rewards and picture pieces, and the news of
 * further levels for players who had finished the content. Celebrate completes levels, then
 * builds, initializes and shows the popup, whose callbacks write "tab" and "hidden" into told.
 * That list shows which steps were reached, in which order and how often. Both kinds of popup live
 * in layer, where Words and Tap look for texts and buttons.
 */
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>Tests the rewards of a finished level, and the message after the last one.</summary>
public sealed class LevelEndTests : GameFixture
{
    readonly Node layer = new("Popups", Layout.Fill());
    readonly List<string> told = [];

    public LevelEndTests()
    {
        LoadGame();
        Stage.Root.Add(new Node("Layer") { new Canvas(new(Theme.Width, Theme.Height)), layer });
    }

    [Theory]
    [InlineData(1, true, false)]
    [InlineData(5, true, true)]
    [InlineData(5, false, false)]
    public void AWholePictureOpensTheNextPlace(int completed, bool hasNext, bool opens)
    {
        var (current, next) = Celebrate(completed, hasNext);
        Assert.Contains($"Level {completed} done!", Words);
        Host.Wait(4);
        Assert.Equal(["tab"], told);
        // Escape must do nothing here, in contrast to the news popup, which it closes.
        Host.PressKey(Key.Escape);
        Host.Wait(4);
        Assert.True(OpenedPopupTracker.anyPopupsOpened, "Only its button closes it.");
        // The next place is announced when the fifth level completes the picture and another
        // episode follows; one condition without the other isn't enough.
        Assert.Equal(opens, Words.Contains("Herb Beds") && Words.Contains($"Levels {next.levels[0].levelNum} to {next.levels[^1].levelNum}"));

        Tap("Continue");
        // A second tap without any wait in between must not run the hide callback again, so
        // "hidden" is expected once.
        Tap("Continue");
        Host.Wait(1);
        Assert.Equal(["tab", "hidden"], told);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        Assert.Empty(Errors);
    }

    [Fact]
    public void DoubledRewardsAreSeenDoubled()
    {
        var (episode, _) = Celebrate(1, hasNext: true, doubleReward: true);
        var level = episode.levels[0];
        // Experience is compared with twice the level's value, while packs other than items are
        // compared with the amount they hold after the popup was shown.
        Assert.Contains($"{2 * level.rewardsExp}", Words);
        Assert.Contains("x2", Words);
        Assert.All(level.rewardsData.Where(static pack => pack.Kind is not RewardType.Item), pack => Assert.Contains($"{pack.amount}", Words));
    }

    [Fact]
    public void APictureThatNeverComesKeepsNobody()
    {
        // The handler ignores its arguments, so nothing answers the request for the picture. After
        // eight seconds the button must work all the same.
        Celebrate(2, hasNext: true, static popup => popup.setupArt += static (_, _) => { });
        Host.Wait(8);
        Tap("Continue");
        Host.Wait(1);
        Assert.Contains("hidden", told);
    }

    [Fact]
    public void PiecesThatNoPictureHasAreLeftOut()
    {
        ResourcesPack.instance.seasonsConfig.config.seasonsList[0].seasonEpisodes!.episodes[0].levels[0].SetPuzzlePiecesRuntime([0, 1, 36, 37]);
        Celebrate(1, hasNext: true);
        Host.Wait(8);
        // Two of the four pieces are rejected with one error apiece, and the popup still runs to
        // its end.
        Assert.Equal(2, Errors.Count());
        Tap("Continue");
        Host.Wait(1);
        Assert.Contains("hidden", told);
    }

    /// <summary>
    /// The popup needs both: a player who had finished the content and a level to go on with. The
    /// button calls for the orders before the popup closes, whereas Escape closes it without them.
    /// </summary>
    [Theory]
    [InlineData(false, true, null, new string[0])]
    [InlineData(true, false, null, new string[0])]
    [InlineData(true, true, "Let's go!", new[] { "remote_episode_popup_opened", "orders", "remote_episode_popup_closed", "next" })]
    [InlineData(true, true, null, new[] { "remote_episode_popup_opened", "remote_episode_popup_closed", "next" })]
    public void WhoHadFinishedAllHearsOfNewLevels(bool hadFinished, bool hasNext, string? choice, string[] expected)
    {
        var reports = new AnalyticsReader();
        AnalyticsHub.Connect(reports);
        DataStorage.SetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, hadFinished, false);
        // The callbacks write into the same list as the analytics, so one comparison covers the
        // order of them all. The hide listener's "next" has to come last.
        var news = new NewEpisodePopupService(() => reports.Events.Add("orders"), () => hasNext);
        layer.Add(new Node("News", Layout.Fill()) { news });
        ModalWindowsPriorityManager.AddListener(news, ModalWindowsTriggerType.AppStart);
        news.AddOnHideListener(_ => reports.Events.Add("next"));

        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart);
        Host.Wait(1);
        if (choice is null) Host.PressKey(Key.Escape);
        else Tap(choice);
        Host.Wait(1);
        Assert.Equal(expected, reports.Events);
    }

    IEnumerable<string> Words => layer.AllBelow<Label>().Where(static label => label.IsRunning).Select(static label => label.Text);

    (Episodes Current, Episodes Next) Celebrate(int completed, bool hasNext, Action<UnlockEpisodePopup>? prepare = null, bool doubleReward = false)
    {
        var episodes = ResourcesPack.instance.seasonsConfig.config.seasonsList[0].seasonEpisodes!.episodes;
        // Levels are completed before the popup is built and shown, and prepare runs before Init
        // so that a test can attach its own handlers in time.
        foreach (var level in episodes[0].levels.Take(completed)) level.Completed = true;
        var canvas = LevelCompleteCanvas.Build();
        layer.Add(canvas.Node);
        prepare?.Invoke(canvas.unlockEpisodePopup);
        canvas.unlockEpisodePopup.Init(() => told.Add("tab"), () => told.Add("hidden"));
        canvas.unlockEpisodePopup.Show(episodes[0], hasNext ? episodes[1] : null, doubleReward);
        return (episodes[0], episodes[1]);
    }

    /// <summary>
    /// First throws if no button has these words, so a button that is gone too early fails the
    /// test.
    /// </summary>
    void Tap(string words) => Host.Tap(layer.AllBelow<ButtonFace>().First(face => face.Text == words).Node);
}
