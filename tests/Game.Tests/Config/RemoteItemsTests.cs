/*
 * Puts items of a chain that only the remote catalogue defines on the board and into the rewards
 * box, then counts them after a start with a torn catalogue and again after one with the whole
 * catalogue. The three starts share the data that the fixture keeps, so what the second start does
 * to the save decides what the third one finds.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

/// <summary>Items that only a remote catalogue describes, in the hands of a player.</summary>
public sealed class RemoteItemsTests() : GameFixture(keepsData: true)
{
    const string Catalogue = """
        {"chains":[{"chainName":"honey","title":"chain_fruit","itemCodes":["ho1"]}],
         "items":[{"itemCode":"ho1","title":"item_vg1","mainSpriteName":"🍯","gemsCost":1,"fieldGroup":{"data":{"type":1}}}]}
        """;

    GameState Game => Stage.Root.GetBelow<GameplayScene>()!.gameState;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OutliveACatalogueThatIsTornOrForgotten(bool isForgotten)
    {
        AllowFaults("items_config can't be parsed", "Nobody knows the chain", "Chain IDX: honey");
        Start(Catalogue);
        foreach (var item in Game.fieldItems.Take(2).ToArray())
        {
            TutorialOccasion.Remove(Host, item);
            TutorialOccasion.Put(Host, "honey", 0);
        }

        RewardsBox.AddRewardItem("honey", 0, FieldGroup.CreateCommon());
        Assert.Equal((2, 1), Count());

        // Without the cached config the second start knows the chain from nowhere: the board then
        // counts 0 such items, while the reward still counts 1.
        if (isForgotten) File.Delete(Path.Combine(Stage.Folders.Cache, "remoteConfigCache.json"));
        Restart();
        // Leaves out the closing brace, so the text is no longer valid JSON.
        Start(Catalogue[..^1]);
        Assert.Equal(isForgotten ? (0, 1) : (2, 1), Count());
        Host.GoToVillage();
        Host.GoToBoard();

        Restart();
        Start(Catalogue);
        Assert.Equal((2, 1), Count());

        void Start(string catalogue) => StartGame(new() { Level = 12, OnBoard = true, Values = { ["items_config"] = catalogue } });

        (int OnBoard, int InBox) Count() => (
            Game.fieldItems.Count(static item => item.GetItemCode() == "ho1"),
            RewardsBox.GetMainFieldRewards().items.Count(static item => item.chainName == "honey"));
    }
}
