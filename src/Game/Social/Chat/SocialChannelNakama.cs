using Nakama;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialMessage;

namespace Kestova.Game.Social;

/// <summary>A team's chat, on a socket of its own.</summary>
public sealed class SocialChannelNakama : ISocialChannel
{
    const int HistoryLength = 100;

    readonly SocialClientNakama client;
    readonly string teamId;
    readonly Predicate<ISocialMessage> validate;
    readonly SocialSocket socialSocketHandler;

    /// <summary>The content of each message met so far, also of those that the list leaves out.</summary>
    readonly Dictionary<string, string> seen = [];

    /// <summary>While the history is fetched, live messages wait for it, so that the order holds and none is lost.</summary>
    readonly Queue<IApiChannelMessage> held = [];

    int holds;
    bool hasHistory;

    /// <param name="validate">Decides which energy requests of the history still count.</param>
    internal SocialChannelNakama(SocialClientNakama client, string teamId, Predicate<ISocialMessage> validate)
    {
        (this.client, this.teamId, this.validate) = (client, teamId, validate);
        socialSocketHandler = new("channel", client.Server, appearsOnline: false, Join);
        socialSocketHandler.OnReceivedChannelMessage += OnReceivedChannelMessage;
    }

    public event Action<ISocialMessage>? onMessageReceived;

    public string id { get; private set; } = "";

    public List<ISocialMessage> messages { get; private set; } = [];

    public bool connected => socialSocketHandler.isConnected;

    public Message? FindContent(string messageId) =>
        seen.TryGetValue(messageId, out var content) ? SocialMessageNakama.ReadContent(content) : null;

    public void Reconnect(Action<Result>? complete) => client.MakeRequest(complete, Connect);

    public void LoadMessages(Action<Result, List<ISocialMessage>?>? complete) => client.MakeRequest(complete, async () =>
    {
        await HoldLiveMessages(async () =>
        {
            var history = await FetchHistory();
            foreach (var record in history) seen[record.MessageId] = record.Content;
            (messages, hasHistory) = (Filter(history), true);
        });
        return (Result.Success, messages);
    });

    internal Task<Result> Connect() => socialSocketHandler.Connect();

    internal void Close() => socialSocketHandler.Close();

    internal async Task<(Result, ISocialMessage?)> SendMessage(ISocialUser user, Message content)
    {
        if (!connected) return (new(ResultCode.FailureServer), null);

        var message = JsonUtil.Serialize(content with { userName = content.userName ?? "" }, JsonUtil.SerializerMode.Default);
        var payload = new { channel_id = id, user_id = user.userId, name = user.userName, message };
        var earlier = seen.Keys.ToHashSet();
        try
        {
            var response = await client.Call("chat_send_message", payload, isRepeatable: false);
            if (response.hasError) return (response.Result, null);
            var sent = SocialClientNakama.Read<SocialMessageNakama.MessageApiResponse>(response.message);
            return (Result.Success, new SocialMessageNakama(sent, content));
        }
        catch (OperationCanceledException) when (messages.Find(IsSent) is { } arrived)
        {
            // Only the answer got lost, or is late.
            return (Result.Success, arrived);
        }
        catch (OperationCanceledException)
        {
            // It may have arrived, which the history tells before the player can send it again.
            socialSocketHandler.Reconnect();
            throw;
        }

        bool IsSent(ISocialMessage posted) =>
            posted.userId == user.userId && posted.content.message == content.message && !earlier.Contains(posted.id);
    }

    /// <summary>After a lost connection it also catches up on what was posted in the meantime.</summary>
    Task Join(ISocket socket) => HoldLiveMessages(async () =>
    {
        id = (await socket.JoinChatAsync(teamId, ChannelType.Group, persistence: true)).Id;
        if (!hasHistory) return;
        foreach (var record in Enumerable.Reverse(await FetchHistory())) Apply(record, isFromHistory: true);
    });

    /// <summary>The newest first.</summary>
    async Task<List<IApiChannelMessage>> FetchHistory() =>
        [.. (await client.Client.ListChannelMessagesAsync(client.Server.Required, id, HistoryLength, forward: false)).Messages];

    async Task HoldLiveMessages(Func<Task> work)
    {
        holds++;
        try
        {
            await work();
        }
        finally
        {
            holds--;
            while (holds == 0 && held.TryDequeue(out var record)) Apply(record);
        }
    }

    List<ISocialMessage> Filter(List<IApiChannelMessage> history)
    {
        List<ISocialMessage> kept = [];
        HashSet<string> askers = [];
        foreach (ISocialMessage message in history.Select(static record => new SocialMessageNakama(record)))
        {
            if (message.hasLeft) askers.Add(message.userId);
            if (message.content.kind is MessageKind.Deleted) continue;
            if (message.content.kind is MessageKind.EnergyRequested)
            {
                // A newer request replaces an older one even when it is complete: the server takes no more help for the older.
                var isNewest = askers.Add(message.userId);
                if (!validate(message) || !IsOpen(message) || !isNewest) continue;
            }

            kept.Add(message);
        }

        return kept;
    }

    bool IsOpen(ISocialMessage message)
    {
        if (EnergyRequestData.Parse(message.content.message) is not { completed: true } request) return true;
        if (message.userId == client.user?.userId) EventEnergyEventHappens.SendRequestCompleted(request);
        return false;
    }

    void OnReceivedChannelMessage(IApiChannelMessage record)
    {
        if (holds > 0) held.Enqueue(record);
        else Apply(record);
    }

    /// <param name="isFromHistory">There, a message that was changed later is new to whoever hasn't seen it.</param>
    void Apply(IApiChannelMessage record, bool isFromHistory = false)
    {
        var isKnown = seen.TryGetValue(record.MessageId, out var content);
        var isUpdate = (MessageCode)record.Code is MessageCode.Update && (isKnown || !isFromHistory);
        if (isKnown && (!isUpdate || content == record.Content)) return;

        seen[record.MessageId] = record.Content;
        if (!isUpdate) Add(new SocialMessageNakama(record));
        else if (messages.Find(message => message.id == record.MessageId) is SocialMessageNakama changed)
        {
            changed.Update(record);
            onMessageReceived.Raise(changed);
        }
    }

    void Add(ISocialMessage message)
    {
        if (message.endsEnergyRequests)
        {
            messages.RemoveAll(old => old.userId == message.userId && old.content.kind is MessageKind.EnergyRequested);
        }

        messages.Insert(0, message);
        onMessageReceived.Raise(message);
    }
}
