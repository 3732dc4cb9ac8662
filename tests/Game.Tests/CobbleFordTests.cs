using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class CobbleFordTests() : GameFixture(keepsData: true)
{
    [Fact]
    public void LeadsToTheBoardAndBack()
    {
        CobbleFord.Start(Stage, new LocalCloudPlatform());
        Host.Wait(0.5);
        var village = Stage.Scenes.Current!;
        for (var visit = 0; visit < 2; visit++)
        {
            Host.Tap(village.Find("Play")!);
            Host.Wait(1);
            var board = village.GetBelow<GameBoard>()!;
            Assert.Equal("fr1", board.GetCells()[2, 3]?.item?.GetItemCode());
            Host.Tap(village.Find("Bars")!.Children[0]);
            Host.Wait(1);
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void GivesWhatWasWonOnTheBoardThatItIsFor()
    {
        OpenBoard();
        var (board, box) = (Village.GetBelow<GameBoard>()!, Village.GetBelow<RewardsBox>()!);
        Host.Drag(board.GetCells()[2, 3]!.Node, board.GetCells()[2, 4]!.Node);
        Host.Wait(1);
        RewardsBox.AddRewardItem("vegetable", 1, FieldGroup.CreateSeasons(1));
        RewardsBox.AddRewardItem("vegetable", 2, FieldGroup.CreateCommon());
        Host.Tap(box.Node);
        Host.Wait(1);
        Assert.Equal("vg3", board.GetCells()[2, 3]?.item?.GetItemCode());
        Assert.False(box.hasRewardForCurrentField);
        Assert.Empty(Errors);
    }

    [Fact]
    public void StartsSavesAndStartsOver()
    {
        CobbleFord.Start(Stage, new LocalCloudPlatform());
        Host.Wait(0.5);
        var village = Stage.Scenes.Current;
        Assert.Equal((100, 100, 100), (ProfileStorage.numCoins, ProfileStorage.numGems, ProfileStorage.numEnergy));
        CurrencyManager.instance.coinsSystem.AddCoins(5, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold);
        ProfileStorage.numLevels = 5;
        Stage.Application.Pause(true);
        Assert.Equal(5, Stage.Settings.GetInt("next_level"));

        Stage.Scenes.Load("Wait");
        Host.Wait(1.5);
        Assert.Equal(village?.Name, Stage.Scenes.Current?.Name);
        Assert.NotSame(village, Stage.Scenes.Current);
        Assert.Equal((105, 100), (ProfileStorage.numCoins, ProfileStorage.numGems));
        Assert.Empty(Errors);

        ProfileStorage.numLevels = 6;
        Stage.Application.Pause(false);
        Stage.Application.Pause(true);
        Restart(isKilled: true);
        Assert.Equal(6, ProfileStorage.numLevels);
    }

    Node Village => Stage.Scenes.Current!;

    void OpenBoard()
    {
        CobbleFord.Start(Stage, new LocalCloudPlatform());
        Host.Wait(0.5);
        Host.Tap(Village.Find("Play")!);
        Host.Wait(1);
    }
}
