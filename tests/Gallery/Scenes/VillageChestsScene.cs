/*
 * Shows chests in the village and random chests as gallery exhibits. The in-game exhibits start a
 * game at a set level, then a delegate acts on the running stage: Tap presses a node, Open runs an
 * action that gives chests, and both wait so that the result is on screen. The rewards popup is
 * assembled by BuildRewards without a game setup, from the same chest packs.
 */
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The stars chest and the level chest in the village, and the random chests.</summary>
static class VillageChestsScene
{
    /// <summary>
    /// The order matters: the exhibit of a single opened chest grants chests[^1], which is the pack
    /// of three moon chests.
    /// </summary>
    static readonly ItemPack[] chests =
        [new("random_chest_picnic", 1), new("random_chest_garden", 2), new("random_chest_river", 1), new("random_chest_moon", 3)];

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Village chests", new() { Level = 4 }),
        Exhibit.InGame("Chest not ready", new() { Level = 3 }, static host => Tap(host, host.Stage.Root.Find("star chest")!)),
        new("Random chests", BuildRewards, Play: static host => Tap(host, host.Stage.Root.AllBelow<RandomChestView>()[^1].Node)),
        Exhibit.InGame("Random chest opened", new() { Level = 3 },
            static host => Open(host, () => RewardDistributor.Grant([chests[^1]], RewardOrigin.Unknown))),
        Exhibit.InGame("Chests in a chest", new() { Level = 3 }, static host => Open(host, () =>
            host.Stage.Root.GetBelow<MainScene>()!.parts.ChestScreen.Give(ChestClaimType.Sidejob, chests, RewardOrigin.Unknown))),
    ];

    static Node BuildRewards()
    {
        var rewards = PopupParts.Rewards();
        CommonRewardConverter.FillRewardElements(rewards, [new("coins", 50), .. chests]);
        return PopupFrame.Column("Rewards", null, PopupParts.Picture("🎁"), rewards);
    }

    static void Tap(HeadlessHost host, Node node)
    {
        host.Tap(node);
        host.Wait(0.8);
    }

    static void Open(HeadlessHost host, Action give)
    {
        // The chests are given before the wait, which is six times as long as the one in Tap.
        give();
        host.Wait(4.8);
    }
}
