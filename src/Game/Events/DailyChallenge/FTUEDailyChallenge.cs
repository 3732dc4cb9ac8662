using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Points once at the challenge's widget, and then opens its popup with the rules.</summary>
public sealed class FTUEDailyChallenge(DailyChallengeInitializer challenge)
    : ScriptedTutorial(EnumFtue.DailyChallenge, ModalWindows.daily_challenge_ftue)
{
    protected override bool IsDone
    {
        get => challenge.save.Data.tutorialPassed;
        set
        {
            challenge.save.Data.tutorialPassed = value;
            challenge.save.SaveState();
        }
    }

    protected override bool IsDue => IsAtBoard && challenge.EndTime is not null;

    protected override string Host => DailyChallengePopup.Host;

    /// <summary>Returns whether it was waiting for this click on the widget.</summary>
    public bool TryFinish()
    {
        if (!IsRunning) return false;
        Finish();
        return true;
    }

    protected override IEnumerator<Wait> Script()
    {
        if (challenge.widget is not { isDisplayed: true } widget) yield break;
        widget.Focus();
        yield return Press(widget.Node, "ftue_dc_step_1", until: () => challenge.EndTime is null);
    }

    protected override void Completed()
    {
        if (challenge.EndTime is null) return;
        challenge.ShowPopup();
        challenge.ShowRules();
    }
}
