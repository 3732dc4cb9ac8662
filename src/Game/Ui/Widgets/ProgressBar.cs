namespace Kestova.Game.Ui;

/// <summary>A bar that fills from the left in every language, with words on it.</summary>
public sealed class ProgressBar(TextStyle? style = null) : Component
{
    readonly Label label = new(style ?? Theme.Caption) { Touchable = false };
    readonly Node filling = new("Filling", Layout.Fill()) { new Panel(Surfaces.Filling) };

    /// <summary>The share that is done, from 0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            if (IsRunning) Show();
        }
    }

    public string Text
    {
        get => label.Text;
        set => label.Text = value;
    }

    public Tween FillTo(float value, float seconds = 0.5f) =>
        Motions.Animate(this, static bar => bar.Value, static (bar, value) => bar.Value = value, value, seconds);

    protected override void Created()
    {
        Node.Add(new Panel(Surfaces.Track));
        Node.Add(new Node("Room", Layout.Fill(5)) { new Mask(Theme.Width), filling });
        Node.Add(new Node("Text", Layout.Fill(20, -8, 20, -8)) { label });
    }

    protected override void Enabled() => Show();

    /// <summary>The fill keeps its full size and slides in from the left, so that its end stays round.</summary>
    void Show()
    {
        var (width, least) = (filling.Width, filling.Height);
        var hidden = Value <= 0 ? width : width - Math.Max(least, width * Value);
        filling.X = Node.IsMirrored ? hidden : -hidden;
    }
}
