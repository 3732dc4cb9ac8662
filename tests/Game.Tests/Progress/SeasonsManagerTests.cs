/*
 * Drives the season buttons, the locked popup and the carousel with simulated taps and drags on a
 * screen built by hand. The constructor makes four small seasons and wires a SeasonsManager to one
 * button for the main menu and one for the board. A test first calls Open, which sets the progress
 * and starts the manager, and only then taps. Choices arrive through onSeasonSelected in the list
 * chosen, which the tests compare with the card they tapped.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Game.Tests;

public sealed class SeasonsManagerTests : BoardFixture
{
    readonly List<string> chosen = [];
    readonly Node screen = new("Screen", Layout.Size(1242, 2208));
    readonly SeasonsManager manager;

    public SeasonsManagerTests()
    {
        // Each season has one episode with one level, so a single mark completes it. Orders count
        // from 1 and field groups from 0: the season of order 2 gets CreateSeasons(1). The first
        // season alone goes without challenges.
        Pack.FillSeasonsConfigFromRemote(new()
        {
            seasons = [.. Enumerable.Range(1, 4).Select(static order => new SeasonsConfigEntry
            {
                order = order,
                title = $"season {order}",
                episodes = [new() { title = "", levels = [new() { id = $"{order}", levelNum = order, goals = [] }] }],
                field = new() { size = new() { x = 1, y = 1 }, tiles = [null], fieldGroup = FieldGroup.CreateSeasons(order - 1) },
                challenges = order == 1 ? null : new(),
            })],
        });
        var locked = new SeasonLockedPopupInit();
        screen.Add(new Canvas(new(1242, 2208)));
        screen.Add(SeasonsBtnController.Build(Layout.At(0, 1, 172, 200)));
        screen.Add(SeasonsBtnController.Build(Layout.At(1, 1, 172, 200)));
        var popups = new Node("Popups", Layout.Fill()) { locked };
        manager = new()
        {
            lockedPopupInit = locked,
            mainMenuButton = screen.Children[0].Get<SeasonsBtnController>()!,
            gameplayButton = screen.Children[1].Get<SeasonsBtnController>()!,
            overlayPopupsContainer = popups,
            gameState = Game,
        };
        // An entry joins the season's order and the place of the choice: "2 False" is the second
        // season chosen from the main menu, "1 True" the first one chosen at the board.
        manager.onSeasonSelected += (season, isAtBoard) => chosen.Add($"{season.order} {isAtBoard}");
        screen.Add(popups);
        screen.Add(manager);
        Stage.Root.Add(screen);
    }

    [Fact]
    public void BeforeTheFirstSeasonIsOverNoOtherCanBeChosen()
    {
        Open(completed: 0);
        Assert.False(manager.mainMenuButton.Dot.Node.Active);
        Tap(manager.mainMenuButton.Node);
        Assert.NotNull(screen.GetBelow<SeasonLockedPopupView>());
        Assert.Null(screen.GetBelow<SeasonsCarouselPopup>());
    }

    /// <summary>
    /// Play counts cards from 0 while orders start at 1, so with one season completed Play(1) taps
    /// the second card and yields "2 False".
    /// </summary>
    [Theory]
    [InlineData(1, "Passed Current Locked ComingSoon")]
    [InlineData(2, "Passed Passed Current ComingSoon")]
    [InlineData(3, "Passed Passed Passed Current")]
    public void TheCarouselShowsHowFarThePlayerIs(int completed, string cards)
    {
        Open(completed);
        Tap(manager.mainMenuButton.Node);
        Assert.Equal(cards, string.Join(' ', screen.AllBelow<SeasonCarouselItem>().Select(static card => card.ItemType)));
        Play(completed);
        Assert.Equal([$"{completed + 1} False"], chosen);
    }

    /// <summary>
    /// With one season completed the second is already on the board, so its card at index 1 raises
    /// no event, and the button ends up under the screen again. The first card is a real choice,
    /// once the view has been scrolled back to its start.
    /// </summary>
    [Fact]
    public void AtTheBoardTheSeasonThatIsShownIsNoChoice()
    {
        Open(completed: 1);
        Tap(manager.gameplayButton.Node);
        Play(1);
        Assert.Empty(chosen);
        Assert.Same(screen, manager.gameplayButton.Node.Parent);

        Tap(manager.gameplayButton.Node);
        screen.GetBelow<ScrollView>()!.Position = default;
        Host.Frames(2);
        Play(0);
        Assert.Equal(["1 True"], chosen);
    }

    /// <summary>
    /// Four cards rest at 0, 1/3, 2/3 and 1 of the scroll range. The carousel opens at 1, the drag
    /// covers 40 * 8 = 320 units to the right, and the view must settle at 2/3, with the card at
    /// index 2 at the largest scale.
    /// </summary>
    [Fact]
    public void ADragComesToRestOnACard()
    {
        Open(completed: 3);
        Tap(manager.mainMenuButton.Node);
        var (view, cards) = (screen.GetBelow<ScrollView>()!, screen.AllBelow<SeasonCarouselItem>());
        Assert.Equal(1, view.Position.X);
        var point = Host.PointOf(cards[3].Node);
        Host.Press(point);
        for (var step = 0; step < 40; step++)
        {
            Host.Move(point += new Vector2(8, 0));
            Host.Frames();
        }

        // The pointer stands still before the release, so the drag's speed doesn't decide where
        // the view ends.
        Host.Wait(0.5);
        Host.Release();
        Host.Wait(1);
        Assert.Equal(2, view.Position.X * 3, 0.001f);
        Assert.Equal(cards.Max(static card => card.Node.Scale.X), cards[2].Node.Scale.X);
    }

    [Fact]
    public void ANewDayBringsNewsFromTheSeasonsBefore()
    {
        ExpectFaults("ChallengeSeason2 has too little");
        Open(completed: 2);
        Tap(manager.mainMenuButton.Node);
        Assert.False(manager.gameplayButton.Dot.Node.Active);
        Assert.Equal([true, true], CardDots());
        screen.GetBelow<ScrollView>()!.Position = default;
        Host.Frames(2);
        Play(0);
        Assert.Equal([false, true], CardDots());

        // CreateSeasons(0) is the group of the first season, whose dot Play(0) has just put out.
        // After the reset and the recalculation it is lit again, and so is the dot of the menu
        // button.
        Game.SelectSeason(Pack.seasonsConfig.config.seasonsList[1]);
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.gameplay);
        RedDotSeasons.ResetForFieldType(FieldGroup.CreateSeasons(0));
        manager.RecalculateChallenges();
        Assert.True(manager.mainMenuButton.Dot.Node.Active);
        Assert.Equal([true, true], CardDots());

        // The query runs anew at each call, so it shows the dots as they are at that moment.
        IEnumerable<bool> CardDots() => screen.AllBelow<SeasonCarouselItem>()
            .SelectMany(static card => card.Node.AllBelow<RedDotSeasons>())
            .Select(static dot => dot.Node.Active);
    }

    /// <summary>
    /// Marks the levels before the config goes to the game and the manager, so that both start with
    /// this progress.
    /// </summary>
    void Open(int completed)
    {
        foreach (var season in Pack.seasonsConfig.config.seasonsList.Take(completed)) season.seasonEpisodes!.episodes[0].levels[0].Completed = true;
        Game.SetupSeasonsConfig(Pack.seasonsConfig, Pack);
        manager.SetSeasonsConfig(Pack.seasonsConfig);
        manager.Init(Pack);
        Host.Frames(2);
    }

    void Tap(Node node)
    {
        Host.Tap(node);
        Host.Wait(1);
    }

    /// <summary>Selects the season of a card.</summary>
    void Play(int index) => Tap(screen.AllBelow<SeasonCarouselItem>()[index].Node.Find("Button")!);
}
