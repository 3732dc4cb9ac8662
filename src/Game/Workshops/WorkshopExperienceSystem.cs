using Kestova.Game.Activities;
using Kestova.Game.Audio;

namespace Kestova.Game.Workshops;

/// <summary>Counts the experience of the workshop that is being played, and turns it into levels.</summary>
public sealed class WorkshopExperienceSystem : Component
{
    Activity? activity;

    public event Action<Activity, int>? onExpAdded;

    /// <summary>Raised when the bar has something new to show; true if it should show it at once.</summary>
    public event Action<WSExpRuntimeData, bool>? onExpUpdated;

    /// <summary>Raised with the number of completed levels; once, however many were completed together.</summary>
    public event Action<Activity, int>? onLevelUp;

    /// <summary>How many levels are completed.</summary>
    public int level { get; private set; }

    public int curExp { get; private set; }

    /// <summary>Where flying experience lands.</summary>
    public Node? FlyTarget { get => field is { IsLive: true } ? field : null; set; }

    /// <summary>Levels that the variant lacks for a while stay earned.</summary>
    public void SetupActivity(Activity workshop, WorkshopSave save)
    {
        (activity, level, curExp) = (workshop, Math.Max(0, save.currentExpLevel), save.currentExp);
        ForceUpdate();
    }

    public void ForceUpdate() => Report(immediately: true);

    /// <param name="silent">Doesn't update the bar; call <see cref="UpdateAfterSilentAddition"/> later.</param>
    public void AddExp(int value, bool silent)
    {
        if (value < 1 || activity is null) return;

        var (workshop, before) = (activity.wsData, level);
        curExp += value;
        while (level < workshop.LevelCount && curExp >= workshop.scores[level]) curExp -= workshop.scores[level++];
        WorkshopsManager.UpdateWorkshopProgress(level, curExp, activity);

        onExpAdded.Raise(activity, value);
        AppStartEventDataCollector.AddWorkshopScore(activity.Variant, value);
        if (level > before) onLevelUp.Raise(activity, level);
        if (!silent) UpdateAfterSilentAddition();
    }

    public void UpdateAfterSilentAddition()
    {
        Report(immediately: false);
        SoundController.PlaySound(Tracks.RewardGained, 1);
    }

    void Report(bool immediately)
    {
        if (activity is not null) onExpUpdated.Raise(WSExpRuntimeData.Of(activity.wsData, level, curExp), immediately);
    }
}
