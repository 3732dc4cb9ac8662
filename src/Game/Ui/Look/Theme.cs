namespace Kestova.Game.Ui;

/// <summary>The game's colours and text styles. Views use these instead of their own values.</summary>
public static class Theme
{
    /// <summary>The size that all views are made for, in canvas units.</summary>
    public const float Width = 1242, Height = 2208;

    const float LogoSize = 190, TitleSize = 88, HeadingSize = 56, BodySize = 46, SmallSize = 36;

    public static readonly Color Ink = "#6B3A17";
    public static readonly Color FaintInk = "#A3703F";
    public static readonly Color Good = "#2F8A1E";

    /// <summary>The backdrop behind popups.</summary>
    public static readonly Color Scrim = new(0.11f, 0.06f, 0.02f, 0.6f);

    /// <summary>The pictures that texts name by number: time, gems, coins and energy.</summary>
    public static readonly string[] Icons = ["⏳", "💎", "🪙", "energy"];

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

    public static readonly TextStyle Title = OnColor(TitleSize, Surfaces.Ribbon);

    /// <summary>The game's own name, where it stands by itself.</summary>
    public static readonly TextStyle Logo = OnColor(LogoSize, Surfaces.Ribbon) with { Shadow = Scrim };

    public static readonly TextStyle Heading = new(Black, HeadingSize, Ink);
    public static readonly TextStyle Body = new(Bold, BodySize, Ink);
    public static readonly TextStyle Number = new(Black, BodySize, Ink);
    public static readonly TextStyle Small = new(Black, SmallSize, Ink);
    public static readonly TextStyle SmallGood = Small with { Color = Good };
    public static readonly TextStyle Faint = new(Bold, SmallSize, FaintInk);

    /// <summary>White text that is readable on any background.</summary>
    public static readonly TextStyle Caption = new(Black, SmallSize, Color.White) { Outline = Ink, OutlineWidth = 0.26f };

    /// <summary>The same for longer text.</summary>
    public static readonly TextStyle Hint = Caption with { Size = BodySize };

    /// <summary>White text for a coloured panel, outlined in the panel's edge colour.</summary>
    public static TextStyle OnColor(float size, PanelStyle surface) => new(Black, size, Color.White) { Outline = surface.Edge };

    /// <summary>The largest button text style that fits that height.</summary>
    public static TextStyle OnButton(float height, PanelStyle surface) => OnColor(
        height switch { >= 150 => TitleSize, >= 96 => HeadingSize, >= 76 => BodySize, _ => SmallSize },
        surface);
}
