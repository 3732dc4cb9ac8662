/*
 * Offers stored results to the window queue, one at a time. ShowWindow opens the oldest result and
 * ties the payment to that window's closing: a chest for the first places, flying rewards for the
 * others. The result leaves the store only through MarkPaid, which both payments receive as a
 * callback.
 */
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Shows the result of a leaderboard that has ended, and pays the player's place when that window closes.</summary>
sealed class WorkshopLeaderboardRewardsManager(WorkshopLeaderboardSave save, WorkshopLeaderboardWindows windows, ChestClaimPopup chestScreen)
    : IPriorityWindow
{
    Action<ModalWindowsTriggerType>? onHide;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.workshop_leaderboard_finish_popup;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        save.Results.Count > 0 && windows.Current is null && GameScreensTranslator.IsInVillage;

    public void AddOnHideListener(Action<ModalWindowsTriggerType> listener) => onHide += listener;

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        // Needs at least one result, so IsReadyToShow has to be true before this is called.
        var result = save.Results[0];
        var rank = result.PlayerRank;
        var rewards = result.GetRewards(rank);
        var origin = new RewardOrigin(EnumCurrencySourceType.Leaderboard, EnumCurrencySource.Leaderboard)
        {
            activityVariant = result.wsVariant,
            wsMilestone = WorkshopsManager.GetWSMilestone(result.instanceID),
            tokenSource = EventTokenEarnData.CurrencySource.workshops,
        };

        var window = windows.ShowWithResultView(result);
        if (rewards.Count > 0 && rank <= WorkshopLeaderboardChestAssetsConfig.ChestPlaces)
        {
            // The chest screen waits until the list is gone.
            window.Closed += () => chestScreen.Give(ChestClaimType.WorkshopLeaderboard, rewards, origin, MarkPaid, chestId: $"{rank}");
        }
        else
        {
            // Flying rewards start from the player's row, so they must set off at Closing, before
            // the window is destroyed.
            window.Closing += () => RewardDistributor.GrantWithFlight(rewards, origin, window.PlayerRow, MarkPaid);
        }

        // Added after the chest's handler, so the chest is handed over before the queue hears that
        // the window has closed.
        window.Closed += () => onHide?.Invoke(triggerType);

        void MarkPaid() => save.RemoveResult(result);
    }
}

/// <summary>The chests of the first places: gold, silver and bronze.</summary>
public static class WorkshopLeaderboardChestAssetsConfig
{
    /// <summary>
    /// Raising it also takes another medal in the row and another chest id below.
    /// </summary>
    public const int ChestPlaces = 3;

    /// <summary>The name of the closed chest's picture.</summary>
    public static string GetChestAssetsById(string chestId) => chestId is "1" or "2" or "3" ? $"leaderboard chest {chestId}" : "leaderboard chest";
}
