using System.Diagnostics;
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Teams;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;
using SkiaSharp;

namespace Kestova.Benchmarks;

/// <summary>A chat of a hundred messages while it scrolls, against the board with every item on the move, in one window.</summary>
static class ChatScroll
{
    public const string Option = "--chat-scroll";

    const int Messages = 100, Rounds = 7;

    /// <summary>In canvas units a frame: a brisk flick, which brings a new message into sight about every fifth frame.</summary>
    const float Speed = 40;

    static readonly string[] sentences = ["Good morning!", "Has anybody found out what comes after the jam? 🍓", "Thanks for the energy.", "ありがとう、また明日！"];

    public static IEnumerable<Comparison> Measure()
    {
        using var host = new WindowHost("Chat", new(720, 1280));
        var stage = host.Stage;
        Action<Action<SKCanvas>> show = host.Screen.Show;
        new GameSetup().Launch(stage);
        Until(static () => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);
        Settle();
        stage.Root.GetBelow<GameBoard>()!.ClearSuggestedMerge();
        var motions = stage.Root.GetBelow<GameState>()!.fieldItems.Select(static item => item.Node.MoveBy(new(0, 12), 0.6f).Loop(backAndForth: true)).ToList();
        var board = Fastest(() => stage.Frame(show));
        motions.ForEach(static motion => motion.Stop());

        var scene = stage.Root.GetBelow<MainScene>()!.parts;
        scene.Navigation.OpenTab(SocialController.TabId);
        Until(() => scene.Menu.Tabs.Place == SocialController.TabId);
        var rows = FillChat(scene.Get<SocialController>()).ScrollRect.Content;
        Settle();

        var (scrolled, range) = (0f, rows.Height - rows.Parent!.Height);
        var chat = Fastest(() =>
        {
            scrolled = (scrolled + Speed) % (2 * range);
            rows.Y = -Math.Min(scrolled, 2 * range - scrolled);
            stage.Frame(show);
        });
        return [new($"A frame of a scrolling chat of {Messages} messages", chat, board, "ms", 1.5)];

        ScrollableDynamicList FillChat(SocialController teams)
        {
            stage.Root.GetBelow<TeamsTabStateLocked>()!.joinReady.Get<Button>()!.OnClick!();
            teams.CreateTeam(new("Scrollers", TeamLogos.Names[0], "", IsOpen: true, 0), static (_, _) => { });
            Until(() => teams.team?.channel is { connected: true });
            Settle();
            for (var i = 0; i < Messages; i++)
            {
                var isSent = false;
                teams.SendMessageInChat($"{i} {string.Join(" ", sentences.Skip(i % 4).Take(1 + i % 3))}", result => isSent = result.succeed);
                Until(() => isSent);
            }

            var list = stage.Root.GetBelow<TeamsTabStateMyTeam>()!.Node.GetBelow<ScrollableDynamicList>()!;
            Until(() => list.Elements.Count >= Messages);
            return list;
        }

        void Until(Func<bool> isDone)
        {
            for (var waiting = Stopwatch.StartNew(); !isDone(); stage.Frame(show))
            {
                if (waiting.Elapsed.TotalSeconds > 60) throw new TimeoutException("The game doesn't get to the chat.");
            }
        }

        void Settle()
        {
            var end = stage.Clock.RealTime + 2;
            Until(() => stage.Clock.RealTime > end);
        }
    }

    static double Fastest(Action frame) => Enumerable.Range(0, Rounds).Min(_ => FrameCost.Time(_ => frame()));
}
