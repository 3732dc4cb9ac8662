using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>Tells the player when the game can't save, once for as long as that lasts.</summary>
public sealed class SaveFailureNotice : Component
{
    bool isTold;

    public static void Show() => NativePopup.ShowMessage(
        MergeLocalization.GetLocalization("ui_damaged_save_header"),
        MergeLocalization.GetLocalization("ui_save_failed"),
        MergeLocalization.GetLocalization("ui_continue"));

    protected override void Update()
    {
        var isFailing = Stage.Settings.IsFailing;
        if (isFailing && !isTold) Show();
        isTold = isFailing;
    }
}
