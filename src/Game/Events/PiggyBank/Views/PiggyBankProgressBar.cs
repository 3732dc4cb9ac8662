/*
 * Shows an amount as a fraction of the capacity, with a movable mark for the milestone and a fixed
 * one for the capacity at the right end. Created puts the nodes in place, while UpdateBar sets the
 * texts, moves the milestone mark and animates the bar.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The gold on a bar, with marks at the least amount that can be bought and at the capacity.</summary>
sealed class PiggyBankProgressBar : Component
{
    public const float Height = 124;
    const float BarHeight = 52, FillSeconds = 0.2f;

    readonly ProgressBar bar = new();
    readonly Label milestone = new(Theme.Small) { Touchable = false };
    readonly Label capacity = new(Theme.Small) { Touchable = false };
    readonly Node milestoneMark;
    Tween? fillTween;

    public PiggyBankProgressBar() => milestoneMark = BuildMark(milestone);

    public void UpdateBar(PiggyBankFill fill)
    {
        (milestone.Text, milestone.Style) = ($"{fill.Milestone}{fill.IconTag}", fill.CanPurchase ? Theme.SmallGood : Theme.Small);
        (capacity.Text, capacity.Style) = ($"{fill.Capacity}{fill.IconTag}", fill.IsFull ? Theme.SmallGood : Theme.Small);
        // The cast keeps the fraction: 300 of 1200 puts the mark at 0.25. Capacity must not be
        // zero, here or for the bar below.
        milestoneMark.Layout = Layout.At((float)fill.Milestone / fill.Capacity, 1, 0, Height);
        // At the capacity the two marks would coincide, so this one goes.
        milestoneMark.Active = fill.Milestone < fill.Capacity;
        // Stops the earlier fill so that two tweens don't drive the bar at once.
        fillTween?.Stop();
        fillTween = bar.FillTo((float)fill.Gold / fill.Capacity, FillSeconds);
    }

    protected override void Created()
    {
        Node.Add(new Node("Bar", Layout.Top(BarHeight)) { bar });
        milestoneMark.Add(new Node("Post", Layout.At(0.5f, 1, 16, BarHeight + 16).Move(0, 8))
        {
            new Panel(Surfaces.ScrollHandle) { Touchable = false },
        });
        Node.Add(milestoneMark);
        Node.Add(BuildMark(capacity));
    }

    static Node BuildMark(Label amount) => new("Mark", Layout.At(1, 1, 0, Height).Move(-30, 0))
    {
        new Node("Amount", Layout.At(0.5f, 0, 170, 56)) { amount },
    };
}
