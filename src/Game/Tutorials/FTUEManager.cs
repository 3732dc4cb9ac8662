using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>
/// Holds all tutorials and lets one run at a time. Its node lies above the interface and shows the spotlight, the mascot and the
/// hand.
/// </summary>
public sealed class FTUEManager : Component
{
    readonly FTUERegistry registry = new();
    readonly Dictionary<Type, FTUEController> controllers = [];
    readonly List<FTUEController> controllersRunning = [];

    /// <summary>Raised when a tutorial begins, or a hint shows its hand.</summary>
    public event Action<FTUEController>? onFtueStarted;

    /// <summary>The moments at which the player arrives in the village.</summary>
    public static ModalWindowsTriggerType[] HomeTriggers =>
        [ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.EnteredHomeTab, ModalWindowsTriggerType.LevelComplete];

    /// <summary>The manager of the current main scene.</summary>
    public static FTUEManager? instance { get; private set; }

    /// <summary>Whether a tutorial is active, or a hint that locks nothing shows its hand.</summary>
    public static bool hasActiveFtue => instance is { HasActiveFtue: true } or { controllersRunning.Count: > 0 };

    public EnumFtue activeFtue { get; private set; }

    public bool HasActiveFtue => activeFtue != EnumFtue.None;

    internal FirstTutorial? First { get; private set; }

    internal CompleteLevelTutorial? CompleteLevel { get; private set; }

    internal MainSceneParts Scene { get; private set; } = null!;

    internal bool ShowsList => controllersRunning.Exists(static tutorial => tutorial.ShowsList);

    internal Spotlight Light { get; } = new();

    internal MascotPopup Speech { get; } = new();

    public GuidingHand Hand { get; } = new();

    /// <summary>The current scene's tutorial of that type, if it has been added.</summary>
    public static T? Find<T>() where T : FTUEController => (T?)instance?.controllers.GetValueOrDefault(typeof(T));

    /// <summary>Call it once, after the remote values have loaded.</summary>
    public void SetupInstance(MainSceneParts scene)
    {
        (instance, Scene) = (this, scene);
        registry.Init();

        // Where the player can press a popup's cross, the back key does the same.
        BackButtonListener.IsBlocked = static handler => hasActiveFtue && handler is not FramedPopup { CanBeDismissed: true };
        RedDotAnimation.IsSuppressed = static () => !FTUEFirstController.FTUEIsCompleted;
        First = Add<FirstTutorial>(IsFtueOn(EnumFtue.First) ? new FTUEFirst() : new FTUEFirstV2());
        CompleteLevel = Add<CompleteLevelTutorial>(IsFtueOn(EnumFtue.CompleteLevel) ? new FTUECompleteLevel() : new FTUECompleteLevelV2());
    }

    /// <summary>Sets a tutorial up. One whose set-up fails counts as switched off.</summary>
    public T Add<T>(T tutorial) where T : FTUEController
    {
        tutorial.Manager = this;
        controllers[tutorial.GetType()] = tutorial;
        try
        {
            if (tutorial.IsOn) tutorial.SetupInstance();
        }
        catch (Exception exception)
        {
            Log.Error($"The tutorial {tutorial.ftueType} can't be set up, and stays off", exception);
            registry.SwitchOff(tutorial.ftueType);
        }

        return tutorial;
    }

    /// <summary>The same for a tutorial that waits in the queue of windows.</summary>
    public T Add<T>(T tutorial, params ModalWindowsTriggerType[] triggers) where T : TutorialWindow
    {
        ModalWindowsPriorityManager.AddListener(Add(tutorial), triggers);
        return tutorial;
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

    public void MarkRunning(FTUEController controller)
    {
        onFtueStarted.Raise(controller);
        if (!controllersRunning.Contains(controller)) controllersRunning.Add(controller);
    }

    public void MarkCompleted(FTUEController controller) => controllersRunning.Remove(controller);

    /// <summary>Hides the hand and the spotlight, for a view that covers the screen.</summary>
    public void HideHand()
    {
        Hand.Hide();
        Light.Out();
    }

    internal void HideGuide()
    {
        HideHand();
        Speech.Hide();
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
    }
}
