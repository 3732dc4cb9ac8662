using Kestova.Engine;

namespace Kestova.Game.Ui;

/// <summary>The colours, letters and surfaces of Cobble Ford. Views take their look from here and never from numbers of their own.</summary>
public static class Theme
{
    /// <summary>The size that all views are made for, in canvas units.</summary>
    public const float Width = 1242, Height = 2208;

    public static readonly Color Ink = "#6B3A17";
    public static readonly Color FaintInk = "#A3703F";
    public static readonly Color Good = "#2F8A1E";

    /// <summary>What everything behind a popup sinks into.</summary>
    public static readonly Color Dusk = new(0.11f, 0.06f, 0.02f, 0.6f);

    static readonly (string Language, string File)[] everywhere =
    [
        ("ja", "MPLUSRounded1c_800ExtraBold.ttf"),
        ("zh", "NotoSansSC_800ExtraBold.ttf"),
        ("zh-Hant", "NotoSansTC_800ExtraBold.ttf"),
        ("ko", "NotoSansKR_800ExtraBold.ttf"),
        ("ar", "BalooBhaijaan2_800ExtraBold.ttf"),
    ];

    public static readonly Font Black = new("Nunito_900Black.ttf", everywhere);
    public static readonly Font Bold = new("Nunito_800ExtraBold.ttf", everywhere);

    public static readonly TextStyle Title = OnColor(88, Surfaces.Ribbon);
    public static readonly TextStyle Heading = new(Black, 56, Ink);
    public static readonly TextStyle Body = new(Bold, 46, Ink);
    public static readonly TextStyle Small = new(Black, 36, Ink);
    public static readonly TextStyle Faint = new(Bold, 36, FaintInk);
    public static readonly TextStyle Number = new(Black, 46, Ink);

    /// <summary>White letters on a coloured surface carry the colour of its lower edge around them.</summary>
    public static TextStyle OnColor(float size, PanelStyle surface) => new(Black, size, Color.White) { Outline = surface.Edge };
}
