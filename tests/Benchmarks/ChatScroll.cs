/*
 * Creates a team, fills its chat with a hundred messages and hands the chat's list to ScrollBench
 * for timing. FillChat waits after each step with bench.Until, since the channel must be connected
 * before the first message, and the list filled before the measurement.
 */
using Kestova.Engine;
using Kestova.Game.Screens;
using Kestova.Game.Teams;
using Kestova.Game.Ui;

namespace Kestova.Benchmarks;

/// <summary>A chat of a hundred messages while it scrolls, against the board with every item on the move, in one window.</summary>
static class ChatScroll
{
    public const string Option = "--chat-scroll";

    const int Messages = 100;

    static readonly string[] sentences = ["Good morning!", "Has anybody found out what comes after the jam? 🍓", "Thanks for the energy.", "ありがとう、また明日！"];

    public static IEnumerable<Comparison> Measure()
    {
        using var bench = new ScrollBench(new(), TabIds.Teams);
        var stage = bench.Stage;
        var list = FillChat(bench.Scene.Get<SocialController>());
        return [bench.Measure($"A frame of a scrolling chat of {Messages} messages", () => list)];

        ScrollableDynamicList FillChat(SocialController teams)
        {
            stage.Root.GetBelow<TeamsTabStateLocked>()!.joinReady.Get<Button>()!.OnClick!();
            teams.CreateTeam(new("Scrollers", TeamLogos.Names[0], "", IsOpen: true, 0), static (_, _) => { });
            bench.Until(() => teams.team?.channel is { connected: true });
            bench.Settle();
            for (var i = 0; i < Messages; i++)
            {
                var isSent = false;
                // Mixes one to three sentences, for rows of different heights: message 5 takes the
                // second and third, while message 7 asks for two from the last one on and gets
                // just that.
                teams.SendMessageInChat($"{i} {string.Join(" ", sentences.Skip(i % 4).Take(1 + i % 3))}", result => isSent = result.succeed);
                // Waiting for each success keeps the messages in order.
                bench.Until(() => isSent);
            }

            var chat = stage.Root.GetBelow<TeamsTabStateMyTeam>()!.Node.GetBelow<ScrollableDynamicList>()!;
            bench.Until(() => chat.Elements.Count >= Messages);
            return chat;
        }
    }
}
