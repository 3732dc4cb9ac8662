using Kestova.Game.Audio;

namespace Kestova.Game.Workshops;

/// <summary>Counts the experience that a workshop's items give.</summary>
public sealed class WorkshopExperienceSystem : Component
{
    public event Action<int>? onExpAdded;

    /// <summary>The bars have something new to show.</summary>
    public event Action? onExpUpdated;

    public int curExp { get; private set; }

    /// <param name="silent">Doesn't update the bars; call <see cref="UpdateAfterSilentAddition"/> later.</param>
    public void AddExp(int value, bool silent)
    {
        if (value < 1) return;
        curExp += value;
        onExpAdded?.Invoke(value);
        if (!silent) UpdateAfterSilentAddition();
    }

    public void UpdateAfterSilentAddition()
    {
        onExpUpdated?.Invoke();
        SoundController.PlaySound(Tracks.RewardGained, 1);
    }
}
