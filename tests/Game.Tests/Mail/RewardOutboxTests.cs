/*
 * Runs a reward outbox against a mail server that the test class itself plays, with fields that
 * set what the outbox meets and count what it does. The test goes from no network, to a network
 * without a client, to a working client. The second outbox delivers what was given to the first.
 */
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Social;

namespace Kestova.Game.Tests.Mail;

public sealed class RewardOutboxTests : ServerFixture, IMailServer
{
    ISocialClient? client;
    int signIns, deliveries;

    public bool isReachable { get; private set; }

    [Fact]
    public void A_mail_waits_for_the_network_and_a_sign_in_and_arrives_once()
    {
        var player = SignIn("Ann").Client;
        var first = StartOutbox();
        Assert.Equal(0, signIns);
        first.AddRewardsAndSend("ui_workshop_name", "empty", []);
        first.AddRewardsAndSend("ui_workshop_name", "ws1", [new(ItemPack.GEMS, 5)]);
        Host.FastForward(TimeSpan.FromSeconds(15));
        first.Node.Destroy();
        Assert.Equal(0, signIns);

        isReachable = true;
        var second = StartOutbox();
        Host.FastForward(TimeSpan.FromSeconds(15));
        // A null client counts as a failed sign-in, so the outbox asks again: two attempts within
        // these 15 seconds.
        Assert.Equal((2, 0), (signIns, deliveries));

        client = player;
        Host.FastForward(TimeSpan.FromSeconds(10));
        Until(() => deliveries == 1);
        // Repeating "ws1" completes as a delivery, yet the mailbox still holds a single letter.
        second.AddRewardsAndSend("ui_workshop_name", "ws1", [new(ItemPack.GEMS, 5)]);
        Until(() => deliveries == 2);
        var letter = Assert.Single(Get<List<ISocialLetter>>(done => player.mailbox!.Load(10, done)));
        Assert.Equal((LetterKind.Rewards, 5), (letter.kind, Assert.Single(letter.itemsAttached).x));

        signIns = 0;
        StartOutbox();
        Host.Frames(5);
        // With nothing left to send, a new outbox doesn't sign in, although the network is
        // reachable.
        Assert.Equal(0, signIns);
    }

    void IMailServer.SignIn(Action<ISocialClient?> complete)
    {
        signIns++;
        complete(client);
    }

    ActivitiesRewardsStorage StartOutbox()
    {
        var outbox = new ActivitiesRewardsStorage(() => deliveries++);
        Stage.Root.Add(new Node("Outbox") { outbox });
        outbox.Init(this);
        return outbox;
    }
}
