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

    /// <summary>What exactly it is for, such as one order; only the log names it.</summary>
    public string cause { get; init; } = "";

    public static implicit operator RewardOrigin(EnumCurrencySourceDataContainer source) => new(source.sourceType, source.source);

    /// <summary>An origin that the reports don't know, and only the log names.</summary>
    public static RewardOrigin For(string cause) => Unknown with { cause = cause };

    /// <summary>The known parts in words for the log.</summary>
    public string Describe()
    {
        string[] parts =
        [
            cause,
            sourceType is EnumCurrencySourceType.Unknown ? "" : $"{sourceType}",
            source is EnumCurrencySource.Unknown or EnumCurrencySource.Custom ? "" : $"{source}",
            pathCustom,
        ];
        return string.Join(' ', parts.Where(static part => part.Length > 0).Distinct().DefaultIfEmpty("unknown"));
    }
}
