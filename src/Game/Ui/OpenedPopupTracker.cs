namespace Kestova.Game.Ui;

/// <summary>Counts the open popups. The first one locks the board, and the last one to close unlocks it.</summary>
public static class OpenedPopupTracker
{
    static int openedPopups;

    public static bool anyPopupsOpened => openedPopups > 0;

    /// <summary>Hears whether the board is locked, and whether it can be seen through the popup.</summary>
    public static Action<bool, bool>? lockGameBoard { get; set; }

    public static void PopupOpened(Node popup, bool transparentPopup)
    {
        popup.MoveToFront();
        if (openedPopups++ == 0) lockGameBoard?.Invoke(true, transparentPopup);
    }

    public static void PopupHidden()
    {
        openedPopups = Math.Max(0, openedPopups - 1);
        if (openedPopups == 0) lockGameBoard?.Invoke(false, false);
    }

    public static void ResetAll()
    {
        openedPopups = 0;
        lockGameBoard = null;
    }
}
