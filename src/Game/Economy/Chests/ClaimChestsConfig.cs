using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>Whether and at what price the player may double the rewards of a chest type.</summary>
public sealed class ClaimChestsConfig
{
    const string Key = "chests_config";

    /// <summary>The kind's name.</summary>
    public string id = "";

    public string claim_mode_x2 = "";

    /// <summary>In gems.</summary>
    public int claim_price;

    public ChestClaimType GetKind() => Enum.TryParse<ChestClaimType>(id, out var kind) ? kind : ChestClaimType.Unknown;

    public ClaimModeX2 GetClaimMode() => Enum.TryParse<ClaimModeX2>(claim_mode_x2, out var mode) ? mode : ClaimModeX2.off;

    /// <summary>The kind's name in analytics.</summary>
    public string GetAnalyticsKeyKind() => GetKind() switch
    {
        ChestClaimType.Unknown => "",
        ChestClaimType.TowerOfFortune => "CH_HotPlates",
        ChestClaimType.PiggyBank => "piggy_bank",
        ChestClaimType.WorkshopLeaderboard => "WorkshopLeaderboard",
        var kind => $"CH_{kind}",
    };

    /// <summary>The settings for a chest type. A type without a record can't be doubled.</summary>
    internal static ClaimChestsConfig For(ChestClaimType kind)
    {
        if (Array.Find(FlexValues.GetObject<ClaimChestsConfig[]>(Key) ?? [], config => config.GetKind() == kind) is { } found) return found;
        DebugEx.LogException(LogModule.Configs, $"Can't find config for {kind}. Use default");
        return new() { id = kind.ToString() };
    }
}

public enum ClaimModeX2
{
    off,

    /// <summary>The rewards are doubled for watching an ad.</summary>
    rv,
    gems,
}
