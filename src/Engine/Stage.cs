using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Owns the engine's systems and runs them in order in each frame. A stage runs on one thread; code on that thread reaches it through
/// <see cref="Current"/>.
/// </summary>
public sealed class Stage : IDisposable
{
    [ThreadStatic] static Stage? current;

    readonly List<Canvas> layers = [];
    readonly List<IDestroyable> pendingRemoval = [];
    readonly Painter painter;

    /// <summary>Cached, since converting a method group to a delegate would allocate in every frame.</summary>
    readonly Action<SKCanvas> picture;

    bool isStale = true;

    public Stage(TimeProvider time, IDevice device, Folders folders)
    {
        if (current is not null) throw new InvalidOperationException("A stage runs on this thread already.");
        Folders = folders;
        Settings = folders.ArePersistent ? new(folders.Data, time) : new();
        current = this;
        picture = Draw;
        Clock = new(time);
        Renderings = new(Clock);
        painter = new(Renderings);
        Application = new(device, Settings, Clock);
        Web = new(Clock);
        Routines = new(Clock);
        Tweens = new(Clock);
        Pointer = new(Screen, new(Screen, layers), Clock);
        Input = new(Pointer, Keyboard);
        Scenes = new(this);
        Views = new(this);
        Pictures = new(folders.Content);
        Sounds = new(folders.Content, Clock, Application);
        Markup = new(Pictures);
        SynchronizationContext.SetSynchronizationContext(MainThread);
        Screen.Resized += Redraw;
        Root.BecomeRoot();
    }

    public static Stage Current => current ?? throw new InvalidOperationException("No stage runs on this thread.");

    public Application Application { get; }

    public Folders Folders { get; }

    public Settings Settings { get; }

    public Clock Clock { get; }

    public RandomSource RandomSource { get; set; } = new();

    public Screen Screen { get; } = new();

    public Routines Routines { get; }

    public Tweens Tweens { get; }

    public MainThread MainThread { get; } = new();

    public Web Web { get; }

    public Pictures Pictures { get; }

    public Sounds Sounds { get; }

    public Markup Markup { get; }

    /// <summary>The language of the texts, such as "zh-Hant". It also selects the regional forms of shared glyphs.</summary>
    public string Language
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            RefreshTexts();
        }
    } = "en";

    /// <summary>Whether the language is read from right to left.</summary>
    public bool IsRightToLeft => Language is "ar" or "fa" or "he" or "ur";

    public Scenes Scenes { get; }

    public Views Views { get; }

    public Input Input { get; }

    public Pointer Pointer { get; }

    public Keyboard Keyboard { get; } = new();

    /// <summary>The root node. Its direct children survive scene changes.</summary>
    public Node Root { get; } = new("Stage");

    /// <summary>Counts the calls of <see cref="Redraw"/>, which tells whether a step changed anything visible.</summary>
    internal int Changes { get; private set; }

    /// <summary>Whether this frame shows a motion that will end, as opposed to idle loops. Such motions get the full frame rate.</summary>
    internal bool HasMotion { get; set; }

    internal ComponentCallbacks Callbacks { get; } = new();

    internal Dictionary<(string Pictures, bool Flutters, float Size), ParticleSheet> ParticleSheets { get; } = [];

    internal Renderings Renderings { get; }

    internal LayoutQueue LayoutQueue { get; } = new();

    /// <summary>Makes every label look up its localised text again.</summary>
    public void RefreshTexts()
    {
        foreach (var label in Root.AllBelow<Label>()) label.Refresh();
    }

    /// <summary>Requests a redraw. Every visible change calls this.</summary>
    public void Redraw()
    {
        isStale = true;
        Changes++;
    }

    /// <summary>Runs one frame. It is drawn only when something has changed since the last picture.</summary>
    /// <param name="draw">Begins a frame on the screen, calls the stage's drawing action and presents the result.</param>
    public void Frame(Action<Action<SKCanvas>>? draw = null)
    {
        HasMotion = false;
        if (Clock.HasJumped) Application.PauseForJump();
        Clock.BeginFrame();
        Sounds.Advance();
        Input.Deliver();
        Callbacks.Update();
        Tweens.Advance();
        Routines.Resume(endOfFrame: false);
        Callbacks.LateUpdate();
        MainThread.Drain();
        Web.Deliver();
        LayoutQueue.Flush();
        if (isStale && draw is not null && Application.TryBeginPicture())
        {
            isStale = false;
            draw(picture);
        }

        Routines.Resume(endOfFrame: true);
        RemoveDestroyed();

        // Last, so that no write holds half of what an action has changed.
        Settings.EndFrame();
    }

    public void Draw(SKCanvas canvas)
    {
        if (painter.Draw(canvas, Screen, layers)) return;
        HasMotion = true;
        Redraw();
    }

    public void Dispose()
    {
        Root.Destroy();
        RemoveDestroyed();
        Routines.StopAll();
        Tweens.StopAll();
        Sounds.Dispose();
        Renderings.Dispose();
        Web.AbortAll();
        Settings.Dispose();
        Folders.Dispose();
        SynchronizationContext.SetSynchronizationContext(null);
        current = null;
    }

    internal void QueueRemoval(IDestroyable destroyed) => pendingRemoval.Add(destroyed);

    internal void Sort(Canvas canvas)
    {
        layers.Remove(canvas);
        var index = layers.FindIndex(other => other.Order > canvas.Order);
        layers.Insert(index < 0 ? layers.Count : index, canvas);
        Redraw();
    }

    internal void Drop(Canvas canvas)
    {
        layers.Remove(canvas);
        Redraw();
    }

    void RemoveDestroyed()
    {
        for (var i = 0; i < pendingRemoval.Count; i++)
        {
            if (pendingRemoval[i] is Node node) node.Leave();
            else if (pendingRemoval[i] is Component component) component.Node.Leave(component);
        }

        pendingRemoval.Clear();
    }
}
