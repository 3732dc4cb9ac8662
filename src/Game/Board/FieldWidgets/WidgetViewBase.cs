using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>
/// An event's entry in the row above the board. It comes with its own node, to which a subclass adds its look, usually a
/// <see cref="WidgetPlate"/>. A hidden widget stays active, so its timers keep running.
/// </summary>
public abstract class WidgetViewBase : Component
{
    public const float STANDARD_WIDTH = 327, Height = 104;

    readonly Group group = new() { Opacity = 0, BlocksInput = false };
    Action<WidgetViewBase>? handleAutoFocus;

    /// <param name="width">Five widgets of <see cref="WidgetPlate.Width"/> fit without scrolling.</param>
    protected WidgetViewBase(float width = STANDARD_WIDTH) =>
        _ = new Node(GetType().Name, Layout.At(0, 0.5f, width, Height)) { group, new Button(Click), this };

    public abstract WidgetType widgetType { get; }

    /// <summary>Of two widgets of one type, the one that ends first comes first.</summary>
    public virtual DateTime endTimeUtc => Stage.Clock.UtcNow;

    /// <summary>The workshop's index, for a widget that leads to a workshop.</summary>
    public virtual int? workshopType => null;

    /// <summary>The tutorials during which the widget still takes input.</summary>
    public EnumFtue allowedFtue { get; protected init; }

    /// <summary>Whether the widget belongs on the current field.</summary>
    public bool isVisible { get; private set; }

    /// <summary>Whether the row has been shown.</summary>
    public bool shown { get; private set; }

    public bool isDisplayed => shown && isVisible;

    public float width => Node.Width;

    public bool inputAllowed => isDisplayed && FTUEManager.instance is { } tutorials && (tutorials.activeFtue & ~allowedFtue) == EnumFtue.None;

    public virtual void Show(Action<WidgetViewBase>? handleFocus)
    {
        (handleAutoFocus, shown) = (handleFocus, true);
        UpdateVisibility();
    }

    public virtual void Hide()
    {
        shown = false;
        UpdateVisibility();
    }

    public void SetVisible(bool visible)
    {
        isVisible = visible;
        UpdateVisibility();
    }

    public virtual void UpdateVisibility()
    {
        group.Opacity = isDisplayed ? 1 : 0;
        group.BlocksInput = isDisplayed;
        Node.IgnoresLayout = !isDisplayed;
        Node.GetAbove<WidgetsContainerView>()?.UpdateScrollableView();
    }

    /// <summary>Scrolls the row to this widget, for example when it has something to claim.</summary>
    protected void RequestFocus() => handleAutoFocus?.Invoke(this);

    /// <summary>Called for a click, but only while <see cref="inputAllowed"/>.</summary>
    protected virtual void OnClick()
    {
    }

    void Click()
    {
        if (inputAllowed) OnClick();
    }
}
