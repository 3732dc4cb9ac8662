/*
 * Wraps a village badge that shows the hunt's ticket, and registers it with the interface locks.
 * SetTaskData reveals it and Hide conceals it, while a timer writes either the remaining time or
 * the claim text as caption.
 */
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The treasure hunt beside the village, with its time, or a red dot for the grand prize.</summary>
sealed class MergeTreasuresBadge
{
    readonly VillageBadge badge;
    MTTaskViewData? task;

    public MergeTreasuresBadge(IBadgeVisibilityControl column, InterfaceLocks locks, Action click)
    {
        badge = new(column, BadgesType.MergeTreasures, MTResourcesConfig.Ticket, click);
        badge.GetTransform().Add(new ActivityTimer(() => task!.InProgressTime, ShowTime));
        locks.Add(LockUIFlags.MergeTreasuresBadge, badge.GetTransform());
    }

    public void SetTaskData(MTTaskViewData newTask)
    {
        // Stored before the badge is shown, because the timer's callbacks read the task without a
        // null check.
        task = newTask;
        (badge.Look.HasNews, badge.IsShown) = (task.inGrandPrizeState, true);
    }

    public void Hide() => badge.IsShown = false;

    void ShowTime(string time) =>
        badge.Look.Caption = task!.inGrandPrizeState ? MergeLocalization.GetLocalization("ui_mt_popup_button_claim") : time;
}
