/*
 * Shows workshop progress as a level number, a bar and a chest. Show stores the new progress and
 * then either writes it at once, fills towards it, or first runs the bar to its end for a level-up
 * and continues in BeginNextLevel. Write puts the stored progress into the labels and returns the
 * fill that goes with them, so text and bar come from the same values.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>A workshop's level on a medal, the way to its end, and the chest that waits there.</summary>
public sealed class WorkshopExpBar : Component
{
    const float START_FILL_VALUE = 0.04f, FillSeconds = 0.3f, LevelUpSeconds = 0.4f;

    readonly ProgressBar bar = new();
    readonly Label level = new(Theme.OnColor(Theme.Heading.Size, Surfaces.Paid)) { Touchable = false };
    readonly Node chest = new("Chest", Layout.At(1, 0.5f, 124, 124).Move(0, 6)) { new Picture("workshop chest") { Touchable = false } };
    WSExpRuntimeData shown;
    Tween? motion;

    public WorkshopExpBar(Layout layout)
    {
        Medal = new("Level", Layout.At(0, 0.5f, 104, 110))
        {
            new Panel(Surfaces.Paid with { Roundness = 0.5f }) { Touchable = false },
            new Node("Number", Layout.Fill(10, 2, 10, 12)) { level },
        };
        // The component adds itself to the node it builds, and callers place the whole bar through
        // Node.
        _ = new Node("Experience", layout)
        {
            new Node("Bar", new(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(-170, 66))) { bar }, Medal, chest, this,
        };
    }

    public Node Medal { get; }

    /// <summary>A row of a popup that shows where a workshop stands.</summary>
    public static Node Row(Activities.Activity activity)
    {
        var save = WorkshopsManager.GetSaveForActivity(activity);
        var row = new WorkshopExpBar(Layout.Top(110, 20));
        row.Show(WSExpRuntimeData.Of(activity.wsData, save.currentExpLevel, save.currentExp), immediately: true);
        return row.Node;
    }

    /// <summary>A level that was completed meanwhile is filled up before the next one shows.</summary>
    public void Show(WSExpRuntimeData progress, bool immediately)
    {
        // Compared before shown is overwritten, as the old value is needed to notice the level-up.
        var isLevelUp = progress.nextLevel > shown.nextLevel;
        shown = progress;
        if (immediately)
        {
            // Ends a level-up fill that may still be running, so that it doesn't move the bar away
            // from the value set next.
            motion?.Stop();
            bar.Value = Write();
        }
        else if (isLevelUp)
        {
            motion?.Stop();
            // Write isn't called yet, so the medal and text keep the old level until the bar is
            // full.
            motion = bar.FillTo(1, LevelUpSeconds).Ease(Ease.InOutCirc).OnDone(BeginNextLevel);
        }
        else if (motion is not { IsActive: true })
        {
            // Skipped while a level-up fill runs. The new progress is already in shown, and
            // BeginNextLevel will draw it from there.
            Fill();
        }
    }

    void BeginNextLevel()
    {
        Medal.Pulse();
        chest.Pulse();
        // After the last level there is no next one to start from empty, so the bar moves on from
        // full.
        if (!shown.isLastLevel) bar.Value = 0;
        Fill();
    }

    void Fill() => bar.FillTo(Write(), FillSeconds).Ease(Ease.InOutCirc);

    /// <summary>Returns how full the bar should be.</summary>
    float Write()
    {
        level.Text = $"{shown.currentLevel}";
        bar.Text = $"{shown.currentExp}{(shown.isLastLevel ? "+" : "")} / {shown.nextExp}";
        // Any progress above zero starts at 0.04 so that it can be seen, and the rest is scaled to
        // still end at 1: a share of 0.5 gives 0.04 + 0.5 × 0.96 = 0.52.
        return shown.Share > 0 ? START_FILL_VALUE + shown.Share * (1 - START_FILL_VALUE) : 0;
    }
}
