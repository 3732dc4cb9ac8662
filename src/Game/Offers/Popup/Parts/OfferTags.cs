using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>The red labels that name a discount or the best choice.</summary>
static class OfferTags
{
    const float Height = 64;

    static readonly PanelStyle pill =
        Surfaces.Close with { Roundness = 0.5f, EdgeHeight = 6, Border = Color.White, BorderWidth = 4, Shadow = 6, Gloss = 0 };

    public static Node Seal(LocalizedText words, Layout layout)
    {
        var seal = new Node("Discount", layout)
        {
            new Panel(pill with { BorderWidth = 9, EdgeHeight = 8 }) { Touchable = false },
            new Node("Text", Layout.Fill(20, 30, 20, 36))
            {
                new Label(Theme.OnColor(Theme.Heading.Size, pill), words) { Lines = 2, Touchable = false },
            },
        };
        seal.Rotation = -10;
        return seal;
    }

    /// <summary>Sits on the upper edge of a card.</summary>
    /// <param name="x">0 at the left end, 1 at the right one.</param>
    public static Node Pill(LocalizedText words, float width, float x) =>
        new("Tag", Layout.At(x, 1, width, Height).Move((0.5f - x) * 48, Height * 0.42f))
    {
        new Panel(pill) { Touchable = false },
        new Node("Text", Layout.Fill(14, 2, 14, 8)) { new Label(Theme.OnColor(Theme.Small.Size, pill), words) { Touchable = false } },
    };
}
