/*
 * Registers the side job kind, ties it to its tutorial, and schedules the compensation for old
 * jobs once the activities are initialised.
 */
using Kestova.Game.Mail;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Activities;

/// <summary>Adds side jobs to the activities.</summary>
public sealed class SidejobsFeature : Feature
{
    const float CompensationDelay = 3;

    public void Init()
    {
        var activities = Scene.Get<ActivitiesFeature>().Operator;
        var kind = new SidejobKind(Scene.Gameplay.goalsController, Scene.InfoPopup.ShowInfoForCurrentEpisode);
        activities.Register(kind);
        activities.Initialized += () => Motions.After(CompensationDelay, Compensate).Of(Node);

        var tutorial = new FTUESidejob(Scene.Get<ActivitiesFeature>());
        Scene.Get<TutorialsFeature>().Manager.Add(tutorial, FTUEActivityBase.Triggers);
        // Both delegates ask the tutorial at each call, so finishing it ends the need for a
        // first-time variant and allows windows at once.
        kind.NeedsFirstTime = () => tutorial.IsPending;
        kind.AreWindowsAllowed = () => !tutorial.IsPending;
    }

    void Compensate() => CompensationLostSidejobProgress.Send(Scene.Get<MailFeature>().SendRewardsByEmail);
}
