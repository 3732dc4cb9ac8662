namespace Kestova.Game.Ui;

/// <summary>An entry of a <see cref="ScrollableDynamicList"/>. It has a view only while it is visible.</summary>
public abstract class ScrollableListElement
{
    /// <summary>
    /// Whether it has a call to action that <see cref="UINavigationArrows"/> lead to. Update the list's layout after a change.
    /// </summary>
    public virtual bool HasCTA => false;

    internal ListPosition Position { get; } = new();

    internal abstract Type Kind { get; }

    /// <summary>Call it when the entry's data has changed. If its height changes too, update the list's layout afterwards.</summary>
    public void Refresh()
    {
        Position.IsMeasured = false;
        if (Position.Row is { } row) Fill(row);
    }

    /// <summary>Returns the entry's height. Called once for each list width.</summary>
    protected internal abstract float GetHeight(float width);

    internal abstract Component Build();

    /// <summary>An entry that can't be measured takes no room.</summary>
    internal void Measure(float width)
    {
        (Position.Height, Position.HasFailed) = (0, true);
        Log.Guard(() => (Position.Height, Position.HasFailed) = (GetHeight(width), false), $"Measuring a {GetType().Name}");
        Position.IsMeasured = true;
    }

    /// <summary>Shows the entry in a row, or hides the row if that fails.</summary>
    internal void Fill(ListRow row)
    {
        row.Node.Active = true;
        var isFilled = false;
        Log.Guard(() =>
        {
            Fill(row.View);
            isFilled = true;
        }, $"Showing a {GetType().Name}");
        row.Node.Active = isFilled && !Position.HasFailed;
    }

    private protected abstract void Fill(Component view);
}

/// <summary>An entry with a typed view. Views are recycled between entries.</summary>
public abstract class ScrollableListElement<TView> : ScrollableListElement where TView : Component
{
    internal sealed override Type Kind => typeof(TView);

    /// <summary>Builds another view, which fills its row.</summary>
    protected abstract TView BuildView();

    /// <summary>Binds a recycled view to this entry, replacing all of its previous content.</summary>
    protected abstract void Fill(TView view);

    internal sealed override Component Build() => BuildView();

    private protected sealed override void Fill(Component view) => Fill((TView)view);
}
