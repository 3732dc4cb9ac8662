namespace Kestova.Game.Core;

/// <summary>
/// Where a phone shows a dialog of its own system. A desktop has none that fits the game, so the words only reach the
/// log, and nobody ever answers.
/// </summary>
public static class NativePopup
{
    public static Action? onPressedYes { get; private set; }

    public static Action? onPressedNo { get; private set; }

    public static void ShowMessage(string title, string message, string yes, Action? actionYes = null)
    {
        onPressedYes = actionYes;
        Log.Info($"NativePopup.ShowMessage {title} {message}");
    }

    public static void ShowDialog(string title, string message, string yes, string no, Action? actionYes, Action? actionNo)
    {
        (onPressedYes, onPressedNo) = (actionYes, actionNo);
        Log.Info($"NativePopup.ShowDialog {title} {message}");
    }

    public static void UnsubscribeAll() => onPressedYes = onPressedNo = null;
}
