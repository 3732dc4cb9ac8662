using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Tutorials;

/// <summary>Gives a free refill the first few times that the energy runs out. A gift that a restart interrupts is offered again.</summary>
public sealed class FTUEOutOfEnergy() : ScriptedTutorial(EnumFtue.OutOfEnergy, ModalWindows.ftue_out_of_energy)
{
    const string AMOUNT_OF_SHOWN_THRESHOLD = "out_of_energy_free_threshhold";
    const string SAVE_AMOUNT_OF_SHOWN = "ftue_out_of_energy_amount_of_shown", SAVE_IN_PROGRESS = "ftue_out_of_energy_in_progress";

    long amountOfShownMax;

    /// <summary>Whether a gift has been offered and not yet taken.</summary>
    public static bool inProgress => available && DataStorage.GetBool(SAVE_IN_PROGRESS, false, false);

    /// <summary>Whether a gift is left. Only the plain style of the energy popup has the button for it.</summary>
    public static bool available => instance is { IsPending: true } && FlexValues.GetBool("out_of_energy_v2");

    /// <summary>Whether the player gets a gift now, so that nothing should be sold instead.</summary>
    public static bool IsGiftDue => available && IsOutOfEnergy;

    /// <summary>Each run counts, and only the last one makes it done.</summary>
    protected override bool IsDone
    {
        get => AmountOfShownTotal >= amountOfShownMax;
        set
        {
            DataStorage.SetInt(SAVE_AMOUNT_OF_SHOWN, AmountOfShownTotal + 1, false);
            DataStorage.SetBool(SAVE_IN_PROGRESS, false, false);
        }
    }

    protected override bool IsSavedAtStart => false;

    /// <summary>A unit may regenerate while the popup already offers the gift.</summary>
    protected override bool IsDue =>
        inProgress && GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && (IsOutOfEnergy || IsPopupInFront);

    /// <summary>Whether no container can be used, as with a single unit left when each tap takes two.</summary>
    static bool IsOutOfEnergy => ProfileStorage.numEnergy < (ContainerDataStorage.EnergyConsumptionMode is EnergyConsumptionMode.Double ? 2 : 1);

    static bool IsPopupInFront => OpenedPopupTracker.lastOpenedPopup?.Get<BuyEnergyPopupViewV2>() is not null;

    static FTUEOutOfEnergy? instance => FTUEManager.Find<FTUEOutOfEnergy>();

    static int AmountOfShownTotal => DataStorage.GetInt(SAVE_AMOUNT_OF_SHOWN, false, 0);

    /// <summary>Called when the popup for energy opens. Returns whether its pack is a gift.</summary>
    public static bool TryActiveFTUE()
    {
        if (!available) return false;

        // An interrupted gift waits for the next shortage if the player has energy again.
        DataStorage.SetBool(SAVE_IN_PROGRESS, IsGiftDue && (inProgress || GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay), false);
        DataStorage.Save(false);
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.FTUEOutOfEnergy);
        return inProgress;
    }

    /// <summary>Called when the gift is taken.</summary>
    public static void End()
    {
        if (inProgress) instance!.Finish();
    }

    protected internal override void SetupInstance() => amountOfShownMax = FlexValues.GetLong(AMOUNT_OF_SHOWN_THRESHOLD, 0);

    protected override IEnumerator<Wait> Script()
    {
        if (!IsPopupInFront) Scene.Get<EnergyFeature>().BuyPopup.Show();
        yield return Until(static () => Opened<BuyEnergyPopupViewV2>() is not null);
        var popup = Opened<BuyEnergyPopupViewV2>()!;
        KeepOpen(popup);
        yield return Press(popup.ftueBuyForFreePointer, "ftue_text_out_of_energy_0");
    }
}
