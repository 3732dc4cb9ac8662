/*
 * Lists a workshop's levels in a scroll view, one row each. Refresh builds the rows from the save
 * data and is called by the constructor, and by the owning screen after a claim. Started sets the
 * scroll position once, when the layout can be measured; later refreshes keep the place where the
 * player was.
 */
using Kestova.Game.Activities;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>All levels of a workshop as a row of a popup. It opens at the first reward that waits, or else at the level being played.</summary>
sealed class WorkshopLevelList : Component
{
    const float Spacing = 12;

    readonly Node rows = new("Rows", Layout.Top(0)) { new Column { Spacing = Spacing }, new Fit(width: false) };
    readonly Activity activity;
    readonly Action<int>? claim;
    readonly ScrollView scroll;

    /// <param name="claim">Null for rows without buttons.</param>
    public WorkshopLevelList(Activity activity, float height, Action<int>? claim)
    {
        (this.activity, this.claim) = (activity, claim);
        scroll = new(rows) { IsHorizontal = false, IsVertical = true };
        _ = new Node("Levels", Layout.Top(height))
        {
            new Node("Viewport", Layout.Fill(0, 0, 26, 0)) { new Mask(30), scroll, rows },
            ScrollBars.Build(scroll, Layout.Right(18, 10)),
            this,
        };
        Refresh();
    }

    public void Refresh()
    {
        // The offset is read before the rows are cleared and put back at the end, so a claim
        // doesn't make the list jump.
        var (save, y) = (WorkshopsManager.GetSaveForActivity(activity), rows.Y);
        rows.Clear();
        foreach (var level in Enumerable.Range(1, activity.wsData.LevelCount))
        {
            // Levels count from 1 but scores from 0, so level 1 reads Score[0]; the variant needs
            // at least LevelCount scores.
            rows.Add(WorkshopRewardElement.Build(
                level,
                activity.Score[level - 1],
                WorkshopsManager.GetRewardsForExpLevel(level, activity),
                earned: level <= save.currentExpLevel,
                claimed: save.claimedExpLevelsList.Contains(level),
                claim is null ? null : () => claim(level)));
        }

        rows.Y = y;
    }

    protected override void Started()
    {
        // The heights used below are valid only once the layout has been built.
        Node.Rebuild();
        var level = WorkshopsManager.GetUnclaimedLevels(activity).FirstOrDefault(WorkshopsManager.GetWSMilestone(activity.instanceID));
        // A row and its gap take 170 + 12 = 182, so level 5 has 4 × 182 = 728 above it. A level of
        // 0 gives -182, which the clamp turns into the top.
        var above = (level - 1) * (WorkshopRewardElement.Height + Spacing);
        // Position 1 is the top and 0 the bottom, hence the subtraction. If the rows are 818
        // taller than the view, 728 / 818 is 0.89 and the position 0.11. The Max avoids a division
        // by zero when the rows just fit.
        scroll.Position = new(0, 1 - Math.Clamp(above / Math.Max(1, rows.Height - Node.Height), 0, 1));
    }
}
