using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The scrolling row of event widgets above the orders. It takes no room while no widget belongs on the field.</summary>
public sealed class WidgetsContainerView : Component
{
    /// <summary>Shadows and red dots need this much room inside the mask.</summary>
    const float Margin = 30;

    const float Spacing = 14, GapBelow = 6;

    /// <summary>Keeps the row clear of the energy countdown and its button, which hang below the currency bar.</summary>
    const float GapAbove = 24;

    readonly List<WidgetViewBase> widgets = [];
    readonly Node content = new("Content", Layout.Left(0)) { new Row { Spacing = Spacing, Padding = new(Margin, 0) }, new Fit(height: false) };
    readonly Node viewport;
    readonly ScrollView scrollRect;
    WidgetViewBase? widgetFocused;
    int lastFieldType;

    public WidgetsContainerView()
    {
        scrollRect = new(content) { IsHorizontal = true, IsVertical = false };
        scrollRect.DragStarted += () => widgetFocused = null;
        viewport = new("Viewport", Layout.Fill(-Margin)) { new Mask(), scrollRect, content };
        _ = new Node("Field widgets", Layout.Top(WidgetViewBase.Height).Move(0, WidgetViewBase.Height + GapBelow))
        {
            viewport,
            new Node("Scroll arrows", Layout.Fill(-Margin, -4, -Margin, -4)) { new ScrollArrows(scrollRect) },
            this,
        };
    }

    /// <summary>Raised when the first widget comes and when the last one goes.</summary>
    public event Action? RoomChanged;

    /// <summary>The height that the row needs above its parent's upper edge.</summary>
    public float Room { get; private set; }

    public bool shown { get; private set; }

    /// <summary>In the order in which they are displayed.</summary>
    public IReadOnlyList<WidgetViewBase> Widgets => widgets;

    public void Show()
    {
        shown = true;
        foreach (var widget in widgets.ToArray()) ShowWidget(widget);
    }

    public void Hide()
    {
        shown = false;
        foreach (var widget in widgets.ToArray()) widget.Hide();
    }

    internal void ShowWidget(WidgetViewBase widget) => widget.Show(HandleAutoFocus);

    internal void AddWidget(WidgetViewBase widget)
    {
        if (widgets.Contains(widget))
        {
            Log.Error($"Added widget already exists in the container - {widget.widgetType}");
            return;
        }

        widgets.Add(widget);
        content.Add(widget.Node);
        widget.UpdateVisibility();
    }

    internal void RemoveWidget(WidgetViewBase widget)
    {
        widgets.Remove(widget);
        if (widget.Exists) widget.SetVisible(false);
        UpdateScrollableView();
    }

    internal void Sort(Func<IEnumerable<WidgetViewBase>, IEnumerable<WidgetViewBase>> order)
    {
        WidgetViewBase[] sorted = [.. order(widgets.Where(static widget => widget.Exists))];
        widgets.Clear();
        widgets.AddRange(sorted);
        foreach (var widget in widgets) widget.Node.MoveToFront();
    }

    /// <summary>Scrolls back to the start when the kind of field has changed.</summary>
    internal void UpdateLayout(int fieldType)
    {
        UpdateScrollableView();
        if (fieldType == lastFieldType) return;
        lastFieldType = fieldType;
        widgetFocused = null;
        Stage.Tweens.StopAll(scrollRect);
        scrollRect.Position = default;
    }

    internal void UpdateScrollableView()
    {
        var room = widgets.Exists(static widget => widget is { Exists: true, isVisible: true }) ? GapAbove + WidgetViewBase.Height + GapBelow : 0;
        if (room == Room) return;
        Room = room;
        RoomChanged?.Invoke();
    }

    void HandleAutoFocus(WidgetViewBase widget)
    {
        if (!widget.isDisplayed) return;
        if (widgetFocused is { Exists: true, isDisplayed: true } && widgets.IndexOf(widgetFocused) < widgets.IndexOf(widget)) return;
        widgetFocused = widget;
        content.Rebuild();
        if (content.Width <= viewport.Width) return;
        Stage.Tweens.StopAll(scrollRect);
        scrollRect.ScrollTo(scrollRect.PositionOf(widget.Node), 0.5f).Ease(Ease.OutBack);
    }
}
