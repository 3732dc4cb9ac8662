using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>
/// Holds all tutorials and lets one run at a time. Its node lies above the interface and shows the spotlight, the mascot and the
/// hand.
/// </summary>
public sealed class FTUEManager : Component
{
    readonly FTUERegistry registry = new();

    /// <summary>The one of the current main scene.</summary>
    public static FTUEManager? instance { get; private set; }

    public static bool hasActiveFtue => instance is { HasActiveFtue: true };

    public EnumFtue activeFtue { get; private set; }

    public bool HasActiveFtue => activeFtue != EnumFtue.None;

    internal FirstTutorial? First { get; private set; }

    internal CompleteLevelTutorial? CompleteLevel { get; private set; }

    internal GameplayScene Scene { get; private set; } = null!;

    internal Action<LockUIFlags> LockUI { get; private set; } = static _ => { };

    internal Spotlight Light { get; } = new();

    internal MascotPopup Speech { get; } = new();

    public GuidingHand Hand { get; } = new();

    /// <summary>Comes once, when the remote values are there.</summary>
    /// <param name="lockUI">Switches off these parts of the interface, and all others on.</param>
    public void SetupInstance(GameplayScene scene, Action<LockUIFlags> lockUI)
    {
        (instance, Scene, LockUI) = (this, scene, lockUI);
        registry.Init();
        BackButtonListener.IsBlocked = static () => hasActiveFtue;
        RedDotAnimation.IsSuppressed = static () => !FTUEFirstController.FTUEIsCompleted;
        OpenedPopupTracker.FirstOpened += FTUERewardsBox.HideFTUEHand;
        OpenedPopupTracker.LastClosed += FTUERewardsBox.Show;
        First = IsFtueOn(EnumFtue.First) ? new FTUEFirst(this) : new FTUEFirstV2(this);
        CompleteLevel = IsFtueOn(EnumFtue.CompleteLevel) ? new FTUECompleteLevel(this) : new FTUECompleteLevelV2(this);
    }

    /// <summary>Lets the tutorials wait for their moments. They come before all other windows.</summary>
    public void SetupPriorityWindows()
    {
        ModalWindowsPriorityManager.AddListener(First!, ModalWindowsTriggerType.ReadyForFirstFtue);
        ModalWindowsPriorityManager.AddListener(CompleteLevel!, ModalWindowsTriggerType.OrdersPopupOpened, ModalWindowsTriggerType.OrdersPopupAllGoalsClear);
    }

    public bool IsFtueOn(EnumFtue ftue) => registry.IsFTUEOn(ftue);

    public void StartFtue(EnumFtue ftue)
    {
        if (HasActiveFtue) DebugEx.LogError(LogModule.FTUE, $"Starting FTUE while another is active: {activeFtue} -> {ftue}");
        activeFtue = ftue;
    }

    public void CompleteFtue(EnumFtue ftue)
    {
        if (activeFtue != ftue) DebugEx.LogError(LogModule.FTUE, $"Completion wrong FTUE: {activeFtue} -> {ftue}");
        activeFtue = EnumFtue.None;
    }

    /// <summary>Hides the hand and the spotlight, for a view that covers the screen.</summary>
    public void HideHand()
    {
        Hand.Hide();
        Light.Out();
    }

    internal static void ResetAll() => instance = null;

    protected override void Created()
    {
        Node.Add(new Node("Dusk", Layout.Fill()) { Light });
        Node.Add(new Node("Hedgehog", Layout.Fill()) { Speech });
        Node.Add(new Node("Hand", Layout.Size(0, 0)) { Hand });
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
        if (First is null) return;
        OpenedPopupTracker.FirstOpened -= FTUERewardsBox.HideFTUEHand;
        OpenedPopupTracker.LastClosed -= FTUERewardsBox.Show;
    }
}
