namespace Kestova.Game.Ui;

/// <summary>Counts the open popups. The first one locks the board, and the last one to close unlocks it.</summary>
public static class OpenedPopupTracker
{
    static int openedPopups;
    static bool isPretended;

    /// <summary>Hints, tutorials and windows that open by themselves wait until this is false.</summary>
    public static bool anyPopupsOpened => isPretended || openedPopups > 0;

    /// <summary>The popup opened last, until any popup closes.</summary>
    public static Node? lastOpenedPopup { get; private set; }

    /// <summary>Called with whether the board is locked and whether the popup is transparent.</summary>
    public static Action<bool, bool>? lockGameBoard { get; set; }

    public static event Action? FirstOpened;

    public static event Action? LastClosed;

    public static void PopupOpened(Node popup, bool transparentPopup)
    {
        lastOpenedPopup = popup;
        popup.MoveToFront();
        if (openedPopups++ > 0) return;
        lockGameBoard?.Invoke(true, transparentPopup);
        FirstOpened?.Invoke();
    }

    public static void PopupHidden()
    {
        lastOpenedPopup = null;
        openedPopups = Math.Max(0, openedPopups - 1);
        if (openedPopups > 0) return;
        lockGameBoard?.Invoke(false, false);
        LastClosed?.Invoke();
    }

    /// <summary>Reports a popup as open while a scene is set up, to hold back everything that waits for popups to close.</summary>
    public static void PretendOpened(bool pretend) => isPretended = pretend;

    /// <summary>Does something as if a popup were open, for what is followed by one.</summary>
    public static void PretendOpenedDuring(Action action)
    {
        var wasPretended = isPretended;
        isPretended = true;
        try
        {
            action();
        }
        finally
        {
            isPretended = wasPretended;
        }
    }

    public static void ResetAll()
    {
        openedPopups = 0;
        isPretended = false;
        lastOpenedPopup = null;
        lockGameBoard = null;
        FirstOpened = LastClosed = null;
    }
}
