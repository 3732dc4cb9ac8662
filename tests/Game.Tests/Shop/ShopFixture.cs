using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Shop;

namespace Kestova.Game.Tests;

/// <summary>The real game, with the shop at hand.</summary>
public abstract class ShopFixture() : GameFixture(keepsData: true)
{
    protected static int Gems => ProfileStorage.numGems;

    protected static int Coins => ProfileStorage.numCoins;

    protected static int Boxed => RewardsBox.GetMainFieldRewards().items.Count;

    protected static IReadOnlyList<ShopSlot> Deals => ShopConifg.instance.dailyDealsSave.data;

    protected MainSceneParts Scene => Stage.Root.GetBelow<MainScene>()!.parts;

    protected ShopFeature Market => Scene.Get<ShopFeature>();

    protected ShopItemsView View => Market.Instantiator.ItemsView;

    /// <summary>Everything on sale for coins and gems, with prices and stock.</summary>
    protected string Shelves => $"{Describe(Market.FlashSale.GetSlots())} | {Describe(Deals)} | {Describe(Market.Packages.GetSlots())}";

    protected static string Describe(IEnumerable<ShopSlot> slots) => string.Join(" ", slots.Select(static slot =>
        $"{slot.GetProductsCount()}x{slot.GetItemCode()}:{slot.paymentType.GetValue()}{slot.paymentType.currencyType}"));

    protected void Start(GameSetup setup)
    {
        StartGame(setup);
        Host.ClosePopups();
    }

    protected void Open(ShopSection section)
    {
        Market.OpenShopTabOrWindow();
        View.SwitchToSection(section);
        Host.Wait(1);
    }

    /// <summary>Whether a click in the middle of the node would reach it.</summary>
    protected bool IsInReach(Node node) => node.IsLive && Stage.Pointer.Find(Host.PointOf(node)) == node;
}
