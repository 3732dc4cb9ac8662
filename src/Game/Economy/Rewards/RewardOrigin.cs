namespace Kestova.Game.Economy;

/// <summary>Where a reward comes from, as the currencies report it. It is stored with a reward that has to wait.</summary>
public sealed record RewardOrigin(EnumCurrencySourceType sourceType, EnumCurrencySource source)
{
    public static RewardOrigin Unknown { get; } = new(EnumCurrencySourceType.Unknown, EnumCurrencySource.Unknown);

    /// <summary>The purchase or offer that gave it, or another custom source name.</summary>
    public string pathCustom { get; init; } = "";

    /// <summary>Whether it was paid for with money.</summary>
    public bool isFromIap { get; init; }

    /// <summary>Whether it was paid for with a video.</summary>
    public bool isFromAds { get; init; }

    public string activityVariant { get; init; } = "";

    /// <summary>The level of the workshop that gave it, or -1.</summary>
    public int wsMilestone { get; init; } = -1;

    public EventTokenEarnData.CurrencySource tokenSource { get; init; } = EventTokenEarnData.CurrencySource.untracked;

    /// <summary>What the photos of an album chest report.</summary>
    public SenderAlbumsEvents.SourceOfRewards photoSource { get; init; } = SenderAlbumsEvents.SourceOfRewards.Other;

    /// <summary>What the second half reports, with the chest's name, when the player pays to double it; null if that is no different.</summary>
    public RewardOrigin? whenDoubled { get; init; }

    public static implicit operator RewardOrigin(EnumCurrencySourceDataContainer source) => new(source.sourceType, source.source);
}
