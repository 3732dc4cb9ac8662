using Kestova.Game.Values;

namespace Kestova.Game.Platform;

public enum GeneralAchievementType
{
    Unknown,
    CompleteLevel,
    PassFtue,
    EarnXpLevel,
    EarnStars,
    ExpandInventory,
}

public sealed class GeneralAchievementEntry
{
    /// <summary>The game's own name of it, for the log.</summary>
    public string internalAnalyticsId = "";

    /// <summary>Its id in the games service.</summary>
    public string googleId = "";

    /// <summary>A <see cref="GeneralAchievementType"/> by name or number.</summary>
    public string type = "";

    public string targetValue = "";

    public override string ToString() => $"{internalAnalyticsId} ({googleId})";
}

/// <summary>Which achievements there are, and when each is reached.</summary>
public sealed class GeneralAchievementsRemoteConfig
{
    const string CONFIG_KEY = "general_achievements_balance_config";

    public List<GeneralAchievementEntry>? entries;

    public static GeneralAchievementsRemoteConfig Load() => FlexValues.GetObject<GeneralAchievementsRemoteConfig>(CONFIG_KEY) ?? new();

    public IEnumerable<GeneralAchievementEntry> GetEntriesByType(GeneralAchievementType type) =>
        (entries ?? []).Where(entry => Enum.TryParse<GeneralAchievementType>(entry.type, ignoreCase: true, out var own) && own == type);
}
