namespace Kestova.Game.Ui;

/// <summary>A spinner that covers a view while its content loads, with a timeout.</summary>
public sealed class LoadingIndicator : Component
{
    const float ROTATING_SPEED = 200, Seconds = 0.3f, ShortestStay = 0.6f;

    readonly Node spinner;
    readonly Group fading = new();
    readonly Node holder;
    Tween? motion;
    Tween? timeoutTimer;

    public LoadingIndicator()
    {
        spinner = new("Wheel", Layout.Size(210, 210)) { new Picture("items/water wheel.svg") { Touchable = false }, fading };
        holder = new("Loading") { this, spinner };
    }

    /// <summary>True from showing until it has faded out.</summary>
    public bool Shown { get; private set; }

    /// <summary>Covers the parent; nothing happens when it is shown already.</summary>
    /// <param name="timeoutForCallback">The seconds after which the indicator hides itself.</param>
    /// <param name="timeoutCallback">Called when the indicator has timed out.</param>
    public void Show(Node parent, float timeoutForCallback, Action? timeoutCallback = null)
    {
        if (Shown) return;
        Shown = holder.Active = true;
        parent.Add(holder);
        holder.Layout = Layout.Fill();
        spinner.Scale = default;
        fading.Opacity = 0;
        Move(1, Ease.OutBack, Ease.InCirc);
        timeoutTimer = Motions.After(Math.Max(timeoutForCallback - Seconds, ShortestStay), () => Hide(timeoutCallback)).Of(holder);
    }

    /// <summary>Shows the indicator again, possibly under another parent.</summary>
    public void HideAndShow(Node parent, float timeoutForCallback, Action? timeoutCallback = null)
    {
        if (Shown) Hide(() => Show(parent, timeoutForCallback, timeoutCallback));
        else Show(parent, timeoutForCallback, timeoutCallback);
    }

    /// <param name="callback">Called when it has faded out; never if it wasn't shown.</param>
    public void Hide(Action? callback = null)
    {
        if (!Shown) return;
        timeoutTimer?.Stop();
        Move(0, Ease.InSine, Ease.InSine).OnDone(() =>
        {
            Shown = holder.Active = false;
            callback?.Invoke();
        });
    }

    protected override void Update() => spinner.Rotation -= ROTATING_SPEED * Stage.Clock.Delta;

    Tween Move(float end, Ease growing, Ease appearing)
    {
        motion?.Stop();
        return motion = new Sequence(holder)
            .Append(spinner.ScaleTo(end, Seconds).Ease(growing))
            .Join(fading.FadeTo(end, Seconds).Ease(appearing));
    }
}
