using Kestova.Game.Values;

namespace Kestova.Game.Skins;

/// <summary>Follows the remote value that says which skin each place wears. Views ask when they are built.</summary>
public sealed class UIReskinConfigController
{
    const string RESKIN_CONFIG = "ui_reskin_config";

    static readonly Dictionary<SkinLocation, SkinID> currentSkins = [];

    public UIReskinConfigController()
    {
        ParseConfig();
        FlexValues.onUpdated += ParseConfig;
    }

    public static SkinID GetSkinForLocation(SkinLocation location) => currentSkins.GetValueOrDefault(location);

    public static void ResetAll()
    {
        FlexValues.onUpdated -= ParseConfig;
        currentSkins.Clear();
    }

    /// <summary>Skips entries with unknown names. Of two entries for one place, the later one wins.</summary>
    static void ParseConfig()
    {
        if (FlexValues.GetObject<List<SkinConfig>>(RESKIN_CONFIG) is not { } entries)
        {
            DebugEx.LogException(LogModule.Configs, "UIReskinConfigController: Incorrect Skin Value!");
            return;
        }

        currentSkins.Clear();
        foreach (var entry in entries)
        {
            if (TryParse(entry.skinLocation, out SkinLocation location) && TryParse(entry.skinID, out SkinID skin)) currentSkins[location] = skin;
        }
    }

    static bool TryParse<T>(string? text, out T value) where T : struct, Enum => Enum.TryParse(text, out value) && Enum.IsDefined(value);

    public sealed record SkinConfig(string? skinLocation, string? skinID);
}
