namespace Kestova.Services;

/// <summary>What the mediation knows about one ad.</summary>
public sealed record AdInfo(string AdUnitId)
{
    public const string RewardedFormat = "REWARDED", InterstitialFormat = "INTER", BannerFormat = "BANNER";

    public string? Format { get; init; }

    public string? NetworkName { get; init; }

    public string? NetworkPlacement { get; init; }

    /// <summary>Where in the game it was shown.</summary>
    public string? Placement { get; init; }

    public string? CreativeId { get; init; }

    public string? DspName { get; init; }

    /// <summary>In US dollars; negative when the network has named no price.</summary>
    public double Revenue { get; init; } = -1;

    public string? RevenuePrecision { get; init; }

    public long LatencyMillis { get; init; }

    public WaterfallInfo? Waterfall { get; init; }
}

/// <summary>The list of networks that an ad was found by, and the A/B test that the list belongs to.</summary>
public sealed record WaterfallInfo(string? Name, string? TestName, long LatencyMillis = 0);

/// <summary>Why an ad couldn't be loaded or shown.</summary>
public sealed record AdError(AdErrorCode Code, string? Message = null)
{
    public const int NoNetworkCode = -1;

    public int MediatedNetworkErrorCode { get; init; } = NoNetworkCode;

    public string? MediatedNetworkErrorMessage { get; init; }

    public string? LoadFailureInfo { get; init; }

    public long LatencyMillis { get; init; }
}

public enum AdErrorCode
{
    Unspecified,
    NoFill,
    NotReady,
    AlreadyShowing,
    DisplayFailed,
}

/// <summary>What the mediation says that a watched ad is worth to the player.</summary>
public readonly record struct AdReward(string? Label, int Amount)
{
    public bool IsValid => !string.IsNullOrEmpty(Label) && Amount > 0;
}
