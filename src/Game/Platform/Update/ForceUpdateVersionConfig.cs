using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>Which versions of the game may still be played, and which is the newest.</summary>
public sealed class ForceUpdateVersionConfig
{
    const string Key = "force_update_config";

    public string version_min_supported = "";
    public string version_latest = "";

    public static ForceUpdateVersionConfig Current => FlexValues.GetObject<ForceUpdateVersionConfig>(Key, JsonUtil.SerializerMode.Fast) ?? new();
}
