using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Teams;

/// <summary>
/// The price of a team between its payment and the server's answer. It is on the disk together with the payment, so a game that
/// is closed in between gives it back at the next start.
/// </summary>
static class ReservedGems
{
    static GemsSystem Gems => CurrencyManager.instance.gemsSystem;

    /// <param name="complete">Told whether the player had the gems.</param>
    public static void Reserve(int price, Action<bool> complete) => Gems.SpendGems(
        price,
        isPaid =>
        {
            if (isPaid) Store(price);
            complete(isPaid);
        },
        MergeLocalization.GetLocalization("ui_top_up_description_start_quest_early"),
        new(EnumNotEnoughTrigger.not_enough_gems_team_create, EnumCurrencySink.SC_CreateTeam, EnumCurrencySinkType.Social));

    public static void Spend() => Store(0);

    public static void Refund()
    {
        var amount = ProfileStorage.reservedGemsForCreatingTeam;
        if (amount <= 0) return;

        ProfileStorage.reservedGemsForCreatingTeam = 0;
        Gems.AddGems(amount, EnumCurrencySourceType.Social, EnumCurrencySource.Social_CreateTeam);
        DataStorage.Save(forced: true);
    }

    static void Store(int amount)
    {
        ProfileStorage.reservedGemsForCreatingTeam = amount;
        DataStorage.Save(forced: true);
    }
}
