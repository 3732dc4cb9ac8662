using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Ads;

/// <summary>Who is offered the partner's account link, and what linking and the partner's milestones pay.</summary>
public sealed record AlmediaConfig
{
    public const string CONFIG_KEY = "almedia_link_config";

    public bool isActive { get; init; }

    public int level_from { get; init; }

    public int session_from { get; init; }

    public bool use_sdk_webview { get; init; } = true;

    /// <summary>The partner's page, for when its reward hub can't be shown.</summary>
    public string default_url { get; init; } = "";

    public AlmediaLinkingConfig? link { get; init; }

    public AlmediaEarnTabConfig? earn_tab { get; init; }

    public bool IsOpenToPlayer => isActive && ProfileStorage.numLevels >= level_from && ApplicationValues.sessionId >= session_from;

    /// <summary>Only the first of the listed rewards is paid for linking.</summary>
    public ItemPack? LinkReward => link?.rewards?.FirstOrDefault();

    public static AlmediaConfig Load() => FlexValues.GetObject<AlmediaConfig>(CONFIG_KEY) ?? new();
}

public sealed record AlmediaLinkingConfig(List<ItemPack>? rewards = null, AlmediaLinkingPopupConfig? popup = null);

/// <param name="showCap">Negative for no cap.</param>
public sealed record AlmediaLinkingPopupConfig(int showCap = -1);

public sealed record AlmediaEarnTabConfig(List<ItemPack>? rewards = null, AlmediaEarnTabPopupConfig? popup = null);

/// <param name="show_cap">Negative for no cap.</param>
public sealed record AlmediaEarnTabPopupConfig(bool isActive = false, int level_from = 0, int show_cap = -1);
