/*
 * Keeps the count in the device's storage and mirrors it in the badge: `Init` restores it,
 * `AddMessage` raises it while the tab is hidden, and `ResetMessages` clears both.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Teams;

/// <summary>The number of unread chat messages on the teams button of the tab bar. It survives a restart.</summary>
sealed class ChatMessagesCounter
{
    const string MESSAGES_COUNT_STORAGE_KEY = "ChatMessagesCounter.messagesCount";
    /// <summary>
    /// Limits the badge only; the stored count may go beyond it.
    /// </summary>
    const int MAX_MESSAGES_COUNT = 50;

    readonly CountBadge badge = new(MAX_MESSAGES_COUNT);
    bool socialTabShown;

    static int messagesCount
    {
        get => DataStorage.GetInt(MESSAGES_COUNT_STORAGE_KEY, deviceSpecific: true, 0);
        set => DataStorage.SetInt(MESSAGES_COUNT_STORAGE_KEY, value, deviceSpecific: true);
    }

    public void Init(Node tabButton)
    {
        tabButton.Add(badge.Node);
        badge.Node.Position = new(-18, -12);
        badge.Count = messagesCount;
    }

    public void AddMessage()
    {
        if (!socialTabShown) badge.Count = ++messagesCount;
    }

    public void ResetMessages(bool tabShown)
    {
        // Leaving the tab resets too, so the next message after `ResetMessages(false)` counts as
        // 1.
        socialTabShown = tabShown;
        DataStorage.DeleteKey(MESSAGES_COUNT_STORAGE_KEY);
        badge.Count = 0;
    }
}
