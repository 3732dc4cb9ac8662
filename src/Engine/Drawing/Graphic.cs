namespace Kestova.Engine;

/// <summary>Something that draws itself into its node's rectangle.</summary>
public abstract class Graphic : Component
{
    /// <summary>Multiplied with what is drawn; its alpha makes the whole thing transparent.</summary>
    public Color Tint
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Redraw();
        }
    } = Color.White;

    public float Alpha
    {
        get => Tint.A;
        set => Tint = Tint.WithAlpha(value);
    }

    /// <summary>Whether a touch on the rectangle lands here or falls through to what lies behind.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>Draws into (0, 0) to <see cref="Painter.Size"/>, y down.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>Sets a property that changes the picture.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
    }
}
