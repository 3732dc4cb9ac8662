/*
 * Plays the whole game through its real scenes: village, board, orders, popups, rewards and
 * saving. Begin starts at a level, which decides whether the player stands in the village or on
 * the board, and Merge makes the first move, which also frees the cell that Left reads. Tests that
 * need room for a reward therefore merge first. Nearly all of them end by checking that no error
 * was logged.
 */
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class CobbleFordTests() : GameFixture(keepsData: true)
{
    /// <summary>A player who has finished a level starts in the village.</summary>
    [Fact]
    public void LeadsToTheBoardAndBack()
    {
        Begin(level: 2);
        // The second round shows that leaving the board keeps it fit to be opened again.
        for (var visit = 0; visit < 2; visit++)
        {
            Assert.Equal(GameScreen.mainMenu, GameScreensTranslator.CurrentGameScreen);
            Host.Tap(Village.Find("Play")!);
            Host.Wait(2);
            Assert.Equal("fr1", Board.GetCells()[2, 3]?.item?.GetItemCode());
            Assert.Equal(GameScreen.gameplay, GameScreensTranslator.CurrentGameScreen);
            Host.Tap(Village.GetBelow<UIGameplayBackButton>()!.Node);
            Host.Wait(2);
        }

        Assert.Empty(Errors);
    }

    /// <summary>From the last order through the celebration to the village, which shows the next level.</summary>
    [Fact]
    public void EndsALevelInTheVillage()
    {
        Begin(level: 2);
        Host.Tap(Village.Find("Play")!);
        Host.Wait(2);
        var orders = Village.GetBelow<GameplayScene>()!.goalsController;
        // The orders are marked as done directly, since delivering the items is not what is
        // tested; UpdateGoals then makes the game notice.
        foreach (var order in orders.CurrentGoals) order.Completed = true;
        orders.UpdateGoals(true);
        Village.GetBelow<GoalsPopup>()!.Show();
        Host.Wait(1);
        Host.Tap("Finish level 2");
        // Leaves time for the celebration, which ends with a popup that waits for the player.
        Host.Wait(8);
        Assert.True(OpenedPopupTracker.anyPopupsOpened);
        Host.Tap("Continue");
        Host.Wait(2);

        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        Assert.Equal(GameScreen.mainMenu, GameScreensTranslator.CurrentGameScreen);
        Assert.True(Village.Find("Play")!.IsLive);
        Assert.Equal("Level 3", Village.Find("Play")!.GetBelow<Label>()!.Text);
        Assert.Empty(Errors);
    }

    [Fact]
    public void GivesWhatWasWonOnTheBoardThatItIsFor()
    {
        Begin(level: 1);
        // Frees 2;3, the only place where the reward can land.
        Merge();
        var box = Village.GetBelow<RewardsBox>()!;
        // This reward is for another season and must stay in the box, although it was added first.
        // The common one fits any field; orders count from 0, so order 2 gives vg3. The box then
        // reports nothing for this field, even with the other reward still inside.
        RewardsBox.AddRewardItem("vegetable", 1, FieldGroup.CreateSeasons(1));
        RewardsBox.AddRewardItem("vegetable", 2, FieldGroup.CreateCommon());
        Host.Tap(box.Node);
        Host.Wait(1);
        Assert.Equal("vg3", Left?.GetItemCode());
        Assert.False(box.hasRewardForCurrentField);
        Assert.Empty(Errors);
    }

    [Fact]
    public void SaysThatTheBoardIsFull()
    {
        Begin(level: 1);
        var box = Village.GetBelow<RewardsBox>()!;
        // Without a merge there is no free cell, so the box must keep its reward and say why.
        RewardsBox.AddRewardItem("vegetable", 2, FieldGroup.CreateCommon());
        Host.Tap(box.Node);
        Host.Wait(0.5);
        Assert.Equal("The board is full.", Village.Find("Alerts")!.GetBelow<Label>()?.Text);
        Assert.True(box.hasRewardForCurrentField);
        Host.Wait(2);
        Assert.Null(Village.Find("Alerts")!.GetBelow<Label>());
    }

    [Fact]
    public void CountsCoinsWhenTheyHaveFlownToTheirCounter()
    {
        Begin(level: 1);
        Merge();
        var box = Village.GetBelow<RewardsBox>()!;
        RewardsBox.AddRewardItem("coins", 1, FieldGroup.CreateCommon());
        Host.Tap(box.Node);
        Host.Wait(1);
        // Two taps collect the coins from the cell.
        for (var tap = 0; tap < 2; tap++) Host.Tap(Board.GetCells()[2, 3]!.Node);
        var (coins, counter) = (ProfileStorage.numCoins, Village.Find("Coins")!.GetBelow<Counter>()!);
        Assert.True(coins > 100);
        // The balance has already grown, but the counter still shows the 100 from the start until
        // the coins arrive.
        Assert.Equal(100, counter.Amount);
        Host.Wait(2);
        Assert.Equal(coins, counter.Amount);
        Assert.Empty(Errors);
    }

    [Fact]
    public void ABubbleLastsAsLongAsItShould()
    {
        Begin(level: 1);
        var pack = ResourcesPack.instance;
        // A chance of 1 makes the bubble certain, so the merge below can't fail to leave one on
        // the vacated cell.
        pack.bubblesConfig.OverrideConfig("fr2", new(pack.GetItemObjectByCode("fr2")!, price: 2, chance: 1));
        Merge();
        // Merge has waited 1 second, so this looks at second 56 and the next check at second 62.
        // The bubble has to burst in between and leave a coin.
        Host.Wait(55);
        Assert.Equal("fr2", Left?.GetItemCode());
        Assert.True(Left!.isItBubble);
        Host.Wait(6);
        Assert.Equal("co1", Left?.GetItemCode());
        Assert.Empty(Errors);
    }

    [Fact]
    public void IntroducesANewContainer()
    {
        Begin(level: 1);
        Merge();
        // The player has not had this container before, so its arrival opens a popup.
        RewardsBox.AddRewardItem("toaster", 4, FieldGroup.CreateCommon());
        Host.Tap(Village.GetBelow<RewardsBox>()!.Node);
        Host.Wait(2);
        Assert.True(OpenedPopupTracker.anyPopupsOpened);
        // The currency bar is dimmed behind the popup and must be bright again when it closes.
        Assert.Equal(0.35f, CurrencyBar.ColorFactor);
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        Assert.Equal(1, CurrencyBar.ColorFactor);
        Assert.Empty(Errors);
    }

    [Fact]
    public void StartsSavesAndStartsOver()
    {
        var village = StartGame();
        Assert.Equal((100, 100, 100), (ProfileStorage.numCoins, ProfileStorage.numGems, ProfileStorage.numEnergy));
        CurrencyManager.instance.coinsSystem.AddCoins(5, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold);
        ProfileStorage.claimedRewardItems = 2;
        // Minimising must write the settings, as the game may not get another chance to save.
        Stage.Application.Device.Minimise();
        Assert.Equal(2, Stage.Settings.GetInt("claimed_reward_items"));

        // Loading this scene tears the game down and starts it again in the same process. The
        // scene has the same name but is a new object, and the 5 coins must have survived.
        Stage.Scenes.Load("Wait");
        Host.Wait(0.5);
        Assert.False(ApplicationLoader.initialized);
        Host.WaitForGame();
        Assert.Equal(village.Name, Stage.Scenes.Current?.Name);
        Assert.NotSame(village, Stage.Scenes.Current);
        Assert.Equal((105, 100), (ProfileStorage.numCoins, ProfileStorage.numGems));
        Assert.Empty(Errors);

        ProfileStorage.claimedRewardItems = 3;
        // Resumes the game first, so that minimising is a new pause and saves again. The restart
        // as if killed then proves that this save was enough.
        Stage.Application.Pause(false);
        Stage.Application.Device.Minimise();
        Restart(isKilled: true);
        Assert.Equal(3, ProfileStorage.claimedRewardItems);
    }

    Node Village => Stage.Scenes.Current!;

    GameBoard Board => Village.GetBelow<GameBoard>()!;

    /// <summary>The item on the cell that the first merge vacated.</summary>
    Item? Left => Board.GetCells()[2, 3]?.item;

    void Merge()
    {
        // Dropping the item of 2;3 on its equal at 2;4 leaves 2;3 empty.
        Host.Drag(Board.GetCells()[2, 3]!.Node, Board.GetCells()[2, 4]!.Node);
        Host.Wait(1);
    }

    /// <param name="level">At the first level the board opens automatically.</param>
    void Begin(int level)
    {
        StartGame(new() { Level = level });
        Host.Wait(2);
    }
}
