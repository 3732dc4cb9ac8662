using Kestova.Game.App;
using Kestova.Game.Events;
using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.SimulatedPlayer;

/// <summary>
/// Finds its way through any window by the roles of the buttons that a finger can reach: it follows tutorials, takes what is free,
/// and leaves. It throws a <see cref="StuckException"/> where there is no way out.
/// </summary>
sealed class Navigator(HeadlessHost host, RandomSource chance, bool pays)
{
    /// <summary>Longer than any chain of windows takes, a tutorial and a wheel's spins included.</summary>
    const int MaxSteps = 3000;

    /// <summary>So many steps without a button to press show that a window has nothing more to give.</summary>
    const int Hesitation = 4;

    /// <summary>A button that is still there after so many presses leads nowhere.</summary>
    const int MaxPresses = 6;

    static readonly TimeSpan step = TimeSpan.FromSeconds(1 / 3d);

    readonly Dictionary<Button, int> presses = [];
    Node? front;
    int idleSteps;

    /// <summary>Raised with the name of each popup that comes to the front.</summary>
    public event Action<string>? Opened;

    /// <summary>Raised after each step, when anything may be under way.</summary>
    public event Action? Stepped;

    /// <summary>Makes the player press one of the next buttons that cost something.</summary>
    public bool IsTempted { get; set; }

    public MainSceneParts Scene => field ??= host.Stage.Root.GetBelow<MainScene>()!.parts;

    public static bool IsBusy => FTUEManager.hasActiveFtue || OpenedPopupTracker.anyPopupsOpened || InterruptiveOverlay.isActive
        || GameScreensTranslator.CurrentGameScreen is GameScreen.openingGameplayInProgress;

    public static bool IsAtBoard => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay;

    /// <summary>Deals with all that is open or about to open, until the game has been quiet for so many steps.</summary>
    public void Settle(int quietSteps = 3)
    {
        presses.Clear();
        for (int steps = 0, quiet = 0; quiet < quietSteps; steps++)
        {
            if (steps == MaxSteps) throw Stuck("There is no way out");
            if (IsBusy) Act();
            else front = null;
            host.Frame(step);
            Stepped?.Invoke();
            quiet = IsBusy ? 0 : quiet + 1;
        }
    }

    /// <summary>Taps something, after scrolling to it if need be, and deals with what follows.</summary>
    public void Use(Node node)
    {
        if (!ScrollTo(node)) return;
        host.Tap(node);
        Settle();
    }

    /// <summary>Takes what the open page of the main menu gives for free, and may buy something there.</summary>
    public void Browse(int tab, int most = 4)
    {
        var used = new HashSet<Button>();
        for (; most > 0 && IsOn(tab); most--)
        {
            var role = IsTempted && chance.Value < 0.3f ? ButtonRole.Buy : ButtonRole.Continue;
            Button[] buttons = [.. Scene.Menu.Node.ReadyButtons(role).Except(used)];
            if (buttons.Length == 0) continue;
            var button = buttons[chance.Range(0, buttons.Length)];
            used.Add(button);
            IsTempted &= role is not ButtonRole.Buy;
            Use(button.Node);
        }
    }

    public void GoToTab(int tab) => GoTo($"tab {tab}", () => IsOn(tab), () => Scene.Tabs.GetFtuePointer(tab));

    public void GoToMainField() => GoTo(
        "the board",
        static () => IsAtBoard && GameplayInterfaceManager.state is GameplayInterfaceState.Main,
        () => GameScreensTranslator.IsMainTab ? Scene.Menu.Home.PlayButton : Scene.Tabs.GetFtuePointer(TabIds.Home));

    /// <summary>Whether a finger on its middle touches it and nothing in front of it.</summary>
    public bool CanReach(Node node)
    {
        var touched = node is { Exists: true } ? host.Stage.Pointer.Find(host.PointOf(node)) : null;
        while (touched is not null && touched != node) touched = touched.Parent;
        return touched is not null;
    }

    public StuckException Stuck(string what) => new(
        $"{what}. Screen: {GameScreensTranslator.CurrentGameScreen}, {GameplayInterfaceManager.state}; "
        + $"tutorial: {FTUEManager.instance?.activeFtue}; hand: {FTUEManager.instance?.Hand.Start?.Path}; "
        + $"popup: {OpenedPopupTracker.anyPopupsOpened} {front?.Path}; locks: {Scene.Locks.currentLockUIState}");

    bool IsOn(int tab) => !IsAtBoard && Scene.Tabs.CheckCurrentTabID(tab);

    void GoTo(string target, Func<bool> hasArrived, Func<Node> wayInVillage)
    {
        const int MaxTries = 12;
        for (var tries = 0; IsBusy || !hasArrived(); tries++)
        {
            if (tries == MaxTries) throw Stuck($"No way leads to {target}");
            if (!IsBusy) host.Tap(IsAtBoard ? Scene.Gameplay.backButton.Node : wayInVillage());
            Settle();
        }
    }

    bool ScrollTo(Node node)
    {
        if (!node.Exists) return false;
        if (!CanReach(node) && node.GetAbove<ScrollView>() is { IsVertical: true, Content: { Parent: { } window } content })
        {
            content.Y -= window.FromWorld(node.WorldPosition).Y - window.FromWorld(window.WorldCenter).Y;
            host.FastForward(3 * step);
        }

        return CanReach(node);
    }

    void Act()
    {
        if (FindFront() is { } popup && popup != front)
        {
            (front, idleSteps) = (popup, 0);
            if (popup == OpenedPopupTracker.lastOpenedPopup) Opened?.Invoke(popup.Get<UIPopup>()?.GetType().Name ?? popup.Name);
            return;
        }

        if (FTUEManager.hasActiveFtue && !InterruptiveOverlay.isActive && !host.IsLeftAloneInPopup()) host.FollowHand();
        else if (Choose() is { } button)
        {
            presses[button] = presses.GetValueOrDefault(button) + 1;
            idleSteps = 0;
            var isReward = button.Node.GetAbove<ScrollView>() is not null;
            host.Tap(button.Node);

            // A list offers its next reward only when the last one has flown away.
            if (isReward) host.FastForward(8 * step);
        }
        else if (++idleSteps >= Hesitation) Leave();
    }

    /// <summary>The tracker doesn't know which popup is left when the one above it closes.</summary>
    Node? FindFront() => OpenedPopupTracker.lastOpenedPopup is { Exists: true } popup
        ? popup
        : host.Stage.Root.AllBelow<FramedPopup>().LastOrDefault(static popup => popup.IsShown)?.Node;

    Button? Choose()
    {
        switch (front is { Exists: true } ? front.Get<UIPopup>() : null)
        {
            case TestPaymentDialog dialog:
                var answer = !pays ? ButtonRole.Dismiss : chance.Value < 0.8f ? ButtonRole.Buy : ButtonRole.Other;
                return Reachable(dialog.Node, answer).LastOrDefault();
            case GoalsPopup { CanFinishLevel: false }:
                return null;
            case TeamsMailboxPopup mail when !Reachable(mail.Node, ButtonRole.Continue).Any(IsWorthPressing):
                var unread = mail.Node.AllBelow<MailListElement>().Where(static row => row.Letter is { hasAttachments: true } or { markedAsRead: false });
                return unread.Select(static row => row.Node.GetBelow<Button>()!).FirstOrDefault(row => IsWorthPressing(row) && CanReach(row.Node));
            case LuckyWheelScreenView wheel:
                if (wheel.spinInProgress) idleSteps = 0;
                else if (wheel.SpinButton.Get<Button>() is { Role: ButtonRole.Continue } spin) presses.Remove(spin);
                if (wheel.spinInProgress) return null;
                break;
            case TowerOfFortuneScreenView tower when tower.AnimationInProgress:
                return null;
            case TowerOfFortuneScreenView tower when idleSteps < Hesitation && chance.Value < 0.8f:
                return tower.dishes[chance.Range(0, tower.dishes.Count)].Node.GetBelow<Button>();
        }

        if (!OpenedPopupTracker.anyPopupsOpened && !InterruptiveOverlay.isActive) return null;

        // A list's rewards come before the button below it, which usually leads away.
        var listed = front is { Exists: true } ? front.ReadyButtons(ButtonRole.Continue).FirstOrDefault(IsListed) : null;
        if (listed is not null && ScrollTo(listed.Node)) return listed;
        if (Reachable(host.Stage.Root, ButtonRole.Continue).LastOrDefault(IsWorthPressing) is { } free) return free;
        if (!IsTempted || idleSteps != 2 || chance.Value < 0.6f) return null;
        var priced = Reachable(host.Stage.Root, ButtonRole.Buy).LastOrDefault();
        IsTempted = priced is null;
        return priced;
    }

    /// <summary>Not every window takes the back key, and one that asks whether to leave takes it for a no.</summary>
    void Leave()
    {
        Button[] exits = [.. Reachable(host.Stage.Root, ButtonRole.Dismiss)];
        if (exits.Length > 0 && chance.Value < 0.5f) host.Tap(exits[chance.Range(0, exits.Length)].Node);
        else if (idleSteps % 10 == 0) presses.Clear();
        else if (OpenedPopupTracker.anyPopupsOpened) host.PressKey(Key.Escape);
    }

    bool IsListed(Button button) => IsWorthPressing(button) && button.Node.GetAbove<ScrollView>() is not null;

    bool IsWorthPressing(Button button) => presses.GetValueOrDefault(button) < MaxPresses;

    IEnumerable<Button> Reachable(Node view, ButtonRole role) => view.ReadyButtons(role).Where(button => CanReach(button.Node));
}
