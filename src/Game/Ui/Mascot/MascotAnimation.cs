/*
 * Keeps its own record of what the hedgehog is doing, to decide whether a reaction may start.
 * Reactions are accepted only in Idle or Tired, and the state gets back there only when an idle
 * clip starts and raises Rested or Tired. The reward celebration skips that check and can
 * interrupt a reaction.
 */
namespace Kestova.Game.Ui;

/// <summary>Plays the hedgehog's reactions to board events, one at a time.</summary>
public sealed class MascotAnimation(Hedgehog hedgehog) : Component
{
    const int LowEnergy = 20;
    const float IdleChangePeriod = 60;

    AnimationState state = AnimationState.Idle;
    bool hasReward;
    bool isRewardLocked;

    enum AnimationState
    {
        Idle,
        Happy,
        Tired,
        Applauding,
        ThumbsUp,
        Reward,
    }

    /// <summary>Raised when the mascot, with whatever it holds, is shown or hidden.</summary>
    public event Action? onVisibilityChanged;

    public bool IsShown { get; private set; }

    /// <summary>The reaction that was started last.</summary>
    public string? currentTrigger { get; private set; }

    bool IsAtRest => state is AnimationState.Idle or AnimationState.Tired;

    /// <summary>
    /// Call it once: each call adds another pair of handlers and another timer. The mascot stays
    /// hidden until Show.
    /// </summary>
    public void Init(int energyAmount)
    {
        hedgehog.Rested += () => state = AnimationState.Idle;
        hedgehog.Tired += () => state = AnimationState.Tired;
        Motions.Every(IdleChangePeriod, StartFullEnergy).Of(Node);
        SetEnergyState(energyAmount);
        Hide();
    }

    public void Show() => SetVisible(true);

    public void Hide() => SetVisible(false);

    /// <summary>
    /// The numbers must match the keys Happy1 to Happy3 in the hedgehog's clip table.
    /// </summary>
    public void StartHappy() => React(AnimationState.Happy, $"Happy{Stage.RandomSource.Range(1, 4)}");

    public void StartApplauding() => React(AnimationState.Applauding, "applauding");

    public void StartThumbsUp() => React(AnimationState.ThumbsUp, "thumbs_up");

    /// <summary>
    /// Exactly 20 still counts as tired; 21 is the first value that doesn't.
    /// </summary>
    public void SetEnergyState(int energy) => hedgehog.Animator.SetFlag("Idle_full_energy", energy > LowEnergy);

    /// <summary>Makes the mascot dance while the rewards box has items.</summary>
    public void SetActiveRewardAnimation(bool isActive)
    {
        // Stored even while locked, so that unlocking can start the dance later.
        hasReward = isActive;
        if (isRewardLocked) return;
        if (!isActive) hedgehog.Animator.SetFlag("Reward", false);
        else if (state is not AnimationState.Reward) Celebrate();
    }

    /// <summary>Suppresses the dance on a field for which the box has no rewards.</summary>
    public void SetLockRewardAnimation(bool isLocked)
    {
        if (hasReward && isLocked) hedgehog.Animator.SetFlag("Reward", false);
        // Compares with the old lock value, so it must come before the assignment below. Unlocking
        // twice doesn't celebrate twice.
        if (hasReward && !isLocked && isRewardLocked) Celebrate();
        isRewardLocked = isLocked;
    }

    void Celebrate()
    {
        state = AnimationState.Reward;
        Trigger("Start_reward_animation");
    }

    void React(AnimationState reaction, string trigger)
    {
        if (!IsAtRest) return;
        // Set now rather than when the clip starts, so a second reaction in the same frame is
        // refused.
        state = reaction;
        Trigger(trigger);
    }

    void Trigger(string trigger)
    {
        // Withdraws the previous trigger, which could otherwise still play after the new one.
        if (currentTrigger is not null) hedgehog.Animator.ResetTrigger(currentTrigger);
        currentTrigger = trigger;
        hedgehog.Animator.SetTrigger(trigger);
    }

    /// <summary>Plays an occasional idle animation.</summary>
    void StartFullEnergy()
    {
        // Bypasses Trigger and leaves the state at Idle, so a reaction can still cut in.
        if (state is AnimationState.Idle) hedgehog.Animator.SetTrigger($"Idle{Stage.RandomSource.Range(2, 5)}");
    }

    void SetVisible(bool isVisible)
    {
        IsShown = isVisible;
        hedgehog.Node.Active = isVisible;
        onVisibilityChanged?.Invoke();
    }
}
