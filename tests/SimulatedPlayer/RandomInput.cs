using System.Numerics;
using Kestova.Game.App;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.SimulatedPlayer;

/// <summary>Taps, drags and strikes the back key without any plan, as a child with the mouse does, to find what crashes or locks the game.</summary>
public sealed class RandomInput(HeadlessHost host, ulong seed)
{
    /// <summary>Longer than any chain of popups, tutorial or test ad takes, in steps of a third of a second.</summary>
    const int MaxEscapeSteps = 600;

    static readonly TimeSpan step = TimeSpan.FromSeconds(1 / 3d);

    readonly RandomSource chance = new(seed);
    readonly Queue<string> lastActions = [];

    /// <summary>The names of the popups that have opened, to tell how far the input got.</summary>
    public SortedSet<string> Seen { get; } = [];

    /// <summary>What was done last, for the message of a failed run.</summary>
    public string History => string.Join(Environment.NewLine, lastActions);

    Vector2 AnyPoint => new Vector2(chance.Value, chance.Value) * host.Stage.Screen.Size;

    /// <summary>Lets a few actions pass, and now and then makes sure that a player who tries can still get everywhere.</summary>
    public void Play(int actions)
    {
        for (var action = 1; action <= actions; action++)
        {
            Act();
            host.Frame(chance.Value < 0.3f ? TimeSpan.FromSeconds(0.03) : step);
            if (OpenedPopupTracker.lastOpenedPopup is { } popup) Seen.Add(popup.Get<UIPopup>()?.GetType().Name ?? popup.Name);
            if (action % 200 == 0) ProveFree();
        }
    }

    void Act()
    {
        switch (chance.Value)
        {
            case < 0.55f when AnyButton() is { } button:
                Note($"tap {button.Path}");
                host.Tap(button);
                break;
            case < 0.7f:
                var point = AnyPoint;
                Note($"tap {point}");
                Drag(point, point);
                break;
            case < 0.9f:
                var (from, to) = (AnyPoint, AnyPoint);
                Note($"drag {from} to {to}");
                Drag(from, to);
                break;
            case < 0.995f:
                Note("back");
                host.PressKey(Key.Escape);
                break;

            // An event that ends in the middle of its tutorial makes that give up, with an error.
            case var _ when !FTUEManager.hasActiveFtue:
                var hours = chance.Range(1, 30);
                Note($"away for {hours} h");
                host.StayAway(TimeSpan.FromHours(hours));
                break;
        }
    }

    /// <summary>Prefers the popup in front, since everything else is covered by it.</summary>
    Node? AnyButton()
    {
        var view = OpenedPopupTracker.lastOpenedPopup is { Exists: true } popup && chance.Value < 0.8f ? popup : host.Stage.Root;
        var buttons = view.AllBelow<Button>().Where(button => button.IsReady && IsOnScreen(button.Node)).ToArray();
        return buttons.Length == 0 ? null : buttons[chance.Range(0, buttons.Length)].Node;
    }

    bool IsOnScreen(Node node) =>
        host.PointOf(node) is { X: >= 0, Y: >= 0 } point
        && point.X <= host.Stage.Screen.Size.X
        && point.Y <= host.Stage.Screen.Size.Y;

    void Drag(Vector2 from, Vector2 to)
    {
        host.Press(from);
        for (var part = 1; part <= 3; part++)
        {
            host.Frames();
            host.Move(Vector2.Lerp(from, to, part / 3f));
        }

        host.Release();
        host.Frames();
    }

    /// <summary>Finds the way to the village's own tab and from there to the board, with what the screen offers.</summary>
    void ProveFree()
    {
        Note("looks for the way out");
        Escape(static () => GameScreensTranslator.IsAtHome);
        Escape(() => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && !Scene!.Board.IsInputLocked);
        if (chance.Value < 0.7f) Escape(static () => GameScreensTranslator.IsInVillage);
    }

    MainSceneParts? Scene => ApplicationLoader.initialized ? host.Stage.Root.GetBelow<MainScene>()?.parts : null;

    void Escape(Func<bool> hasArrived)
    {
        bool IsLocked() =>
            Scene is null
            || FTUEManager.hasActiveFtue
            || OpenedPopupTracker.anyPopupsOpened
            || InterruptiveOverlay.isActive;

        for (var steps = 0; IsLocked() || !hasArrived(); steps++)
        {
            if (steps == MaxEscapeSteps)
            {
                throw new StuckException(
                    $"The game is locked on {GameScreensTranslator.CurrentGameScreen}. Tutorial: {FTUEManager.instance?.activeFtue}; "
                    + $"popup: {OpenedPopupTracker.anyPopupsOpened} {OpenedPopupTracker.lastOpenedPopup?.Path}; "
                    + $"locks: {Scene?.Locks.currentLockUIState}\n{History}");
            }

            TryWayOut(steps);
            host.Frame(step);
        }
    }

    void TryWayOut(int attempt)
    {
        if (FTUEManager.hasActiveFtue && attempt % 4 < 3) host.FollowHand();
        else if (OpenedPopupTracker.anyPopupsOpened || InterruptiveOverlay.isActive || Scene is null) LeavePopup(attempt);
        else if (attempt % 4 > 0) return;
        else if (GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay) host.Tap(Scene.Gameplay.backButton.Node);
        else host.Tap(GameScreensTranslator.IsMainTab ? Scene.Menu.Home.PlayButton : Scene.Tabs.GetFtuePointer(TabIds.Home));
    }

    /// <summary>Not every window takes the back key, but each has a button that costs nothing.</summary>
    void LeavePopup(int attempt)
    {
        var root = host.Stage.Root;
        Button[] exits = [.. root.ReadyButtons(ButtonRole.Dismiss).Concat(root.ReadyButtons(ButtonRole.Continue)).Where(button => IsOnScreen(button.Node))];
        if (attempt % 3 == 2 && exits.Length > 0) host.Tap(exits[chance.Range(0, exits.Length)].Node);
        else host.PressKey(Key.Escape);
    }

    void Note(string action)
    {
        lastActions.Enqueue(action);
        if (lastActions.Count > 12) lastActions.Dequeue();
    }
}
