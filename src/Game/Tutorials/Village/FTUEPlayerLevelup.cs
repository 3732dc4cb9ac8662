using Kestova.Ads;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Shows how to rise to the next player level, when the experience first suffices.</summary>
public sealed class FTUEPlayerLevelup() : ScriptedTutorial(EnumFtue.PlayerLevelUp, ModalWindows.FTUEPlayerLevelup, "levelup_step_")
{
    protected override bool IsDone { get => ProfileStorage.ftuePlayerLevelupEnded; set => ProfileStorage.ftuePlayerLevelupEnded = value; }

    protected override int StepWithoutHand => 2;

    protected override bool IsDue => (IsInVillage || IsAtBoard) && CurrencyManager.instance.expSystem is { levelUpReady: true, isLastLevel: false };

    /// <summary>Called when the player takes a new level, with or without the hand.</summary>
    public static void End() => FTUEManager.Find<FTUEPlayerLevelup>()?.Finish();

    protected override IEnumerator<Wait> Script()
    {
        var star = Scene.Currencies.Level;
        yield return Press(star, "ftue_text_player_level_0", LockUIFlags.ExpBar, static () => Opened<ReputationPopupView>() is not null);
        var popup = Opened<ReputationPopupView>()!;
        KeepOpen(popup);
        yield return Press(popup.GetFtuePointer(), null);
    }

    protected override void Completed() => ApplovinUserEvents.TrackTutorialComplete();
}
