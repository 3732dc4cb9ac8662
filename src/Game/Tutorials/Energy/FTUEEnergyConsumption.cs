using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Introduces doubled energy, and has the player switch it on. If interrupted, it begins anew with the next board.</summary>
public sealed class FTUEEnergyConsumption() : ScriptedTutorial(EnumFtue.EnergyConsumption, ModalWindows.None)
{
    const string ENERGY_CONSUMPTION_COMPLETED = "FTUEEnergyConsumption.completed", ANALYTICS_PREFIX = "energy_toggle_x2_step_";
    const int LastStep = 6;

    PopupOpener<EnergyConsumptionFtuePopup>? ftuePopup;

    public static bool completed => instance is not { IsPending: true };

    protected override bool IsDone
    {
        get => DataStorage.GetInt(ENERGY_CONSUMPTION_COMPLETED, false, 0) == 1;
        set => DataStorage.SetInt(ENERGY_CONSUMPTION_COMPLETED, value ? 1 : 0, false);
    }

    protected override bool IsSavedAtStart => false;

    protected override bool IsDue =>
        GameplayInterfaceManager.currentFieldGroup.Type is not (FieldGroup.FIELD_TYPE_SIDEJOBS or FieldGroup.FIELD_TYPE_WORKSHOPS);

    static FTUEEnergyConsumption? instance => FTUEManager.Find<FTUEEnergyConsumption>();

    /// <summary>Called while a board slides in. Returns whether the tutorial has begun.</summary>
    public static bool TryActivate() => instance?.TryShow() is true;

    protected override LocalizedText Localize(string key) => EnergyConsumptionFtuePopup.Format(key);

    protected override void Report(int step)
    {
        if (step == LastStep) SendStepComplete(ANALYTICS_PREFIX, step);
    }

    protected override IEnumerator<Wait> Script()
    {
        // A window that opens with the board may lead to the village or to another field.
        yield return Until(() => IsInVillage || (IsAtBoard && !Scene.Board.IsInputLocked));
        if (!IsAtBoard || !IsDue) yield break;
        (ftuePopup ??= Scene.Popups.With(new PopupOpener<EnergyConsumptionFtuePopup>(static () => new()))).Show();
        yield return Until(static () => Opened<EnergyConsumptionFtuePopup>() is not null);
        var introduction = Opened<EnergyConsumptionFtuePopup>()!;
        yield return Press(introduction.Continue, null, until: () => !introduction.IsShown);

        var button = Scene.Currencies.EnergyModeButton;
        yield return Press(button, Text(1), LockUIFlags.EnergyBar, static () => Opened<EnergyConsumptionPopupView>() is not null);
        var (choice, mode) = (Opened<EnergyConsumptionPopupView>()!, ContainerDataStorage.EnergyConsumptionMode);
        KeepOpen(choice);

        // After a restart the mode may be doubled already, and the switch would turn it off.
        if (mode is EnergyConsumptionMode.Double) PassStep();
        else yield return Press(choice.Switch, Text(2), until: () => ContainerDataStorage.EnergyConsumptionMode != mode);
        yield return Tell(choice.Exchange, Text(3));
        yield return Tell(choice.Switch, Text(4));
        yield return Close(choice, null);
    }

    static string Text(int number) => $"ftue_container_booster_step_{number}";
}
