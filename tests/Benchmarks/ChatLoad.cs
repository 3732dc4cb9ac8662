/*
 * Lets fifty clients enter one team on a local server, has them talk at once and counts those that
 * heard everything in the same order. Measure owns the game, the backend and the folder, and Talk
 * runs the load. All waiting goes through WaitUntil, which keeps the host's frames going, and Get
 * uses it to turn a callback into a return value.
 */
using System.Diagnostics;
using System.Net;
using Kestova.Engine;
using Kestova.Game.Social;
using Kestova.LocalServer;
using Kestova.Server;
using Kestova.Services;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Benchmarks;

/// <summary>Fifty of the game's clients in one team, all talking at once over HTTP and WebSocket to a server that writes to the disk.</summary>
sealed class ChatLoad(HeadlessHost host, IServerLink link)
{
    public const string Option = "--chat";

    const int Members = 50, Rounds = 4;
    const double PatienceSeconds = 120;

    public static IEnumerable<Comparison> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("cobble-ford-chat-");
        try
        {
            using var game = new SimulatedPlayer.HeadlessGame();
            using var backend = new Backend(folder.FullName, () => game.Host.Time.GetUtcNow().UtcDateTime);
            // Port 0 lets the system pick a free port, so the link has to take its address from
            // the started server.
            var server = Task.Run(() => WebServer.Start(backend, new(IPAddress.Loopback, 0))).Result;
            var comparisons = new ChatLoad(game.Host, new NetworkServerLink(server.Address, backend.Keys.ServerKey)).Talk();
            Task.Run(() => server.DisposeAsync().AsTask()).Wait();
            return comparisons;
        }
        finally
        {
            // The backend is already disposed here, because the using declarations inside the try
            // end before the finally.
            folder.Delete(recursive: true);
        }
    }

    Comparison[] Talk()
    {
        // ToList lets the members enter in turn, so member 0 has created the team before member 1
        // looks for it.
        var members = Enumerable.Range(0, Members).Select(Enter).ToList();
        var watch = Stopwatch.StartNew();
        foreach (var member in members) Say(member, 0);
        // Each client hears its own messages too, so it waits for 50 * 4 = 200. Running out of
        // patience raises no error here; the count below then comes out lower.
        WaitUntil(() => members.TrueForAll(static member => member.Heard.Count >= Members * Rounds));
        Console.WriteLine($"{Members * Rounds} messages reached {Members} clients in {watch.Elapsed.TotalSeconds:0.0} s.");

        var order = members[0].Heard;
        // The first client's list is the reference, and must hold rounds 0 to 3 of each speaker in
        // order. The colon keeps "Member 1" from matching "Member 10:0".
        var isWhole = members.TrueForAll(speaker => order.Where(text => text.StartsWith(speaker.Name + ":", StringComparison.Ordinal))
            .SequenceEqual(Enumerable.Range(0, Rounds).Select(round => $"{speaker.Name}:{round}")));
        var served = isWhole ? members.Count(member => member.Heard.SequenceEqual(order)) : 0;
        return [new("Clients, against those with every message in order", Members, served, "", Limit: 1)];
    }

    Member Enter(int number)
    {
        var (name, client) = ($"Member {number}", new SocialClientNakama(link, storesTokens: false));
        // Auth reports only a result, so the client is passed along as the value that Get
        // requires.
        Get<object>(done => client.Auth(name, result => done(result, client)));
        Get<ISocialUser>(client.GetAccount);
        var team = number == 0
            ? Get<ISocialTeam>(done => client.CreateTeam("Crowd", Members, "", 0, "", open: true, "en", done))
            : Get<ISocialTeam>(done => client.GetTeamByUniqueName("Crowd", (_, found) => client.JoinTeam(found!, done)));
        var member = new Member(name, client, Get<ISocialChannel>(done => client.JoinTeamChat(team, done)), []);
        member.Chat.onMessageReceived += message =>
        {
            if (message.content is { kind: ISocialMessage.MessageKind.Default, message.Length: > 0 }) member.Heard.Add(message.content.message);
        };
        return member;
    }

    static void Say(Member member, int round)
    {
        if (round == Rounds) return;
        // The next round is sent only from the callback of the last, so one speaker's messages
        // can't overtake each other. A failed send isn't reported here, but its text is missing
        // from the lists.
        member.Client.SendMessage(new(null, $"{member.Name}:{round}", default), member.Chat, (_, _) => Say(member, round + 1));
    }

    T Get<T>(Action<Action<Result, T?>> operation)
    {
        (Result Result, T? Value)? answer = null;
        operation((result, value) => answer = (result, value));
        WaitUntil(() => answer is not null);
        // An answer that never came is still null here, and throws just as a failed one does.
        return answer is { Result.succeed: true, Value: { } found }
            ? found
            : throw new InvalidOperationException($"A request ended with {answer?.Result}.");
    }

    /// <summary>The game's clock crawls, so that no request times out on a busy machine.</summary>
    void WaitUntil(Func<bool> isDone)
    {
        // Each pass sleeps for about 1 ms and adds 0.1 ms of game time, so 120 seconds of patience
        // move the game's clock by 12 seconds at most.
        for (var watch = Stopwatch.StartNew(); !isDone() && watch.Elapsed.TotalSeconds < PatienceSeconds; Thread.Sleep(1))
        {
            host.Frame(TimeSpan.FromMilliseconds(0.1));
        }
    }

    sealed record Member(string Name, SocialClientNakama Client, ISocialChannel Chat, List<string> Heard);
}
