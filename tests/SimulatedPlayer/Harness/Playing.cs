using System.Numerics;
using System.Runtime.CompilerServices;
using Kestova.Game.App;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.SimulatedPlayer;

/// <summary>What a player does in any feature. Where the game doesn't let them, a <see cref="StuckException"/> says why.</summary>
public static class Playing
{
    /// <summary>The clock counts no frame as longer than this.</summary>
    static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(1 / 3d);

    /// <summary>Lets frames pass until something holds.</summary>
    /// <returns>How many seconds it took.</returns>
    public static double WaitUntil(
        this HeadlessHost host, Func<bool> isDone, double patience = 10, [CallerArgumentExpression(nameof(isDone))] string what = "")
    {
        var start = host.Stage.Clock.RealTime;
        for (; !isDone(); host.Frames())
        {
            if (host.Stage.Clock.RealTime > start + patience) throw new StuckException($"Waited {patience} seconds in vain for {what}");
        }

        return host.Stage.Clock.RealTime - start;
    }

    /// <summary>Waits until the loading screen has given way to the main scene.</summary>
    /// <returns>How many seconds it took.</returns>
    public static double WaitForGame(this HeadlessHost host, double patience = 60) =>
        host.WaitUntil(static () => ApplicationLoader.initialized && LoadingScreenPlayerID.instance is null, patience, "the game to start");

    /// <summary>Lets time pass with the game open, in frames of a third of a second: for minutes.</summary>
    public static void FastForward(this HeadlessHost host, TimeSpan time)
    {
        for (; time > TimeSpan.Zero; time -= longestFrame) host.Frame(time < longestFrame ? time : longestFrame);
    }

    /// <summary>Pauses the game, jumps all clocks and resumes, as for a player who comes back: for hours and days, in one frame.</summary>
    public static void StayAway(this HeadlessHost host, TimeSpan time)
    {
        host.Stage.Application.Device.Minimise();
        host.Time.Advance(time);
        host.Stage.Application.Pause(false);
        host.Frame(longestFrame);
    }

    /// <summary>Strikes the back key until no popup is open, also those that were waiting for their turn.</summary>
    public static void ClosePopups(this HeadlessHost host)
    {
        const int MaxTries = 90;
        for (var tries = 0; OpenedPopupTracker.anyPopupsOpened; tries++)
        {
            if (tries == MaxTries) throw new StuckException($"The back key doesn't close the popup {OpenedPopupTracker.lastOpenedPopup?.Path}");
            host.PressKey(Key.Escape);

            // A few popups ignore the back key and have only their cross.
            if (tries % 10 == 9) OpenedPopupTracker.lastOpenedPopup?.ReadyButtons(ButtonRole.Dismiss).LastOrDefault()?.Click();
            host.Frame(longestFrame);
        }
    }

    /// <summary>Closes what is open and presses Play, unless the game is on its way to the board already.</summary>
    public static void GoToBoard(this HeadlessHost host) => host.GoTo(GameScreen.gameplay, root =>
    {
        if (!GameScreensTranslator.IsMainTab) host.PressKey(Key.Escape);
        host.WaitUntil(() => host.Stage.Root.GetBelow<MainScene>()!.parts.Menu.Tabs.Position == TabIds.Home);
        return root.Find("Play")!;
    });

    public static void GoToVillage(this HeadlessHost host) =>
        host.GoTo(GameScreen.mainMenu, static root => root.GetBelow<UIGameplayBackButton>()!.Node);

    /// <summary>Taps the last running label that shows this text.</summary>
    public static void Tap(this HeadlessHost host, string text)
    {
        var labels = host.Stage.Root.AllBelow<Label>().Where(static label => label.IsRunning).ToArray();
        host.Tap(labels.LastOrDefault(label => label.Text == text)?.Node
            ?? throw new StuckException($"No label says '{text}'. There are: {string.Join(" | ", labels.Select(static label => label.Text).Distinct())}"));
    }

    /// <summary>Clicks on in one place, whatever comes up there, and waits that many seconds after each click.</summary>
    public static void ClickOn(this HeadlessHost host, Vector2 point, int clicks, double pause)
    {
        for (; clicks > 0; clicks--)
        {
            host.Press(point);
            host.Frames(3);
            host.Release();
            host.Wait(pause);
        }
    }

    /// <summary>Does once what the hand of a tutorial shows. Returns false if there is no hand.</summary>
    public static bool FollowHand(this HeadlessHost host)
    {
        if (FTUEManager.instance?.Hand is not { Start: { } start } hand) return false;
        if (hand.End is { } end) host.Drag(start, end);
        else host.Tap(start);
        return true;
    }

    /// <summary>Whether a popup is open in which no tutorial shows the way or locks anything.</summary>
    public static bool IsLeftAloneInPopup(this HeadlessHost host) => OpenedPopupTracker.anyPopupsOpened
        && FTUEManager.instance?.Hand.Start is null
        && host.Stage.Root.GetBelow<MainScene>()!.parts.Locks.currentLockUIState is LockUIFlags.None;

    /// <summary>Presses the button that leads on in the open popup, and otherwise leaves it.</summary>
    public static void Continue(this HeadlessHost host)
    {
        var popup = host.Stage.Root.AllBelow<UIPopup>().LastOrDefault(static popup => popup.Node.ReadyButtons(ButtonRole.Continue).Any());
        if (popup is not (null or GoalsPopup { CanFinishLevel: false })) popup.Node.ReadyButtons(ButtonRole.Continue).Last().Click();
        else if (FTUEManager.hasActiveFtue) OpenedPopupTracker.lastOpenedPopup?.Get<UIPopup>()?.TryHide();
        else host.PressKey(Key.Escape);
    }

    /// <summary>Follows the hand until no tutorial is active, or for so many moves, and waits for the next step.</summary>
    /// <returns>The number of moves.</returns>
    public static int FollowTutorial(this HeadlessHost host, int most = int.MaxValue)
    {
        const int Endless = 30;
        for (int moves = 0, turns = 0; turns < Endless; turns++)
        {
            for (var frame = 0; frame < 6; frame++) host.Frame(TimeSpan.FromSeconds(0.2));
            host.WaitUntil(() => FTUEManager.instance is not { HasActiveFtue: true, Hand.Start: null } || host.IsLeftAloneInPopup());
            if (moves == most || !FTUEManager.instance!.HasActiveFtue) return moves;
            if (host.FollowHand()) moves++;
            else host.Continue();
        }

        throw new StuckException($"The hand never leaves {FTUEManager.instance!.Hand.Start?.Path}");
    }

    static void GoTo(this HeadlessHost host, GameScreen screen, Func<Node, Node> button)
    {
        Settle();
        if (GameScreensTranslator.CurrentGameScreen == screen) return;
        host.ClosePopups();
        host.Tap(button(host.Stage.Root));
        host.WaitUntil(() => GameScreensTranslator.CurrentGameScreen == screen, what: $"the screen {screen}");
        Settle();

        // A screen ignores touches until it has slid into place.
        void Settle()
        {
            host.Frames(2);
            host.WaitUntil(static () => GameScreensTranslator.CurrentGameScreen != GameScreen.openingGameplayInProgress);
            for (var frame = 0; frame < 10; frame++) host.Frame(TimeSpan.FromSeconds(0.15));
        }
    }
}
