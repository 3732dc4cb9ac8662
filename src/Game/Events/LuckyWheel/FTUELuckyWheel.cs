using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Leads through the first spin and to the rules. The wheel's screen starts it, not the queue of windows.</summary>
public sealed class FTUELuckyWheel(LuckyWheelSave save, Func<LuckyWheelScreenView?> screen)
    : ScriptedTutorial(EnumFtue.LuckyWheel, ModalWindows.None)
{
    const int SpinStep = 1, InfoStep = 2;

    public bool AllowsSpin => !IsRunning || CurrentStep == SpinStep;

    public bool AllowsInfo => !IsRunning || CurrentStep == InfoStep;

    protected override bool IsDone { get => save.Data.tutorialPassed; set => save.SetTutorialPassed(); }

    /// <summary>Without a token the first step could never end.</summary>
    protected override bool IsDue =>
        screen() is { IsShown: true, spinInProgress: false } && CurrencyManager.instance.eventTokenSystem.currentAmount > 0;

    public void TryStart() => TryShow();

    protected override IEnumerator<Wait> Script()
    {
        var view = screen()!;
        KeepOpen(view);
        yield return Press(view.SpinButton, "ftue_lw_step_1", until: () => view.spinInProgress);
        yield return Wait.Until(() => !view.spinInProgress);
        yield return Press(view.InfoButton, "ftue_lw_step_2", until: static () => Opened<LuckyWheelFTUEPopupView>() is not null);
    }
}
