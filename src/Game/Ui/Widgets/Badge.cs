/*
 * Shows a picture on a plate with a caption below it and a dot for news. Caption and HasNews write
 * straight to parts that exist from construction, so both can be set before Created puts those
 * parts into the tree.
 */
namespace Kestova.Game.Ui;

/// <summary>An event's round badge beside the village, showing the time left or the reward.</summary>
public sealed class Badge(string picture) : Component
{
    readonly Label caption = new(Theme.Caption) { Touchable = false };
    readonly Node dot = RedDot.Build(Layout.At(1, 1, 46, 46).Move(-8, 0));

    /// <summary>The badge's layout size.</summary>
    public static Layout Size { get; } = Layout.Size(172, 200);

    public Picture Icon { get; } = new(picture) { Touchable = false };

    public string Caption
    {
        get => caption.Text;
        set => caption.Text = value;
    }

    public bool HasNews
    {
        get => dot.Active;
        set => dot.Active = value;
    }

    protected override void Created()
    {
        // The plate ends 200 - 172 = 28 above the bottom, so the 56 high caption overlaps its
        // lower part.
        Node.Add(new Node("Plate", Layout.At(0.5f, 1, 164, 172))
        {
            new Panel(Surfaces.Badge),
            new Node("Picture", Layout.Fill(26, 20, 26, 34)) { Icon },
        });
        Node.Add(new Node("Caption", Layout.Bottom(56, 2)) { caption });
        Node.Add(dot);
    }
}
