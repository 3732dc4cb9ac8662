namespace Kestova.Engine;

/// <summary>What a change of a node sets off: a new picture, and a new arrangement where somebody arranges it.</summary>
public sealed partial class Node
{
    Canvas? canvas;

    /// <summary>Stands where it was put, even in a row, column or grid.</summary>
    public bool IsLoose
    {
        get;
        set
        {
            field = value;
            ShapeChanged();
        }
    }

    /// <summary>Whether no group around it keeps buttons and fields from answering.</summary>
    public bool IsInteractable => Group is not { IsRunning: true, Interactable: false } && (Parent?.IsInteractable ?? true);

    /// <summary>Drawn as a layer of its own, wherever it stands in the tree.</summary>
    internal bool IsLayer => canvas is not null;

    internal Group? Group { get; private set; }

    internal Mask? Mask { get; private set; }

    internal Arrangement? Arrangement { get; private set; }

    internal Fit? Fit { get; private set; }

    internal bool IsUnsettled { get; set; }

    internal void Redraw()
    {
        if (IsLive) Stage.Current.Redraw();
    }

    /// <summary>The size that the neighbours see has changed, or whether they see the node at all.</summary>
    internal void ShapeChanged()
    {
        Parent?.ContentChanged();
        if (gone || !active) Parent?.Redraw();
        else Redraw();
    }

    /// <summary>What this node holds has changed, so its arrangement and its own size may have to follow.</summary>
    internal void ContentChanged()
    {
        if (IsUnsettled || gone || (Arrangement is null && Fit is null)) return;
        IsUnsettled = true;
        Stage.Current.Arranger.Add(this);
    }

    internal void SizeChanged()
    {
        ShapeChanged();
        ContentChanged();
        foreach (var child in children)
        {
            if (child.layout.AnchorMin != child.layout.AnchorMax) child.SizeChanged();
        }
    }

    /// <summary>Keeps at hand the components that every drawn frame asks for.</summary>
    void Notice(Component component)
    {
        switch (component)
        {
            case Canvas found: canvas = found; break;
            case Group found: Group = found; break;
            case Mask found: Mask = found; break;
            case Arrangement found: Arrangement = found; break;
            case Fit found: Fit = found; break;
        }
    }

    void Forget(Component component)
    {
        if (component == canvas) canvas = null;
        if (component == Group) Group = null;
        if (component == Mask) Mask = null;
        if (component == Arrangement) Arrangement = null;
        if (component == Fit) Fit = null;
    }
}
