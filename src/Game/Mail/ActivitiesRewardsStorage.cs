using Kestova.Game.Economy;

namespace Kestova.Game.Mail;

/// <summary>
/// The outbox for rewards that are mailed to the player. A mail is stored until the server has accepted it. It may be sent more than
/// once; the server knows it again by its kind and id.
/// </summary>
/// <param name="delivered">Called when the server has accepted a mail.</param>
public sealed class ActivitiesRewardsStorage(Action delivered) : Component
{
    const string QueueKey = "ActivitiesRewardsStorage.QUEUE";
    const float PollSeconds = 1, RetrySeconds = 10;

    IMailServer? server;

    static List<ActivityReward> Queue => StoredList.Read<ActivityReward>(QueueKey);

    /// <summary>Sends what is waiting, also from earlier runs.</summary>
    public void Init(IMailServer mailServer)
    {
        server = mailServer;
        foreach (var mail in Queue) Run(Send(mailServer, mail));
    }

    /// <param name="kind">The text key of what sends the rewards.</param>
    /// <param name="id">Tells this mail from all others of its kind.</param>
    public void AddRewardsAndSend(string kind, string id, IEnumerable<ItemPack> rewards)
    {
        var mail = new ActivityReward(kind, id, [.. rewards]);
        if (mail.rewards.Length == 0 || Queue.Exists(mail.IsSame)) return;
        StoredList.Write(QueueKey, [.. Queue, mail]);
        if (server is not null) Run(Send(server, mail));
    }

    IEnumerator<Wait> Send(IMailServer to, ActivityReward mail)
    {
        // The caller may be in the middle of a transaction, which should be stored before the server hears of it.
        yield return Wait.NextFrame;
        while (!to.isReachable) yield return Wait.RealSeconds(PollSeconds);
        while (true)
        {
            bool? isAccepted = null;
            to.SignIn(client =>
            {
                if (client is null) isAccepted = false;
                else client.SendMailWithRewards(mail.kind, mail.id, mail.rewards, result => isAccepted = result.succeed);
            });
            yield return Wait.Until(() => isAccepted is not null);
            if (isAccepted is true) break;
            yield return Wait.RealSeconds(RetrySeconds);
        }

        StoredList.Write(QueueKey, Queue.FindAll(other => !mail.IsSame(other)));
        delivered();
    }

    sealed record ActivityReward(string kind, string id, ItemPack[] rewards)
    {
        public bool IsSame(ActivityReward other) => kind == other.kind && id == other.id;
    }
}
