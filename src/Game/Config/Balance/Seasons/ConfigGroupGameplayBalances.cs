namespace Kestova.Game.Config;

/// <summary>The config group for seasons. It prepares them for a balance, but no balance changes them yet.</summary>
public sealed class ConfigGroupGameplayBalances : IConfigGroup
{
    public ConfigGroupGameplayBalances(ResourcesPack resourcesPack)
    {
        foreach (var season in resourcesPack.seasonsConfig.config.seasonsList)
        {
            season.Init();
            configurators[season.seasonName] =
            [
                new ConfiguratorEpisodes(season),
                new ConfiguratorFieldInitial(resourcesPack, season),
                new ConfiguratorEpisodeKeyart(season),
                new ConfiguratorEpisodePuzzle(season),
            ];
        }

        BalanceDocuments.Episodes.Bind();
        BalanceDocuments.SeasonFields.Bind();
        BalanceDocuments.Keyarts.Bind();
        BalanceDocuments.Puzzles.Bind();
        BalanceDocuments.Seasons.Bind();
    }

    /// <summary>The configurators of each season, by season name.</summary>
    public Dictionary<string, IConfigurator[]> configurators { get; } = [];

    public bool TryApply(out string errorMessage)
    {
        errorMessage = "";
        return true;
    }
}
