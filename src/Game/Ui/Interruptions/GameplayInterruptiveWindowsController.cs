namespace Kestova.Game.Ui;

/// <summary>
/// The queue of notification cards, shown over the orders and never over the board. The first is interactive and counts down,
/// the second peeks in from the right, the rest are hidden.
/// </summary>
public sealed class GameplayInterruptiveWindowsController : Component
{
    const int MaxVisible = 2;
    const float Seconds = 0.5f, ShadowAlpha = 0.25f;

    /// <summary>Brings the next card's buttons under the pointer only when a click there counts again.</summary>
    const float MoveUpDelay = 0.35f;

    /// <summary>Room for the cards' shadows and sparks.</summary>
    const float Margin = 30;

    static readonly PanelStyle shadow = new() { Top = Color.Black, Bottom = Color.Black, Corner = Surfaces.Card.Corner, Shadow = 16 };

    readonly List<GameplayInfoInterruptiveWindow> windows = [];
    readonly Node cards = new("Cards", new(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(-2 * Margin, OrderCard.Height)));
    readonly Panel interruptiveShadow = new(shadow) { Touchable = false, Alpha = 0, On = false };
    readonly Func<bool> ignoresLock;
    LockUIFlags currentLockUIState;

    GameplayInterruptiveWindowsController(Func<bool> ignoresLock) => this.ignoresLock = ignoresLock;

    /// <summary>Whether any card is in the queue.</summary>
    public bool anyWindowShown => windows.Count > 0;

    float Step => cards.Width + Margin / 3;

    float Outside => Step + Margin;

    /// <summary>Builds the queue. Its node belongs where the orders stand.</summary>
    /// <param name="ignoresLock">Whether new cards take input even while the whole interface is locked, as a tutorial may need.</param>
    public static GameplayInterruptiveWindowsController Build(Func<bool>? ignoresLock = null)
    {
        var controller = new GameplayInterruptiveWindowsController(ignoresLock ?? (static () => false));
        var shadow = new Node("Shadow", controller.cards.Layout) { controller.interruptiveShadow };
        _ = new Node("Interruptions", Layout.Fill(-Margin)) { new Mask(), shadow, controller.cards, controller };
        return controller;
    }

    /// <summary>Called when the field opens.</summary>
    public void Show() => Node.Active = true;

    /// <summary>Called when the field closes; drops all cards.</summary>
    public void Hide()
    {
        foreach (var window in windows) window.OnHidden();
        windows.Clear();
        FadeShadow();
        Node.Active = false;
    }

    /// <summary>A card that comes while the whole interface is locked takes no input.</summary>
    public void SetCurrentLockState(LockUIFlags flags) => currentLockUIState = flags;

    /// <summary>Queues a card, which shows at once if the queue is empty.</summary>
    public void ShowInterruptiveWindow(GameplayInfoInterruptiveWindow window)
    {
        var index = windows.Count;
        Node.MoveToFront();
        windows.Add(window);
        window.Queue = this;
        cards.Add(window.Node);
        window.Show();
        if (index == 0) FadeShadow();
        window.IsInteractable = index == 0 && (currentLockUIState != LockUIFlags.All || ignoresLock());
        window.IsVisible = index < MaxVisible;
        if (index < MaxVisible) Slide(window, Outside, index * Step);
        if (index == 0) window.OnAppearance();
    }

    /// <summary>Takes a card away, and lets the ones behind it move up.</summary>
    public void HideInterruptiveWindow(GameplayInfoInterruptiveWindow window)
    {
        var index = windows.IndexOf(window);
        if (index < 0)
        {
            Log.Warning($"Window {window.Node.Name} not found in info queue");
            return;
        }

        windows.RemoveAt(index);
        if (index >= MaxVisible)
        {
            window.OnHidden();
            return;
        }

        window.IsInteractable = false;
        Slide(window, window.Node.X, -Outside).Ease(anyWindowShown ? Ease.OutBack : Ease.InBack).OnDone(window.OnHidden);
        for (var i = index; i < Math.Min(windows.Count, MaxVisible); i++) MoveUp(windows[i], i);
        if (index == 0 && anyWindowShown) windows[0].OnAppearance();
        if (!anyWindowShown) FadeShadow();
    }

    void FadeShadow()
    {
        Stage.Tweens.StopAll(interruptiveShadow);
        interruptiveShadow.On = true;
        interruptiveShadow.FadeTo(anyWindowShown ? ShadowAlpha : 0, Seconds)
            .Ease(anyWindowShown ? Ease.OutSine : Ease.InSine)
            .OnDone(() => interruptiveShadow.On = anyWindowShown);
    }

    void MoveUp(GameplayInfoInterruptiveWindow window, int index)
    {
        window.IsVisible = true;
        window.IsInteractable = index == 0;
        Slide(window, (index + 1) * Step, index * Step).Delay(MoveUpDelay);
    }

    static Tween Slide(GameplayInfoInterruptiveWindow window, float from, float to)
    {
        Stage.Tweens.StopAll(window.Node);
        window.Node.X = from;
        return window.Node.MoveXTo(to, Seconds).Ease(Ease.OutBack, 1);
    }
}
