using Kestova.Game.Audio;

namespace Kestova.Game.Screens;

/// <summary>The swipeable pages of the main menu, which snap to one page. A page's number is its offset to the right of home.</summary>
public sealed class MainScreenTabs : Component, IDragged
{
    const float SlideSeconds = 0.5f;

    /// <summary>The speed, in pages per second, from which a swipe turns the page.</summary>
    const float FlickSpeed = 0.5f;

    /// <summary>Averages the swipe velocity over about a tenth of a second.</summary>
    const float VelocitySmoothing = 25;

    /// <summary>How far the outer pages follow a drag past the edge.</summary>
    const float Elasticity = 0.25f;

    /// <summary>How much pages overlap, so that no gap shows between them.</summary>
    const float Overlap = 2;

    readonly MainScreenTab[] tabs;
    readonly int last;
    readonly Group group = new();
    readonly Node row = new("Pages", Layout.Fill());
    Tween? slide;
    bool isHeld;
    float speed;
    float seen;
    int selected;

    /// <param name="tabs">From left to right; home is the one in the middle.</param>
    public MainScreenTabs(params MainScreenTab[] tabs)
    {
        this.tabs = tabs;
        last = tabs.Length / 2;
        for (var id = -last; id <= last; id++) AddPage(id).Active = true;
    }

    /// <summary>Whether the player may swipe.</summary>
    public bool scrollEnabled { get; set; } = true;

    /// <summary>Whether the pages accept input.</summary>
    public bool interactable { get => group.Interactable; set => group.Interactable = group.BlocksInput = value; }

    public int currentTabID { get; private set; }

    /// <summary>The number of the page in the middle of the screen, with a fraction between two of them.</summary>
    public float Position
    {
        get;
        private set
        {
            field = value;
            Arrange();
            Moved?.Invoke(value);
        }
    }

    public event Action<float>? Moved;

    /// <summary>Called when the move to another page starts.</summary>
    public Action<int>? tabShownAction { get; set; }

    /// <summary>Called when the move to another page ends.</summary>
    public Action<int>? tabSelectedAction { get; set; }

    /// <summary>The margins of a wide window belong to the page, whose scenery fills them.</summary>
    float PageWidth => Node.Width + 2 * (Node.GetAbove<Canvas>()?.Margin ?? 0);

    MainScreenTab this[int id] => tabs[id + last];

    /// <summary>Puts a feature's page in the place of the one with that number, before the player has been there.</summary>
    public void SetPage(int id, MainScreenTab page)
    {
        var old = this[id].Node;
        tabs[id + last] = page;
        AddPage(id).Active = old.Active;
        old.Destroy();
        Arrange();
    }

    /// <summary>Prepares every page that a move to that one will show. Called when the player presses its button, a moment before the move.</summary>
    public void PrepareMove(int id)
    {
        for (var next = currentTabID; next != id;) this[next += Math.Sign(id - next)].Prepare();
    }

    public void SetTab(int id)
    {
        isHeld = false;
        slide?.Stop();
        slide = Motions.Animate(this, static tabs => tabs.Position, static (tabs, position) => tabs.Position = position, id, SlideSeconds)
            .OnDone(NotifyTabSelected);
        if (id == currentTabID) return;
        this[currentTabID].Hide();
        currentTabID = id;
        this[id].Show();
        tabShownAction?.Invoke(id);
    }

    /// <summary>Called when the player returns from the board.</summary>
    public void ShowCurrentTab() => this[currentTabID].Show();

    public void HideCurrentTab() => this[currentTabID].Hide();

    void IDragged.BeginDrag(PointerEvent pointer)
    {
        var offset = pointer.Position - Stage.Pointer.Origin;
        isHeld = scrollEnabled && MathF.Abs(offset.X) > MathF.Abs(offset.Y);
        if (!isHeld) return;
        slide?.Stop();
        (speed, seen) = (0, Position);
    }

    void IDragged.Drag(PointerEvent pointer)
    {
        if (!isHeld) return;
        var yield = MathF.Abs(Position) > last ? Elasticity : 1;
        Position -= yield * pointer.Delta.X / PageWidth;
    }

    void IDragged.EndDrag(PointerEvent pointer)
    {
        if (!isHeld) return;
        if (Position != seen) TrackVelocity();
        var next = MathF.Abs(speed) < FlickSpeed ? MathF.Round(Position) : speed > 0 ? MathF.Ceiling(Position) : MathF.Floor(Position);
        var id = Math.Clamp((int)next, -last, last);
        if (id != currentTabID) SoundController.PlaySound(Tracks.TabSwitch);
        SetTab(id);
    }

    protected override void Created()
    {
        Arrange(); // Arrange first, so that only visible pages are activated.
        Node.Add(group);
        Node.Add(row);
        this[currentTabID].Show();
    }

    protected override void Enabled()
    {
        Stage.Screen.Resized += Arrange;
        Arrange();
    }

    protected override void Started() => Run(Prepare());

    protected override void Disabled() => Stage.Screen.Resized -= Arrange;

    protected override void Update()
    {
        if (isHeld) TrackVelocity();
    }

    /// <summary>Prepares the pages one at a time, to avoid a long frame.</summary>
    IEnumerator<Wait> Prepare()
    {
        foreach (var tab in tabs)
        {
            yield return Wait.RealSeconds(0.5);
            tab.Prepare();
        }
    }

    Node AddPage(int id)
    {
        this[id].switchToHomeTab = () => SetTab(TabIds.Home);
        var page = new Node("Page", Layout.Fill(-Overlap, 0, -Overlap, 0)) { this[id] };
        page.Active = false;
        row.Add(page);
        return page;
    }

    void TrackVelocity()
    {
        var seconds = Stage.Clock.UnscaledDelta;
        if (seconds <= 0) return;
        speed = float.Lerp((Position - seen) / seconds, speed, MathF.Exp(-VelocitySmoothing * seconds));
        seen = Position;
    }

    void Arrange()
    {
        row.X = -Position * PageWidth;
        for (var id = -last; id <= last; id++)
        {
            this[id].Node.X = id * PageWidth;
            this[id].Node.Active = MathF.Abs(id - Position) < 1;
        }
    }

    void NotifyTabSelected()
    {
        if (selected == currentTabID) return;
        selected = currentTabID;
        tabSelectedAction?.Invoke(selected);
    }
}
