/*
 * Drives a board item's sparkles and bouncing body from the reward event. SetItemData subscribes,
 * and each added reward then shows the sparkles and starts the bounce. ClearRewardEvents undoes
 * both and unsubscribes; destruction runs it too.
 */
using System.Numerics;
using Kestova.Game.Economy;

namespace Kestova.Game.Board;

/// <summary>Shows on the board that rewards are waiting.</summary>
public sealed class ItemRewardsBox : ItemMerging
{
    readonly SparklesEffect sparklesEffect = SparklesEffect.Build(Layout.Fill(-10));
    Tween? animationSequence;

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        // Removing the handler first keeps a single subscription when data is set again on the
        // same item.
        RewardsBox.onRewardAdded -= UpdateHaloAnimationVisiblity;
        RewardsBox.onRewardAdded += UpdateHaloAnimationVisiblity;
        sparklesEffect.Initialize();
    }

    public override string GetLocDescription() => Describe();

    public void UpdateHaloAnimationVisiblity()
    {
        sparklesEffect.Show();
        StartRewardAnimation();
    }

    /// <summary>Removes the event handlers. Call it before the field is cleared.</summary>
    public void ClearRewardEvents()
    {
        StopRewardAnimation();
        RewardsBox.onRewardAdded -= UpdateHaloAnimationVisiblity;
        sparklesEffect.Hide();
    }

    public override void Select(bool withAnim, Vector2 delta)
    {
        // Only a second tap with a free cell to be found gets further; a missing callback counts
        // as no free cell.
        if (!IsSecondTap(withAnim) || Cell is null || GetNearestFreeCell?.Invoke(delta, Cell) is null) return;
        StopRewardAnimation();
        DebugEx.LogError(LogModule.GameState, "Can't drop reward. Nothing to drop");
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        // The event would otherwise keep a reference to the destroyed item and go on calling it.
        ClearRewardEvents();
    }

    private protected override void BuildView()
    {
        base.BuildView();
        Node.Add(sparklesEffect.Node);
    }

    void StartRewardAnimation()
    {
        // Rewards can arrive while the loop runs; it then continues instead of starting over.
        if (animationSequence is { IsActive: true }) return;
        animationSequence = new Sequence(Body)
            .Wait(0.3f)
            .Append(Body.ScaleTo(new Vector2(1.2f, 1), 0.2f))
            .Append(Body.MoveBy(new(0, Units(0.3f)), 0.2f))
            .Join(Body.ScaleTo(new Vector2(0.9f, 1), 0.2f))
            .Append(Body.PunchRotation(10, 0.3f))
            .Join(Body.ScaleTo(1, 0.1f))
            .Loop(backAndForth: true);
    }

    void StopRewardAnimation()
    {
        // A stop can come in mid-bounce, so the body is put back to its resting pose.
        animationSequence?.Stop();
        (Body.Scale, Body.Rotation, Body.Y) = (Vector2.One, 0, 0);
    }
}
