namespace Kestova.Game.Ui;

/// <summary>The built-in text styles that remote data can refer to by name.</summary>
public static class FontStylesUI
{
    static readonly Dictionary<string, TextStyle> styles = new()
    {
        ["gold"] = Shaded("#FFF6C2", "#FFB21E", "#8A4A10"),
        ["ember"] = Shaded("#FFEBB8", "#FF8040", "#A8321A"),
        ["berry"] = Shaded("#FFEAF5", "#FF7DB8", "#A32567"),
        ["dusk"] = Shaded("#F6EDFF", "#BC93FF", "#5A34A0"),
        ["river"] = Shaded("#EFFBFF", "#6CC6FF", "#1B5FA8"),
        ["leaf"] = Shaded("#F6FFDC", "#9BE15A", "#2F7416"),
        ["snow"] = Theme.Title with { Outline = Theme.Ink },
        ["cream"] = Theme.Title with { Color = Theme.Ink, Outline = "#FFF6DC" },
        ["heading"] = Theme.Heading,
        ["text"] = Theme.Body,
        ["faint"] = Theme.Faint,
        ["caption"] = Theme.Caption,
    };

    public static IReadOnlyCollection<string> Ids => styles.Keys;

    /// <summary>An empty name changes nothing; an unknown one is logged and changes nothing either.</summary>
    public static void ApplyStyleForSingleStyleText(this Label label, string id) => label.Style = Find(id) ?? label.Style;

    /// <summary>Applies one style's letters and another style's outline to the label.</summary>
    public static void ApplyStyleForDoubleFonts(this Label label, string baseText, string outline)
    {
        if (Find(outline) is { } around && Find(baseText) is { } letters) label.Style = letters with { SecondOutline = around.Outline };
    }

    static TextStyle? Find(string id)
    {
        if (styles.TryGetValue(id.Trim(), out var style)) return style;
        if (id.Length > 0) Log.Error($"Font Style for parent not found! id:{id}");
        return null;
    }

    static TextStyle Shaded(Color head, Color foot, Color outline) => Theme.Title with { Color = head, BottomColor = foot, Outline = outline };
}
