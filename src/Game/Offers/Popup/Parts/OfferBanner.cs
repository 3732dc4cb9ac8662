using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>The picture at the top of an offer: its goods in a burst of light, and the villager who brings them.</summary>
public sealed class OfferBanner
{
    const float MaxHostSize = 330, ArtShape = 1.5f, MaxArtWidth = 620;

    /// <param name="keyArt">Fills the banner in place of the style's scene.</param>
    public OfferBanner(OfferLook look, float height, Sprite? keyArt)
    {
        var (host, artWidth) = (Math.Min(MaxHostSize, height * 0.92f), Math.Min(MaxArtWidth, height * 0.96f * ArtShape));
        var shift = host * 0.36f;
        KeyArt = new(keyArt) { FitMode = FitMode.Cover, Touchable = false };
        Node = new("Banner", Layout.Top(height))
        {
            new Panel(look.Backdrop),
            new Node("Scene", Layout.Fill())
            {
                new Mask(look.Backdrop.Corner),
                Sunburst.Build(Layout.Size(1100, 1100).Move(shift, 0), seconds: 40, alpha: 0.7f),
                new Node("Art", Layout.Size(artWidth, artWidth / ArtShape).Move(shift, 0))
                {
                    new Picture(look.Art) { Touchable = false },
                    IdleMotion.Breathe(0.025f, 0.025f),
                },
                UISparkle.Build(Layout.Size(64, 64).Move(shift - artWidth * 0.36f, height * 0.3f)),
                UISparkle.Build(Layout.Size(48, 48).Move(shift + artWidth * 0.45f, -height * 0.1f)),
                new Node("Host", Layout.At(0, 0, host, host).Move(4, -host * 0.05f)) { new Picture(look.Host) { Touchable = false } },
                new Node("Key art", Layout.Fill()) { KeyArt },
            },
            new Node("Rim", Layout.Fill()) { new Panel(look.Rim) { Touchable = false } },
        };
    }

    public Node Node { get; }

    /// <summary>Covers the scene while it has a picture.</summary>
    public Picture KeyArt { get; }

    /// <summary>Returns the banner, with a round seal in its corner if there are words for one.</summary>
    public Node WithSeal(LocalizedText? words)
    {
        if (words is { } text) Node.Add(OfferTags.Seal(text, Layout.At(1, 1, 200, 200).Move(14, -22)));
        return Node;
    }
}
