namespace Kestova.Game.Board;

/// <summary>The small clock on a container that recharges, and the wave of its hand when a charge is bought or given.</summary>
public sealed class FXClockAnimationController : Component
{
    public bool IsClockEnabled => throw new NotImplementedException();

    public bool animationInProgress { get; private set; }

    /// <summary>Builds the clock; its node belongs into the middle of the item.</summary>
    public static FXClockAnimationController Build() => throw new NotImplementedException();

    /// <summary>Shows or hides the clock; false, and nothing changes, while it is being animated.</summary>
    public bool SetEnabled(bool isEnabled) => throw new NotImplementedException();

    public void SetEnabledAfterAnimation() => throw new NotImplementedException();

    public void ForceHide() => throw new NotImplementedException();

    public void ClearAllAnimations() => throw new NotImplementedException();

    public void HideWithAnimation() => throw new NotImplementedException();

    public void SetFillPercent(float percent) => throw new NotImplementedException();

    public void ShowChargeAnimation(float targetPercent, bool skip, Action? onHide = null, Action? onChargeEnd = null, bool silent = false) => throw new NotImplementedException();
}
