/*
 * Turns the messages of a channel into list entries, with an optional invite notice at index 0.
 * `SetChannel` subscribes, rebuilds the list and counts what is unread; from then on
 * `OnMessageReceived` adds, updates or removes single entries, until `Hide` unsubscribes and
 * clears the channel. `CreateEntry` decides on both paths whether a message is shown. The id of
 * the newest message is stored on the device, so that a later `SetChannel` knows where counting
 * stopped.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialMessage;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>
/// Keeps the entries of the chat in step with the team's channel, the newest first, and counts the unread ones. It listens also
/// while no screen shows its list.
/// </summary>
sealed class MyTeamChat(SocialController controller)
{
    /// <summary>
    /// `CHAT_WAS_EMPTY` is stored in place of an id. It tells a chat that was empty, after which
    /// every message is new, from a device that has stored nothing yet.
    /// </summary>
    const string LAST_MESSAGE_STORAGE_KEY = "ChatMessagesCounter.lastMessageId", CHAT_WAS_EMPTY = "EMPTY";

    ScrollableInviteNotification? inviteNotification;
    ISocialChannel? currentChannel;

    /// <summary>Raised with the text of each message that the player has posted.</summary>
    public event Action<string>? OwnMessageArrived;

    public ScrollableDynamicList list { get; } = NewList(inverted: true);

    /// <summary>Whether the history is loaded and new messages arrive.</summary>
    public bool IsLive => currentChannel is { connected: true } && controller.socialClient.isReachable;

    public int energyRequestCount => list.Elements.Count(static element => element is ScrollableEnergyRequest);

    /// <summary>The newest message that has been counted or seen.</summary>
    static string lastMessageId
    {
        get => DataStorage.GetString(LAST_MESSAGE_STORAGE_KEY, deviceSpecific: true, "") ?? "";
        set => DataStorage.SetString(LAST_MESSAGE_STORAGE_KEY, value, deviceSpecific: true);
    }

    public void SetChannel(ISocialChannel channel, bool countNewMessages)
    {
        // Detaching first keeps a second call with the same channel from handling its messages
        // twice.
        currentChannel?.onMessageReceived -= OnMessageReceived;
        currentChannel = channel;
        channel.onMessageReceived += OnMessageReceived;
        Rebuild();
        // Has to stand between its neighbours: the count looks messages up in the rebuilt list,
        // and it needs the old `lastMessageId`, which the next line overwrites.
        if (countNewMessages) CountUnreadMessages(channel.messages);
        lastMessageId = channel.messages is [var newest, ..] ? newest.id : CHAT_WAS_EMPTY;
    }

    /// <summary>Leaves the channel.</summary>
    public void Hide()
    {
        currentChannel?.onMessageReceived -= OnMessageReceived;
        (currentChannel, inviteNotification) = (null, null);
        Rebuild();
    }

    /// <summary>Shows what the player has just posted, and whatever comes after it.</summary>
    public void ScrollToNewest() => list.ScrollToStart(0.3f);

    public void Rebuild()
    {
        var entries = (currentChannel?.messages ?? []).Select(message => CreateEntry(message, realtime: false));
        // `OfType` drops the nulls, which are a missing notice and the messages that `CreateEntry`
        // leaves out.
        list.SetElements(entries.Prepend<ScrollableListElement?>(inviteNotification).OfType<ScrollableListElement>());
    }

    /// <summary>The notice stays below the newest message while anybody waits.</summary>
    public void SetPendingInvites(int count)
    {
        // A missing notice counts as 0, so 0 after 0 does nothing.
        if (count == (inviteNotification?.Count ?? 0)) return;

        if (inviteNotification is not null) list.Elements.Remove(inviteNotification);
        inviteNotification = count > 0 ? new(count, controller.ShowInviteRequests) : null;
        if (inviteNotification is not null) list.Elements.Insert(0, inviteNotification);
        list.UpdateLayout();
    }

    void CountUnreadMessages(List<ISocialMessage> messages)
    {
        var seen = lastMessageId;
        // The index of the seen message equals the number of newer ones: with the ids c, b, a and
        // b seen it is 1, and only c is looked at. If the id isn't found, or none was stored, it
        // is -1 and `Take` yields nothing.
        var unread = seen == CHAT_WAS_EMPTY ? messages.Count : messages.FindIndex(message => message.id == seen);
        foreach (var message in messages.Take(unread))
        {
            // A message without an entry in the list, such as a completed request, isn't counted.
            if (Find(message.id) is not null) controller.chatMessagesCounter.AddMessage();
        }
    }

    void OnMessageReceived(ISocialMessage message)
    {
        var request = message.content.kind is MessageKind.EnergyRequested ? EnergyRequestData.Parse(message.content.message) : null;
        if (request is { completed: true } && message.userId == controller.socialUser?.userId) EventEnergyEventHappens.SendRequestCompleted(request);

        // An id that is already listed means a changed message. It loses its entry when it is
        // deleted or its request completed; otherwise only an energy request is redrawn.
        if (Find(message.id) is not { } known) Add(message);
        else if (message.content.kind is MessageKind.Deleted || request is { completed: true }) list.Elements.Remove(known);
        else (known as ScrollableEnergyRequest)?.UpdateValues();
        list.UpdateLayout();
        // Comes after the list is up to date. The channel can't be null here, because the handler
        // is attached only to the current one.
        if (request is not null) controller.PayEarlierHelps(currentChannel!);
    }

    void Add(ISocialMessage message)
    {
        // Raised before the message is filtered, so listeners hear of it even when the chat
        // doesn't show it.
        if (message.userId == controller.socialUser?.userId) OwnMessageArrived.Raise(message.content.message);
        if (message.endsEnergyRequests)
        {
            // Must run before the new entry goes in, or a member's new request would be removed
            // together with the old ones.
            list.Elements.RemoveAll(element => element is ScrollableEnergyRequest old && old.message.userId == message.userId);
        }

        if (CreateEntry(message, realtime: true) is not { } entry) return;
        // Index 1 keeps the notice in front.
        list.Elements.Insert(inviteNotification is null ? 0 : 1, entry);
        lastMessageId = message.id;
        controller.chatMessagesCounter.AddMessage();
    }

    /// <summary>
    /// The invite notice isn't an `IChatEntry` and so never matches.
    /// </summary>
    ScrollableListElement? Find(string messageId) => list.Elements.Find(element => element is IChatEntry entry && entry.message.id == messageId);

    /// <summary>None for a message that the chat doesn't show.</summary>
    ScrollableListElement? CreateEntry(ISocialMessage message, bool realtime)
    {
        if (message.messageCode is not (MessageCode.Message or MessageCode.Update)) return null;

        var author = new ChatAuthor(
            message.userName,
            IsPlayer: message.userId == controller.socialUser?.userId,
            IsComputer: controller.team?.users.Exists(user => user.userId == message.userId && user.isComputer) is true);
        switch (message.content.kind)
        {
            case MessageKind.Default:
                // The setting hides written messages only; system notices and energy requests
                // still appear.
                return ProfileStorage.showChatMessagesSettings ? new ScrollableChatMessage(message, author, timestampHidden: realtime) : null;
            case MessageKind.Join or MessageKind.Leave or MessageKind.Kick:
                return new ScrollableSystemMessage(message);
            case MessageKind.EnergyRequested:
                var request = EnergyRequestData.Parse(message.content.message);
                if (request is null) Log.Warning($"The energy request {message.id} can't be read and is left out.");
                return request is { completed: false } ? new ScrollableEnergyRequest(message, author, request, controller) : null;
            default:
                if (!Enum.IsDefined(message.content.kind)) Log.Warning($"Not implemented message kind {message.content.kind}");
                return null;
        }
    }
}
