using Kestova.Game.Values;

namespace Kestova.Game.Ui;

/// <summary>Holds the remote text styles by placement.</summary>
public static class StylizedTextManager
{
    static readonly Dictionary<string, TextStyleData> textStyleDataPool = [];
    static Dictionary<string, string> placementStyleMap = [];

    /// <summary>Reads the remote styles. Existing texts keep their current style.</summary>
    public static void Init()
    {
        ResetAll();
        if (FlexValues.GetObject<TextStyleData[]>("text_style_pool") is { } styles) Fill(styles);
        else Log.Warning("No text style data found in FlexValues.");

        if (FlexValues.GetObject<Dictionary<string, string>>("text_style_map") is not { } map)
        {
            // An empty map, which is the default, reads as none.
            if (FlexValues.GetString("text_style_map").Trim() != "{}") Log.Warning("No placement-style map found in FlexValues.");
            return;
        }

        placementStyleMap = map;
        Log.Info($"Loaded {map.Count} placement-style mappings.");
    }

    /// <summary>Returns null for a placement without a remote style.</summary>
    internal static TextStyleData? FindStyle(string placement)
    {
        if (placement.Length == 0 || placementStyleMap.Count == 0) return null;
        if (!placementStyleMap.TryGetValue(placement, out var id))
        {
            Log.Warning($"No style mapping found for placement '{placement}'.");
            return null;
        }

        if (textStyleDataPool.TryGetValue(id, out var style)) return style;
        Log.Warning($"Style with id '{id}' not found for placement '{placement}'.");
        return null;
    }

    internal static void ResetAll()
    {
        textStyleDataPool.Clear();
        placementStyleMap = [];
    }

    static void Fill(TextStyleData[] styles)
    {
        foreach (var style in styles) textStyleDataPool[style.id] = style;
    }
}

/// <summary>A named text style.</summary>
public sealed class TextStyleData : OfferFontStyle
{
    public string id = "";
}
