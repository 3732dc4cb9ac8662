namespace Kestova.Game.Core;

/// <summary>Stands for the native dialog of a phone. On a desktop the message is only logged and no callback is called.</summary>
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
