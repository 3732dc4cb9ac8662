using Kestova.Game.Activities;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Workshops;

/// <summary>Workshops: a field without orders, on which experience fills levels that each pay.</summary>
/// <param name="getPlayerPlace">Gives the place in the leaderboard of an appearance by its unique id, or -1.</param>
public sealed class WorkshopKind(ActivityStatesHandlers handlers, Func<string, int> getPlayerPlace)
    : FieldActivityKind(ActivityTypeID.workshop)
{
    /// <summary>Raised when rewards of levels were taken before the end.</summary>
    public event Action<Activity>? Claimed;

    /// <summary>Whether a level's rewards can be taken as soon as it is completed.</summary>
    public static bool AllowsEarlyClaim => FlexValues.GetBool("switch_on_rewards_in_ws_popup", false);

    public override ChestClaimType Chest => ChestClaimType.Workshop;

    public override ModalWindows StartWindow => ModalWindows.WorkshopStartKeepPlayingPopup;

    public override ModalWindows ResultsWindow => ModalWindows.WorkshopResultsPopup;

    /// <summary>A variant without a board or without all its scores can't be played, and counts as missing.</summary>
    public override ArtefactsVariant? FindVariant(string variantId) =>
        WorkshopConfig.FindVariant(variantId) is { HasAllScores: true, field.tiles.Length: > 0 } workshop
            ? new(variantId) { FieldData = workshop.field, scores = workshop.scores }
            : null;

    public override int? GetMilestone(Activity activity) => WorkshopsManager.GetWSMilestone(activity.instanceID);

    public override ActivityLook GetLook(Activity activity) => activity.wsData.ToLook();

    public override List<ItemPack> GetPreviewRewards(Activity activity) => activity.status is Activity.Status.ResultsReady
        ? WorkshopsManager.GetRewardsForWorkshop(activity).Combine()
        : WorkshopsManager.GetBestRewardsForWorkshop(activity);

    public override List<ItemPack> GetWinRewards(Activity activity) => WorkshopsManager.GetRewardsForWorkshop(activity);

    public override List<ItemPack> GetResultRewards(Activity activity) => WorkshopsManager.GetRewardsForWorkshop(activity);

    public override bool HasSomethingToClaim(Activity activity) => WorkshopsManager.HasUnclaimedRewards(activity);

    public override void Start(Activity activity) => WorkshopsManager.StartWorkshop(activity);

    public override void Continue(Activity activity) => WorkshopsManager.ContinueWorkshop(activity);

    public override ActivityScreen CreateWelcomeScreen(Activity activity) => new WorkshopWelcomeScreen(activity);

    public override ActivityScreen CreateInProgressScreen(Activity activity) =>
        new WorkshopGoalsPopup(activity, AllowsEarlyClaim ? levels => ClaimEarly(activity, levels) : null);

    public override ActivityScreen CreateResultsScreen(Activity activity) =>
        new WorkshopResultsScreen(activity, AllowsEarlyClaim ? levels => ClaimEarly(activity, levels) : null);

    public override ActivityWidgetView CreateWidget(Activity activity) => new WorkshopExternalWidgetView(activity, getPlayerPlace);

    public override ActivityTabElement CreateTabElement(Activity activity)
    {
        var row = base.CreateTabElement(activity);
        var garland = activity.IsTeaser ? activity.wsData.garlandTeaserSprite : activity.wsData.garlandTabElementSprite;
        row.Node.Add(new Node("Garland", Layout.At(0, 1, 340, 85).Move(16, -24)) { ActivityLook.Load(garland) });
        return row;
    }

    /// <summary>The save decides what is still due, so that no button can pay a level twice.</summary>
    void ClaimEarly(Activity activity, IEnumerable<int> levels)
    {
        int[] due = [.. WorkshopsManager.GetUnclaimedLevels(activity).Intersect(levels)];
        if (due.Length == 0) return;

        List<ItemPack> rewards = [.. due.SelectMany(level => WorkshopsManager.GetRewardsForExpLevel(level, activity))];
        if (rewards.Count == 0) MarkClaimed();
        else handlers.InstantRewardHandler(activity, rewards, MarkClaimed);
        Claimed.Raise(activity);

        void MarkClaimed() => WorkshopsManager.SetExpLevelRewardsClaimed(activity, due);
    }
}
