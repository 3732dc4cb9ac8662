/*
 * Tells the shared activity code how side jobs differ from other field activities: which variants
 * are playable, what they pay and which screens show them. A variant passes FindVariant first,
 * then CreateInternalData draws its rewards, and the reward methods read that draw back. Progress
 * is counted from the saved board, and both the claim check and the widget use that count.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Side jobs: one order on a field of its own, which pays well in time and a little afterwards.</summary>
/// <param name="showInfo">Opens the information on an item.</param>
public sealed class SidejobKind(GoalsController goalsController, Action<ItemData> showInfo) : FieldActivityKind(ActivityTypeID.sidejob)
{
    public override ChestClaimType Chest => ChestClaimType.Sidejob;

    public override bool ShowsResultsInChest => false;

    public override ModalWindows StartWindow => ModalWindows.SidejobStartKeepPlayingPopup;

    public override ModalWindows ResultsWindow => ModalWindows.SidejobResultPopup;

    static SidejobResourcesConfig Resources => ResourcesPack.instance.artefactsConfig.sidejobResourcesConfig;

    /// <summary>How many of the wanted items stand on the job's saved board, and how many are wanted.</summary>
    public static (int Held, int Wanted) CountProgress(Activity activity)
    {
        // Each target counts up to its own amount, so a surplus of one item can't hide the lack of
        // another. With 3 and 2 wanted and 5 and 0 on the board, the result is 3 of 5, not 5 of 5.
        var board = GameFieldLoader.ReadSave(activity.instanceID);
        return (
            activity.Goals.Sum(target => Math.Min(target.targetAmount, GameState.CountInSavedData(board, target.item!.currentItemData))),
            activity.Goals.Sum(static target => target.targetAmount));
    }

    /// <summary>A variant without a field or a host can't be played, and counts as missing.</summary>
    public override ArtefactsVariant? FindVariant(string variantId) =>
        base.FindVariant(variantId) is { FieldData: not null } variant && Resources.TryGetVariant(variant.FieldGroup) is not null ? variant : null;

    /// <summary>
    /// The returned string holds the episode and the index of the winners' set, so later progress
    /// through episodes doesn't change what this job pays.
    /// </summary>
    public override string CreateInternalData(ArtefactsVariant variant) => SidejobRewards.Draw(variant);

    public override int GetCompletionResult(Activity activity, ActivityInstance.CompletedWay way) =>
        way is ActivityInstance.CompletedWay.manual ? 1 : 0;

    public override ActivityLook GetLook(Activity activity) => ResourcesOf(activity).ToLook();

    /// <summary>
    /// Once the time is up the preview switches to the consolation rewards; until then it shows the
    /// winners' set, with event tokens sorted to the front.
    /// </summary>
    public override List<ItemPack> GetPreviewRewards(Activity activity) =>
        activity.status is Activity.Status.ResultsReady ? SidejobRewards.GetLose(activity) : SidejobRewards.GetTokenFirstWin(activity);

    public override List<ItemPack> GetWinRewards(Activity activity) => SidejobRewards.GetWin(activity);

    public override List<ItemPack> GetResultRewards(Activity activity) => SidejobRewards.GetLose(activity);

    public override bool HasSomethingToClaim(Activity activity) => CountProgress(activity) is var (held, wanted) && held == wanted;

    public override ActivityScreen CreateWelcomeScreen(Activity activity) =>
        new SidejobWelcomeScreen(activity, GetLook(activity), Resources.GetWelcomeBubbleText());

    /// <summary>
    /// Takes the first of the controller's current goals, so the job's goals must be loaded there
    /// before this screen is created.
    /// </summary>
    public override ActivityScreen CreateInProgressScreen(Activity activity) =>
        new SidejobGoalsPopup(activity, ResourcesOf(activity), goalsController.CurrentGoals[0], showInfo);

    public override ActivityScreen CreateResultsScreen(Activity activity) => new SidejobResultsScreen(activity, ResourcesOf(activity));

    public override ActivityWidgetView CreateWidget(Activity activity) => new SidejobWidgetView(activity, GetLook(activity));

    /// <summary>
    /// The result is taken as non-null because FindVariant rejects variants whose field group has
    /// no entry here. Activities that bypass that check would fail on ToLook.
    /// </summary>
    static SidejobVariantResources ResourcesOf(Activity activity) => Resources.TryGetVariant(activity.FieldGroup)!;
}
