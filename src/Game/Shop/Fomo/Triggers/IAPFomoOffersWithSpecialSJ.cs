using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using static Kestova.Analytics.EnumNotEnoughTrigger;

namespace Kestova.Game.Shop;

/// <summary>Finds out whether the player is stuck on a holiday side job that still has time left.</summary>
static class IAPFomoOffersWithSpecialSJ
{
    const int MAXIMUM_ITEMS_VALUE = 8, MAXIMUM_ITEMS_VALUE_SHAMROCK = 16, MAXIMUM_BOOSTER_VALUE = 16;

    /// <summary>The first row that fits the field holds: the built-in jobs, then those that remote content may bring.</summary>
    static readonly TriggerSJFomoOffer[] triggerFomoList =
    [
        new(SideJobsTypes.sidejobNewYear, "sj_winter", sj_ny_containers_empty, validBalance: "sj_winter"),
        new(SideJobsTypes.sidejobValentine, "sj_hearts", sj_vd_containers_empty, validBalance: "sj_hearts"),
        new(SideJobsTypes.sidejobShamrock, "sj_clover", sj_sd_containers_empty, MAXIMUM_ITEMS_VALUE_SHAMROCK, "sj_clover"),
        new(SideJobsTypes.sidejobEaster, "sj_easter", sj_ed_containers_empty, validBalance: "sj_easter"),
        new(SideJobsTypes.sidejobNewYear, "ornaments", sj_ny_containers_empty, validBalance: "ch_1"),
        new(SideJobsTypes.sidejobNewYear, "v2Ornaments", sj_ny_containers_empty, validBalance: "ch_2"),
        new(SideJobsTypes.sidejobValentine, "v2baloonsforvday", sj_vd_containers_empty),
        new(SideJobsTypes.sidejobShamrock, "greentextile", sj_sd_containers_empty, MAXIMUM_ITEMS_VALUE_SHAMROCK),
        new(SideJobsTypes.sidejobEaster, "oldtoys", sj_ed_containers_empty),
    ];

    public static EnumNotEnoughTrigger? FindShortage(GameState gameState)
    {
        if (GameplayInterfaceManager.SelectedActivtiy is not { FieldGroup: { IsHolidaySidejob: true } field } job) return null;
        if (Array.Find(triggerFomoList, Fits) is not { } watched) return null;
        var isStuck = (job.InProgressTime - Stage.Current.Clock.UtcNow).TotalHours >= 1
            && !gameState.fieldItems.Any(static item => item is { isAlive: true, isLocked: false } and IContainerIsEmpty { hasCapacity: true })
            && gameState.SjItemsValueOnField(watched.checkingItems) < watched.maximumValue
            && gameState.SjItemsValueOnField("boosterspeedup") < MAXIMUM_BOOSTER_VALUE;
        return isStuck ? watched.trigger : null;

        bool Fits(TriggerSJFomoOffer row) =>
            (int)row.sideJobsType == field.Subtype && (field.fieldBalance ?? "").Contains(row.validBalance, StringComparison.Ordinal);
    }

    /// <param name="checkingItems">The chain of which the player must have less than <paramref name="maximumValue"/>.</param>
    /// <param name="validBalance">What the name of the field's balance must contain.</param>
    sealed record TriggerSJFomoOffer(
        SideJobsTypes sideJobsType, string checkingItems, EnumNotEnoughTrigger trigger, int maximumValue = MAXIMUM_ITEMS_VALUE,
        string validBalance = "");
}
