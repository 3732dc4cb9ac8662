using Kestova.Game.App;
using Kestova.Game.Mail;

namespace Kestova.Game.Activities;

/// <summary>Adds side jobs to the activities.</summary>
public sealed class SidejobsFeature : Feature
{
    const float CompensationDelay = 3;

    public void Init()
    {
        var activities = Scene.Get<ActivitiesFeature>().Operator;
        activities.Register(new SidejobKind(Scene.Gameplay.goalsController, item => Scene.InfoPopup.ShowInfoForCurrentEpisode(item)));
        activities.Initialized += () => Motions.After(CompensationDelay, Compensate).Of(Node);
    }

    void Compensate() => CompensationLostSidejobProgress.Send(Scene.Get<MailFeature>().SendRewardsByEmail);
}
