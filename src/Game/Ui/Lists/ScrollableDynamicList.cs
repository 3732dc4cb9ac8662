using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>
/// A virtualised list: only visible entries have views, and those are recycled. The scroll position stays on the same entries
/// when others are added or removed.
/// </summary>
/// <param name="inverted">Begins at the bottom and grows upwards, as a chat does.</param>
public sealed class ScrollableDynamicList(bool inverted = false) : Component
{
    /// <summary>How far outside the visible area views are prepared.</summary>
    const float Ahead = 240;

    readonly Node content = new("Rows", inverted ? Layout.Bottom(0) : Layout.Top(0));
    readonly List<ScrollableListElement> inSight = [];
    readonly Dictionary<Type, Stack<ListRow>> spareRows = [];
    float width;
    int round;
    Tween? slide;

    /// <summary>Raised when the player sees another part of the list, or the list has changed.</summary>
    public event Action? Changed;

    /// <summary>All entries, from the beginning on. Call <see cref="UpdateLayout"/> after a change.</summary>
    public List<ScrollableListElement> Elements { get; } = [];

    public float Spacing { get; init; }

    public float StartIndent { get; init; }

    public float EndIndent { get; init; }

    /// <summary>For a scroll bar, or to keep the player from scrolling.</summary>
    public ScrollView ScrollRect => field ??= new(content);

    /// <summary>The nearest entry above the viewport that has a call to action.</summary>
    public ScrollableListElement? TopItem => inverted ? FindWaitingAfter() : FindWaitingBefore();

    /// <summary>The nearest such entry below the viewport.</summary>
    public ScrollableListElement? BottomItem => inverted ? FindWaitingBefore() : FindWaitingAfter();

    /// <summary>The viewport's offset from the start of the list.</summary>
    float Scrolled
    {
        get => content.Y * -Direction;
        set => content.Y = value * -Direction;
    }

    /// <summary>The end of the visible area.</summary>
    float ScrolledEnd => Scrolled + Node.Height;

    /// <summary>The direction from one entry to the next: up or down.</summary>
    int Direction => inverted ? 1 : -1;

    /// <summary>Replaces the entries and scrolls to the start.</summary>
    public void SetElements(IEnumerable<ScrollableListElement> elements)
    {
        foreach (var element in inSight) Release(element);
        inSight.Clear();
        Elements.Clear();
        Elements.AddRange(elements);
        slide?.Stop();
        ScrollRect.Velocity = default;
        Scrolled = 0;
        if (IsRunning) Arrange();
    }

    /// <summary>Applies changes of <see cref="Elements"/>. Visible rows slide to their new positions.</summary>
    public void UpdateLayout()
    {
        if (!IsRunning) return;
        var before = Scrolled;
        Arrange();
        var shift = Scrolled - before;
        foreach (var element in inSight)
        {
            var position = element.Position;
            if (position.IsNew) position.Row!.Appear();
            else position.Row!.SlideFrom((position.LastStart - position.Start + shift) * Direction);
        }
    }

    /// <summary>Brings an entry to the middle, or as near to it as the list's ends allow.</summary>
    public void ScrollTo(ScrollableListElement element, float seconds) => Scroll(() => FindMiddle(element), seconds);

    /// <summary>New entries come into sight by themselves from then on.</summary>
    public void ScrollToStart(float seconds) => Scroll(static () => 0, seconds);

    protected override void Created()
    {
        Node.Add(new Mask());
        Node.Add(ScrollRect);
        Node.Add(content);
        ScrollRect.DragStarted += () => slide?.Stop();
        ScrollRect.Changed += Follow;
        MergeLocalization.onLocaleChanged += OnLanguageChanged;
    }

    /// <summary>Waits for the end of the frame's steps: a row that is added while the list's own children still sleep isn't created yet.</summary>
    protected override void Enabled() => Stage.MainThread.Post(() =>
    {
        if (IsRunning) Arrange();
    });

    protected override void Destroyed() => MergeLocalization.onLocaleChanged -= OnLanguageChanged;

    /// <summary>Measures the rows again after a language change.</summary>
    void OnLanguageChanged()
    {
        foreach (var element in Elements) element.Refresh();
        UpdateLayout();
    }

    /// <summary>Measures the rows again after a change of width.</summary>
    void Follow()
    {
        if (content.Width == width) ShowWhatIsInSight();
        else Arrange();
    }

    /// <param name="findEnd">Asked again at each step, since the entries may change on the way.</param>
    void Scroll(Func<float> findEnd, float seconds)
    {
        ScrollRect.Velocity = default;
        slide?.Stop();
        if (seconds <= 0)
        {
            Scrolled = findEnd();
            return;
        }

        var distance = Scrolled - findEnd();
        slide = Motions.Steps(seconds, share => Scrolled = findEnd() + (distance * (1 - share))).Ease(Ease.InOutSine).Of(Node);
    }

    void Arrange()
    {
        PlaceElements();
        var shift = FindShift();
        Scrolled += shift;
        for (var i = inSight.Count - 1; i >= 0; i--)
        {
            if (inSight[i].Position.Round == round) Move(inSight[i]);
            else Remove(i, shift);
        }

        ShowWhatIsInSight();
    }

    void PlaceElements()
    {
        var isWidthNew = content.Width != width;
        width = content.Width;
        round++;
        var end = StartIndent;
        foreach (var element in Elements)
        {
            element.Position.Move(end, round);
            if (isWidthNew || !element.Position.IsMeasured) element.Measure(width);
            end = element.Position.End + Spacing;
        }

        content.Height = end - (Elements.Count > 0 ? Spacing : 0) + EndIndent;
    }

    /// <summary>
    /// How far the visible entries have moved, ignoring those that were reordered. At the start of the list, new entries scroll
    /// into view instead.
    /// </summary>
    float FindShift()
    {
        if (Scrolled < 1) return 0;
        float? least = null;
        foreach (var element in inSight)
        {
            var position = element.Position;
            if (position.Round != round || position.LastStart >= ScrolledEnd || position.LastStart + position.Height <= Scrolled) continue;
            var shift = position.Start - position.LastStart;
            if (least is null || MathF.Abs(shift) < MathF.Abs(least.Value)) least = shift;
        }

        return least ?? 0;
    }

    /// <summary>Releases rows first, so that entering entries can reuse their views.</summary>
    void ShowWhatIsInSight()
    {
        var (start, end) = (Scrolled - Ahead, ScrolledEnd + Ahead);
        for (var i = inSight.Count - 1; i >= 0; i--)
        {
            if (inSight[i].Position.End > start && inSight[i].Position.Start < end) continue;
            Release(inSight[i]);
            inSight.RemoveAt(i);
        }

        for (var i = FindFirst(start); i < Elements.Count && Elements[i].Position.Start < end; i++)
        {
            if (Elements[i].Position.Row is null) Show(Elements[i]);
        }

        foreach (var rows in spareRows.Values)
        {
            foreach (var row in rows) row.Node.Active = false;
        }

        Changed?.Invoke();
    }

    /// <summary>The number of the first entry that ends after a point.</summary>
    int FindFirst(float point)
    {
        var (low, high) = (0, Elements.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (Elements[middle].Position.End > point) high = middle;
            else low = middle + 1;
        }

        return low;
    }

    void Show(ScrollableListElement element)
    {
        if (!spareRows.TryGetValue(element.Kind, out var rows)) spareRows.Add(element.Kind, rows = []);
        if (!rows.TryPop(out var row))
        {
            row = new(element.Build());
            content.Add(row.Node);
        }

        element.Position.Row = row;
        inSight.Add(element);
        Move(element);
        element.Fill(row);
    }

    void Move(ScrollableListElement element)
    {
        var (start, height) = (element.Position.Start, element.Position.Height);
        element.Position.Row!.Node.Layout = (inverted ? Layout.Bottom(height) : Layout.Top(height)).Move(0, start * Direction);
    }

    void Release(ScrollableListElement element)
    {
        var row = element.Position.Row!;
        element.Position.Row = null;
        row.Rest();
        spareRows[element.Kind].Push(row);
    }

    /// <summary>Animates the removal of an entry.</summary>
    /// <param name="shift">How far the list has moved under it.</param>
    void Remove(int number, float shift)
    {
        var (rows, row) = (spareRows[inSight[number].Kind], inSight[number].Position.Row!);
        inSight[number].Position.Row = null;
        inSight.RemoveAt(number);
        row.Node.Y += shift * Direction;
        row.Disappear(() => rows.Push(row));
    }

    /// <summary>How far to scroll to have an entry in the middle.</summary>
    float FindMiddle(ScrollableListElement element) =>
        Math.Clamp((element.Position.Start + element.Position.End - Node.Height) / 2, 0, Math.Max(0, content.Height - Node.Height));

    ScrollableListElement? FindWaitingBefore()
    {
        for (var i = FindFirst(Scrolled) - 1; i >= 0; i--)
        {
            if (Elements[i].HasCTA) return Elements[i];
        }

        return null;
    }

    /// <summary>A partly visible entry counts as seen.</summary>
    ScrollableListElement? FindWaitingAfter()
    {
        var end = ScrolledEnd;
        for (var i = FindFirst(end); i < Elements.Count; i++)
        {
            if (Elements[i].HasCTA && Elements[i].Position.Start >= end) return Elements[i];
        }

        return null;
    }
}
