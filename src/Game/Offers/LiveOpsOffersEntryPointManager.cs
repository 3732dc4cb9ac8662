using static Kestova.Analytics.EnumNotEnoughTrigger;

namespace Kestova.Game.Offers;

/// <summary>
/// The door through which other features ask for offers. Every caller is answered exactly once, with "offer shown" and "purchased":
/// at once when there is nothing to show, and otherwise when the last popup has closed. The first value is always false, so that
/// a caller goes on with its own fallback, such as the shop, unless something was bought.
/// </summary>
public static class LiveOpsOffersEntryPointManager
{
    static readonly List<Action<bool, bool>> offersShownCallback = [];
    static LiveOpsOffersSystem? liveOpsOffersSystem;

    public static void SetSystemReference(LiveOpsOffersSystem system)
    {
        liveOpsOffersSystem = system;
        system.allOffersWithDelayShown += Answer;
    }

    public static void CallEntryPoint(Action<bool, bool>? complete, EntryPoint entryPoint)
    {
        if (entryPoint is EntryPoint.None || liveOpsOffersSystem is null || !ApplicationValues.internetAvailable)
        {
            complete.Raise(false, false);
            return;
        }

        if (complete is not null) offersShownCallback.Add(complete);
        liveOpsOffersSystem.CheckOffersWithDelay(entryPoint);
    }

    /// <summary>Asks at the entry points that belong to a shortage.</summary>
    public static void CallTriggerNotEnough(Action<bool, bool>? complete, EnumNotEnoughTrigger trigger)
    {
        var entryPoints = EntryPointsOf(trigger);
        var (left, offerShown, purchased) = (entryPoints.Length, false, false);
        foreach (var entryPoint in entryPoints) CallEntryPoint(Collect, entryPoint);

        void Collect(bool isShown, bool isBought)
        {
            (offerShown, purchased) = (offerShown || isShown, purchased || isBought);
            if (--left == 0) complete.Raise(offerShown, purchased);
        }
    }

    /// <summary>Opens an offer that is up; false when it isn't.</summary>
    public static bool TryShowTriggeredOfferById(string offerId) => liveOpsOffersSystem?.TryShowTriggeredOfferById(offerId) is true;

    public static void ResetAll()
    {
        offersShownCallback.Clear();
        liveOpsOffersSystem = null;
    }

    static void Answer(bool offerShown, bool purchased)
    {
        Action<bool, bool>[] callers = [.. offersShownCallback];
        offersShownCallback.Clear();
        foreach (var caller in callers) caller.Raise(offerShown, purchased);
    }

    static EntryPoint[] EntryPointsOf(EnumNotEnoughTrigger trigger)
    {
        var own = TriggerTypesConverter.GetEntryPointFromNotEnoughTrigger(trigger);
        switch (trigger)
        {
            case sj_not_enough_energy_to_speed_up_container or ws_not_enough_energy_to_speed_up_container:
            case main_not_enough_energy_gems_energy_spend_attempt:
                return [EntryPoint.NotEnoughEnergySpendAttempt, own];
            case >= not_enough_gems_tof_restart and <= not_enough_gems_inventory_buy_row:
                return [EntryPoint.NotEnoughGemsSpendAttempt];

            // Some spendings name no reason, such as doubling a chest.
            case not (unknown or not_enough_energy_gems_open_energy_popup_attempt) when own is EntryPoint.None:
                DebugEx.LogError(LogModule.Offers, $"Unexpected trigger at CallTriggerNotEnough: {trigger}");
                break;
        }

        return [own];
    }
}
