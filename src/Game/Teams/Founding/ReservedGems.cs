using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Teams;

/// <summary>
/// The price of a team between its payment and the server's answer. It is on the disk together with the payment, so when the answer gets
/// lost or the game is closed in between, the account tells whether to give it back.
/// </summary>
static class ReservedGems
{
    static GemsSystem Gems => CurrencyManager.instance.gemsSystem;

    /// <param name="complete">Told whether the player had the gems.</param>
    public static void Reserve(int price, Action<bool> complete) => Gems.SpendGems(
        price,
        isPaid =>
        {
            if (isPaid) Add(price);
            complete(isPaid);
        },
        MergeLocalization.GetLocalization("ui_top_up_description_start_quest_early"),
        new(EnumNotEnoughTrigger.not_enough_gems_team_create, EnumCurrencySink.SC_CreateTeam, EnumCurrencySinkType.Social));

    public static void Spend(int price) => Add(-price);

    public static void Refund(int price)
    {
        if (price <= 0) return;

        Gems.AddGems(price, EnumCurrencySourceType.Social, EnumCurrencySource.Social_CreateTeam);
        Add(-price);
    }

    static void Add(int amount)
    {
        if (amount == 0) return;

        ProfileStorage.reservedGemsForCreatingTeam += amount;
        DataStorage.Save(forced: true);
    }
}
