using Kestova.Game.Economy;
using Kestova.Purchasing;

namespace Kestova.Game.Events;

/// <summary>
/// Sells the piggy bank. What it holds is stored before the store is asked, because the payment may arrive in a later run, when that
/// piggy bank has run out. The gold is paid in the same write that confirms the order.
/// </summary>
/// <param name="onPurchaseSuccess">Called when the gold is paid, while the chest screen opens.</param>
public sealed class PiggyBankPurchaseProcessor(PiggyBankStatesController states, ChestClaimPopup chestScreen, Action onPurchaseSuccess)
    : IUnprocessedPurchaseProcessor
{
    const string OrdersKey = "PiggyBankPurchaseProcessor_orders";

    public void Buy()
    {
        if (states.Current is not { product: ConsumableLot product } state || states.collectedGoldAmount < state.getMilestone) return;

        StoredList.Write(OrdersKey, [.. OrdersBut(product), DescribeCurrent()]);
        product.SetPurchaseCallback((isPaid, _) =>
        {
            if (isPaid) OnPiggyBankPurchased(product);
        });
        product.FillAnalyticData(new() { ["lot_name"] = product.id, ["lot_type"] = "piggy_bank" });
        product.Buy();
    }

    public bool Handles(ConsumableLot product) => product.lotUnitsItems is [LotUnitPiggyBank, ..];

    public void ProcessUnprocessed(ConsumableLot product) => OnPiggyBankPurchased(product);

    /// <summary>Nothing is ever owed, since no order is confirmed without its gold.</summary>
    public void RunInternalDebtDistribution() { }

    static List<Order> OrdersBut(ConsumableLot product) => StoredList.Read<Order>(OrdersKey).FindAll(order => order.step.LotId != product.id);

    Order DescribeCurrent() => new(states.Step, states.collectedGoldAmount, states.rewardsType, InvariantDate.Write(states.End));

    /// <summary>A payment that nothing is known about brings at least the gold that any purchase of that lot does.</summary>
    void OnPiggyBankPurchased(ConsumableLot product)
    {
        var current = states.Current?.lot.id == product.id ? DescribeCurrent() : null;
        var placed = StoredList.Read<Order>(OrdersKey).Find(order => order.step.LotId == product.id);
        var isCurrent = current is not null && (placed is null || placed.end == current.end);
        var order = (isCurrent ? current : placed) ?? new(states.Step with { LotId = product.id }, 0, states.rewardsType, "");
        var gold = Math.Max(order.gold, product.lotUnitsItems[0].value);
        var origin = new RewardOrigin(EnumCurrencySourceType.PiggyBank, EnumCurrencySource.Custom) { pathCustom = product.id };
        chestScreen.Give(ChestClaimType.PiggyBank, [new(order.rewardsType, gold, "")], origin, () =>
        {
            StoredList.Write(OrdersKey, OrdersBut(product));
            if (isCurrent) states.OnPurchased();
        });
        Log.Guard(() => EventPiggyBankPurchase.Send(order.step, gold), nameof(EventPiggyBankPurchase));
        onPurchaseSuccess.Raise();
    }

    /// <param name="end">Tells the piggy bank from a later one of the same lot.</param>
    sealed record Order(PiggyBankStep step, int gold, RewardType rewardsType, string end);
}
