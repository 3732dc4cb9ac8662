namespace Kestova.Game.Board;

/// <summary>The bubble around an item and its timer.</summary>
public abstract partial class Item
{
    Routine? bubbleTimerRoutine;
    Tween? bubbleTween;
    bool isPaused;

    /// <summary>Raised each second with the seconds left.</summary>
    public event Action<int>? onBubbleTimerUpdate;

    /// <summary>Raised with the cell when the time is up.</summary>
    public event Action<Cell?>? onBubbleTimerEnd;

    /// <summary>Seconds until the bubble bursts.</summary>
    public int bubbleTimer { get; private set; }

    /// <param name="timer">The bubble's lifetime in seconds, unless a remaining time is saved.</param>
    /// <param name="createCoin">Puts something in its place when the time is up.</param>
    public virtual void SetActiveBubble(bool isActive, int timer, Action? createCoin)
    {
        if (isActive)
        {
            bubble.On = true;
            itemData.isItBubble = true;
            SubscribeToAds();
            StopBubbleTimer();
            var left = ProfileStorage.GetBubbleTimer(id);
            bubbleTimerRoutine = Run(CountDown(left == 0 ? timer : left, createCoin));
            return;
        }

        StopWobble();
        if (bubble.On) Burst();
        bubble.On = false;
        itemData.isItBubble = false;
        UnsubscribeFromAds();
        StopBubbleTimer();
        ProfileStorage.SetBubbleTimer(id, 0);
    }

    public void HideBubble()
    {
        if (!isItBubble) return;
        UnsubscribeFromAds();
        StopBubbleTimer();
        StopWobble();
        bubble.On = false;
        itemData.isItBubble = false;
    }

    public void StopBubbleTimer()
    {
        bubbleTimerRoutine?.Stop();
        bubbleTimerRoutine = null;
    }

    public void BubblePaused() => isPaused = true;

    public void BubbleUnpaused() => isPaused = false;

    /// <summary>Starts the bubble's floating animation.</summary>
    public void StartBubbleFx()
    {
        if (!bubble.On) return;
        StopWobble();
        var height = Units(0.05f);
        bubbleTween = new Sequence(bubble.Node)
            .Append(bubble.Node.ScaleTo(1.05f, 2).Ease(Ease.InOutSine))
            .Join(bubble.Node.MoveBy(new(0, height), 2).Ease(Ease.InOutSine))
            .Join(mainIconRectTransform.MoveBy(new(0, height), 2).Ease(Ease.InOutSine))
            .Loop(backAndForth: true);
    }

    IEnumerator<Wait> CountDown(int seconds, Action? createCoin)
    {
        bubbleTimer = seconds;
        isPaused = false;
        while (bubbleTimer >= 1)
        {
            yield return Wait.RealSeconds(1);
            if (isPaused) continue;
            ProfileStorage.SetBubbleTimer(id, --bubbleTimer);
            onBubbleTimerUpdate?.Invoke(bubbleTimer);
        }

        yield return Wait.NextFrame;
        StopWobble();
        Burst();
        bubbleTimerRoutine = null;

        // Copied first, since a listener may remove the item and clear this data.
        var (burst, cell) = (itemData, Cell);
        createCoin?.Invoke();
        onBubbleTimerEnd?.Invoke(cell);
        MergeAnalytics.BubbleDropDisappear(burst, "ignored");
    }

    void StopWobble()
    {
        bubbleTween?.Stop();
        bubbleTween = null;
        bubble.Node.Scale = new(1);
        bubble.Node.Position = mainIconRectTransform.Position = default;
    }

    void Burst() => ShowEffect(FXType.BubbleDestroy);

    void SubscribeToAds()
    {
        UnsubscribeFromAds();
        Ads.Ads.onShow += BubblePaused;
        Ads.Ads.onHidden += BubbleUnpaused;
    }

    void UnsubscribeFromAds()
    {
        Ads.Ads.onShow -= BubblePaused;
        Ads.Ads.onHidden -= BubbleUnpaused;
    }
}
