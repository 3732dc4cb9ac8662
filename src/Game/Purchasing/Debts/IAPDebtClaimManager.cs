using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>Grants paid debts, and shows the last one as a chest.</summary>
public static class IAPDebtClaimManager
{
    /// <summary>What was paid but couldn't be granted. It is tried again at each start and with each purchase.</summary>
    static readonly StoredDebts remainders = new("Consumable_paidDebts");

    static ChestClaimPopup? chestClaimPopup;
    static DebtData? lastDebt;

    /// <summary>Raised for a debt that is paid when its seller no longer waits, in the write that grants it.</summary>
    public static event Action<DebtData>? onPaidLate;

    public static void Init(ChestClaimPopup popup)
    {
        chestClaimPopup = popup;
        if (remainders.All.Count > 0) ClaimAll(remainders.All);
    }

    /// <param name="callback">Called when the chest is gone, or at once when there is nothing to show.</param>
    public static void TryShow(Action? callback)
    {
        if (chestClaimPopup is null) DebugEx.LogException(LogModule.IAP, "IAPDebtClaimManager instance is null!");
        if (chestClaimPopup is null || lastDebt is not { } debt)
        {
            callback?.Invoke();
            return;
        }

        lastDebt = null;
        chestClaimPopup.ShowPaid(
            ChestClaimType.IAP, ParseDebt(debt), new(debt.pathType, debt.path),
            analyticsKey => debt.Claim(EnumCurrencySourceType.Chest, EnumCurrencySource.Custom, analyticsKey), callback);
    }

    public static void ResetAll() => (chestClaimPopup, lastDebt, onPaidLate) = (null, null, null);

    internal static void Claim(DebtData debt, bool isLate)
    {
        lastDebt = debt.Clone();
        ClaimAll([.. remainders.All, debt.Clone()]);
        if (isLate) onPaidLate.Raise(debt);
    }

    static void ClaimAll(List<DebtData> debts) =>
        remainders.All = debts.FindAll(static debt => !debt.Claim(debt.pathType, debt.path, debt.customPath));

    static List<ChestClaimPopupReward> ParseDebt(DebtData debt)
    {
        (RewardType Kind, int Amount)[] amounts =
        [
            (RewardType.Energy, debt.energy),
            (RewardType.Coins, debt.coins),
            (RewardType.Gems, debt.gems),
            (RewardType.AlbumChest, debt.albumsProducts.Sum(static pack => pack.amount)),
            (RewardType.EventToken, debt.eventTokens),
        ];
        return [.. debt.itmes.Select(RowOf).OfType<ChestClaimPopupReward>(), .. amounts.Where(static row => row.Amount > 0).Select(RowOf)];
    }

    static ChestClaimPopupReward? RowOf(ConfigItemID item) =>
        DebtData.Find(item) is { } data ? new(ItemPack.SpriteOf(data), Math.Max(1, item.amount), data.title, data, RewardType.Item) : null;

    static ChestClaimPopupReward RowOf((RewardType Kind, int Amount) row) =>
        new(CommonRewardConverter.GetSpriteForCurrency(row.Kind), row.Amount, CommonRewardConverter.GetTitleForCurrency(row.Kind), null, row.Kind);
}
