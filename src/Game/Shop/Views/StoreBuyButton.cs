using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>A button with a product's store price. It takes no second click until the purchase has ended or the player is back.</summary>
/// <param name="buy">Starts the purchase, and calls its argument when that has ended either way.</param>
public sealed class StoreBuyButton(IProduct product, Action<Action> buy) : Component
{
    bool purchaseInProgress;

    protected override void Created()
    {
        var button = Node.With(new PricedButton(Surfaces.Go) { OnClick = Buy });
        Node.Add(new AppchargeUpdatablePriceText(text => button.Price = text).Show(product));
        EngineEventsHelper.onApplicationUnpaused.Add(Unlock);
    }

    protected override void Destroyed() => EngineEventsHelper.onApplicationUnpaused.Remove(Unlock);

    void Buy()
    {
        if (!Purchaser.canMakePurchases || purchaseInProgress) return;
        purchaseInProgress = true;
        buy(Unlock);
    }

    void Unlock() => purchaseInProgress = false;
}
