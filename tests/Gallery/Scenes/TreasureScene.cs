/*
 * Shows reward chests at successive moments, with different contents, and after the reward is
 * doubled or taken. The public builders choose a claim type and a list of packs for Build, which
 * prepares the popup over a village and shows it shortly afterwards. Double and Take then press
 * buttons in the open popup.
 */
using Kestova.Engine;
using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Gallery;

/// <summary>Chests that fall onto the screen and burst open.</summary>
static class TreasureScene
{
    static readonly ItemPack[] few = [new("coins", 250), new("gems", 20), new("vg4", 2)];

    static readonly ItemPack[] many =
    [
        new("coins", 1200), new("gems", 60), new("energy", 100), new("endless_energy", 1800), new("album_chest_basic", 2),
        new("fr5", 1), new("tb4", 3), new("bs2", 1), new("no_ads", 1),
    ];

    /// <summary>
    /// The first three share one builder and differ only in time: at 0.9, 3.4 and 3.95 the same
    /// chest falls, trembles and bursts. A change to the animation's timing moves all of these
    /// moments.
    /// </summary>
    public static Exhibit[] Exhibits =>
    [
        new("Chest falls", BuildStar, 0.9),
        new("Chest trembles", BuildStar, 3.4),
        new("Chest bursts", BuildStar, 3.95),
        new("Chest open", BuildLevel, 5),
        new("Chest doubled", BuildLevel, 5, Double),
        new("Chest taken", BuildLevel, 5, Take),
        new("Purchase", BuildPurchase, 5),
        new("Grand prize", BuildGrandPrize, 5),
    ];

    public static Node BuildLevel() => Build(ChestClaimType.Level, few);

    public static Node BuildStar() => Build(ChestClaimType.Star, few);

    public static Node BuildPurchase() => Build(ChestClaimType.IAP, many);

    /// <summary>
    /// Repeats the first seven of the nine packs, which makes 16 and leaves "bs2" and "no_ads"
    /// single.
    /// </summary>
    public static Node BuildGrandPrize() => Build(ChestClaimType.GrandPrize, [.. many, .. many[..7]]);

    /// <summary>Chooses the doubled reward.</summary>
    public static void Double(HeadlessHost host)
    {
        host.Tap(host.Stage.Root.Find("Double")!);
        host.Wait(1.1);
    }

    public static void Take(HeadlessHost host)
    {
        // Searches inside "Buttons" first, so that a "Button" elsewhere on the stage is not
        // pressed instead.
        host.Tap(host.Stage.Root.Find("Buttons")!.Find("Button")!);
        host.Wait(0.5);
    }

    static Node Build(ChestClaimType type, ItemPack[] packs)
    {
        CurrencyManager.instance.gemsSystem.AddGems(80, default, default);
        var popup = new ChestClaimPopup();
        popup.Init(null, null);
        // Showing waits 0.05 seconds, so that the popup is already part of the returned tree when
        // it opens.
        Motions.After(0.05f, () => popup.Show(type, packs.ConvertItemPackListToChestsItems(), new(default, default), static (_, _) => { }, null, "", ""));
        return new("Treasure", Layout.Fill()) { Village.Build(), new Node("Popups", Layout.Fill()) { popup }, CurrencyBar.Build().Node };
    }
}
