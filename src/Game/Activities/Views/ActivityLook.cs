using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The face of an activity's variant. Its pictures are named, and may be remote ones.</summary>
/// <param name="Title">The key of its name.</param>
/// <param name="Description">The key of its line in the jobs tab.</param>
/// <param name="Portrait">The villager who hosts it.</param>
/// <param name="Badge">Its sign beside the village.</param>
public sealed record ActivityLook(string Title, string Description, string Portrait, string Badge)
{
    /// <summary>Its sign above the board.</summary>
    public string Widget { get; init; } = Badge;

    /// <summary>The surface behind its name.</summary>
    public PanelStyle Ribbon { get; init; } = Surfaces.Ribbon;

    /// <summary>The portrait, if it is on this device.</summary>
    public Sprite? Host => AssetDeliveryManager.GetRemoteSprite(Portrait).GetSprite();

    /// <summary>A ribbon from its top, bottom and lower edge as content writes them; the usual one for anything else.</summary>
    public static PanelStyle RibbonOf(string[] colors) =>
        colors is [var top, var bottom, var edge] && colors.All(static color => Color.TryParse(color, out _))
            ? Surfaces.Ribbon with { Top = top, Bottom = bottom, Edge = edge }
            : Surfaces.Ribbon;

    /// <summary>Puts a named sprite into a picture, now or when it has been downloaded.</summary>
    public static Picture Load(string name, Picture? into = null)
    {
        var picture = into ?? new((Sprite?)null) { Touchable = false };
        AssetDeliveryManager.LoadRemoteSprite(name, sprite => picture.Sprite = sprite ?? picture.Sprite);
        return picture;
    }

    /// <summary>The host in a round frame of the activity's colour, with its sign at the rim.</summary>
    public Node BuildMedallion(Layout layout, string? portrait = null)
    {
        var size = layout.SizeDelta.Y;
        var ground = Surfaces.Medallion with { Top = Color.Lerp(Ribbon.Top, Color.White, 0.7f), Bottom = Color.Lerp(Ribbon.Top, Color.White, 0.2f) };
        return new("Host", layout)
        {
            new Node("Rim", Layout.Fill(-8, -8, -8, -14)) { new Panel(Surfaces.Badge with { Edge = Ribbon.Edge }) { Touchable = false } },
            new Node("Face", Layout.Fill())
            {
                new Panel(ground) { Touchable = false },
                new Mask(size),
                new Node("Portrait", Layout.Fill()) { Load(portrait ?? Portrait) },
            },
            new Node("Sign", Layout.At(1, 0, size * 0.42f, size * 0.42f).Move(size * 0.08f, size * -0.06f)) { Load(Badge) },
        };
    }
}
