/*
 * Follows the daily orders of a finished season as the player meets them: reaching them, serving
 * them and seeing them replaced the next day. Begin starts the game at the border between the
 * first two seasons, GoTo travels through the carousel, Win stocks the inventory for an order, and
 * Close makes sure that no popup is left. Orders, Cards and Find read the current scene, so they
 * must be evaluated again after a move or a renewal. Tests advance Host.Time and pause and resume
 * the application to bring about the next day.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>After the first season, the player can return to it for daily orders.</summary>
public sealed class EarlierSeasonsTests : GameFixture
{
    [Fact]
    public void TheOrdersOfTheDayAreServedThereAndOthersComeTheNextDay()
    {
        Begin(levelsLeft: 0);
        GoTo(season: 1);
        Assert.Equal(
            ["ChallengeSeason10", "ChallengeSeason11", "ChallengeSeason12", "ChallengeSeason13", "ChallengeSeason14"],
            Orders.Select(static order => order.id).Order());
        Host.Tap(Game.AllBelow<OrderCard>().First(static customer => customer.IsRunning).Node);
        Host.Wait(1);
        Assert.Equal(5, Cards.Length);
        Assert.NotNull(Find("Today's orders are in."));
        // New orders come at 04:00, so the clock stands just past noon: a few seconds after 12:00,
        // 15 hours and 59 full minutes remain.
        Assert.NotNull(Find("New orders in 15h 59m"));
        Close();

        var (order, stars) = (Orders[0], DataStorage.GetInt("num_stars", false, 0));
        Win(order);
        // The tap would serve a customer who is ready, so one who isn't is chosen to open the
        // list. The order that was just supplied has to be on the first card, since its completion
        // is checked next.
        Host.Tap(Game.AllBelow<OrderCard>().First(static customer => customer is { IsRunning: true, IsReady: false }).Node);
        Host.Wait(1);
        Host.Tap(Cards[0].FtueCompletePointer);
        Host.Wait(1);
        Assert.True(order.Completed);
        Assert.Equal(4, Cards.Length);
        // Completing a daily order must leave the number of stars as it was.
        Assert.Equal(stars, DataStorage.GetInt("num_stars", false, 0));
        Close();

        // Connected after the first order was handed over, so four of the five completions are
        // counted.
        var reports = new AnalyticsReader();
        AnalyticsHub.Connect(reports);
        // ToArray fixes the set before the loop, because handing an order over changes what the
        // query would yield.
        foreach (var other in Orders.Where(static order => !order.Completed).ToArray())
        {
            Win(other);
            Host.Tap(Find("Hand over")!.Node);
            Host.Wait(1);
        }

        Assert.NotNull(Find("All done for today. Put your feet up."));
        Assert.Equal(4, reports.Events.Count(static name => name is "season_challenge_complete"));
        Close();

        GoTo(season: 2);
        // Back in the second season, the orders must be those of its current level, with no daily
        // order among them.
        Assert.Equal(GameState.CurrentLevel!.goals.Select(static goal => goal.id).Order(), Orders.Select(static goal => goal.id).Order());
        var wishes = Describe(order);

        // A whole day passes while the game is paused. Five uncompleted orders must follow, and
        // none may repeat the wishes of the one served first.
        Stage.Application.Pause(true);
        Host.Time.Advance(TimeSpan.FromDays(1));
        Stage.Application.Pause(false);
        Host.Wait(1);
        GoTo(season: 1);
        Assert.Equal(5, Orders.Count);
        Assert.DoesNotContain(Orders, goal => goal.Completed);
        Assert.DoesNotContain(wishes, Orders.Select(Describe));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheyComeAsSoonAsTheSeasonIsOver()
    {
        Begin(levelsLeft: 1);
        Host.Tap(Game.Find("Play")!);
        Host.Wait(2);
        // Completing the orders directly spares the test from collecting their items. UpdateGoals
        // then makes the controller take notice, so that the level can be finished.
        foreach (var order in Orders) order.Completed = true;
        Game.GetBelow<GameplayScene>()!.goalsController.UpdateGoals(true);
        Host.Tap(Game.Find("All clear")!);
        Host.Wait(1);
        Host.Tap(Find("Finish level 20")!.Node);
        Host.Wait(10);
        Host.Tap(Find("Continue")!.Node);
        Host.Wait(2);
        Assert.True(Game.GetBelow<SeasonsManager>()!.mainMenuButton.Dot.Node.Active);

        GoTo(season: 1);
        Host.Tap(Game.AllBelow<OrderCard>().First(static customer => customer.IsRunning).Node);
        Host.Wait(1);
        Assert.NotNull(Find("New orders in 15h 59m"));

        var wanted = Orders[0].goalTarget[0].item!.currentItemData;
        // Taking one item away makes room for the wanted one. The popup stays open, since the
        // renewal below has to reach cards that are already on the screen.
        TutorialOccasion.Remove(Host, Game.GetBelow<GameplayScene>()!.gameState.fieldItems[0]);
        TutorialOccasion.Put(Host, wanted.ChainName, wanted.Order, closesPopups: false);
        Host.Wait(1);
        Assert.Single(CheckedItems());

        // Sixteen hours after just past noon it is just past 04:00, so the countdown starts over
        // at 23h 59m. The item that was put down for an old order must lose its mark.
        Host.Time.Advance(TimeSpan.FromHours(16));
        Stage.Application.Pause(true);
        Stage.Application.Pause(false);
        Host.Wait(1);
        Assert.Equal(5, Cards.Length);
        Assert.NotNull(Find("New orders in 23h 59m"));
        Assert.Empty(CheckedItems());
        Assert.Empty(Errors);

        IEnumerable<Item> CheckedItems() => Game.GetBelow<GameplayScene>()!.gameState.fieldItems.Where(static item => item.goalsChecked);
    }

    Node Game => Stage.Scenes.Current!;

    List<Goal> Orders => Game.GetBelow<GameplayScene>()!.goalsController.CurrentGoals;

    GoalsPopupGoalElement[] Cards => [.. Game.AllBelow<GoalsPopupGoalElement>().Where(static card => card.IsRunning)];

    static string Describe(Goal order) => string.Join('+', order.goalTarget.Select(static target => $"{target.item!.GetItemCode()}×{target.targetAmount}"));

    /// <summary>Finds the topmost label with this text.</summary>
    Label? Find(string text) => Game.AllBelow<Label>().LastOrDefault(label => label.IsRunning && label.Text == text);

    void Begin(int levelsLeft)
    {
        // With no level left, the game starts at level 1 of season 2. With one left this gives
        // level 0, which leads to the last level of the first season, level 20.
        StartGame(new() { Season = 2, Level = 1 - levelsLeft });
        Host.Wait(2);
    }

    /// <summary>Navigates to a season through the season selection, from any screen.</summary>
    void GoTo(int season)
    {
        var seasons = Game.GetBelow<SeasonsManager>()!;
        Host.Tap((GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay ? seasons.gameplayButton : seasons.mainMenuButton).Node);
        Host.Wait(1);
        var carousel = Game.GetBelow<SeasonsCarouselPopup>()!.Node;
        // Season 1 gives position 0, season 2 gives 0.5 and season 3 gives 1, so the formula fits
        // a carousel of three seasons.
        carousel.GetBelow<ScrollView>()!.Position = new((season - 1) / 2f, 0);
        Host.Wait(0.5);
        Host.Tap(carousel.AllBelow<SeasonCarouselItem>()[season - 1].Node.Find("Button")!);
        Host.Wait(3);
        Assert.Equal(GameScreen.gameplay, GameScreensTranslator.CurrentGameScreen);
    }

    /// <summary>Puts all items of an order into the inventory, since there is only one free cell.</summary>
    void Win(Goal order)
    {
        var (scene, cells) = (Game.GetBelow<GameplayScene>()!, Game.GetBelow<GameBoard>()!.GetCells());
        // Cell 2, 3 has to be empty, since the rewards below are expected to land there and are
        // dragged away from it.
        Host.Drag(cells[2, 3]!.Node, cells[2, 4]!.Node);
        Host.Wait(1);
        foreach (var target in order.goalTarget)
        {
            for (var i = 0; i < target.targetAmount; i++)
            {
                // One piece at a time: a tap on the box puts it on the field, and it has to be in
                // the inventory before the next one needs the same cell.
                RewardsBox.AddRewardItem(target.item!.currentItemData.ChainName, target.item.currentItemData.Order, FieldGroup.CreateSeasons(0));
                Host.Tap(scene.rewardsBox.Node);
                Host.Wait(1);
                Host.Drag(cells[2, 3]!.Node, scene.inventorySmall.GetFtuePointer());
                Host.Wait(1);
            }
        }
    }

    void Close()
    {
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        // A single press must be enough, so another popup underneath would fail the test here.
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }
}
