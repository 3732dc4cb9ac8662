namespace Kestova.Game.Ui;

/// <summary>An entry of a <see cref="ScrollableDynamicList"/>. It is light: only while it is in sight does it have a view.</summary>
public abstract class ScrollableListElement
{
    /// <summary>
    /// Whether it has a call to action that <see cref="UINavigationArrows"/> lead to. Update the list's layout after a change.
    /// </summary>
    public virtual bool HasCTA => false;

    internal ListPlace Place { get; } = new();

    internal abstract Type Kind { get; }

    /// <summary>Call it when there is something else to show. If that has another height, the list needs a new layout after it.</summary>
    public void Refresh()
    {
        Place.IsMeasured = false;
        if (Place.Row is { } row) Fill(row.View);
    }

    /// <summary>Asked once for each width that the list has.</summary>
    protected internal abstract float GetHeight(float width);

    internal abstract Component Build();

    internal abstract void Fill(Component view);
}

/// <summary>An entry whose views are of one kind. A view shows one entry after the other.</summary>
public abstract class ScrollableListElement<TView> : ScrollableListElement where TView : Component
{
    internal sealed override Type Kind => typeof(TView);

    /// <summary>Builds another view, which fills its row.</summary>
    protected abstract TView BuildView();

    /// <summary>Makes the view show this entry and nothing of the one before.</summary>
    protected abstract void Fill(TView view);

    internal sealed override Component Build() => BuildView();

    internal sealed override void Fill(Component view) => Fill((TView)view);
}
