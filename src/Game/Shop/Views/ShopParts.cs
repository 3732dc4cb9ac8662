using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>What the sections of the shop are built from.</summary>
public static class ShopParts
{
    public const float PlateWidth = 1176, CardWidth = 348, Gap = 20;

    /// <summary>Between the cards and the sides of the list.</summary>
    public const float Margin = 10;

    const int ITEMS_PER_ROW = 3;

    /// <summary>A section's name on a ribbon of its own colour.</summary>
    public static Node Header(LocalizedText title, PanelStyle surface)
    {
        var ribbon = Ribbon.Build(new Label(Theme.OnColor(Theme.Heading.Size, surface), title), Layout.Size(780, 128));
        Ribbon.Paint(ribbon, surface with { Roundness = Surfaces.Ribbon.Roundness });
        return ribbon;
    }

    /// <summary>Holds cards of that height, three in a row.</summary>
    public static Node Cards(float height) =>
        new("Cards", Layout.Top(0)) { new Grid(ITEMS_PER_ROW, new(CardWidth, height)) { Spacing = Gap }, new Fit(width: false) };

    /// <summary>A row across the section: a picture, a heading above a text, and a button at the right.</summary>
    public static Node Banner(string name, Component picture, LocalizedText title, LocalizedText text, Node button)
    {
        button.Layout = Layout.At(1, 0.5f, 280, 112).Move(-30, 4);
        return new(name, Layout.Top(250, Margin))
        {
            new ReadingOrder(),
            new Panel(Surfaces.Bubble),
            new Node("Picture", Layout.At(0, 0.5f, 190, 190).Move(26, 4)) { picture },
            new Node("Title", Layout.Fill(240, 22, 330, 156)) { new Label(Theme.Heading, title) { Align = new(0, 0.5f) } },
            new Node("Text", Layout.Fill(240, 92, 330, 26)) { new Label(Theme.Faint, text) { Align = new(0, 1), Lines = 0 } },
            button,
        };
    }

    /// <summary>A small label on the upper edge of a card.</summary>
    public static Node Tag(LocalizedText words, PanelStyle surface, Layout layout) => new("Tag", layout)
    {
        new Panel(surface with { Roundness = 0.5f, EdgeHeight = 6, Shadow = 4 }) { Touchable = false },
        new Node("Words", Layout.Fill(18, 2, 18, 8)) { new Label(Theme.OnColor(Theme.Small.Size, surface), words) { Touchable = false } },
    };

    internal static Node Column(string name, float spacing) =>
        new(name, Layout.Top(0)) { new Column { Spacing = spacing, Align = new(0.5f, 1) }, new Fit(width: false) };

    internal static Node Glow(Layout layout) =>
        new("Glow", layout) { new Picture("particles/glow.svg") { Tint = "#FFD770", Touchable = false } };

    internal static LocalizedText Text(string key) => MergeLocalization.Localized(key);
}
