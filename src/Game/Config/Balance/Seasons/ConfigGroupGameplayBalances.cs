namespace Kestova.Game.Config;

/// <summary>The seasons. They are made ready for a balance, but none changes them yet.</summary>
public sealed class ConfigGroupGameplayBalances : IConfigGroup
{
    public ConfigGroupGameplayBalances(ResourcesPack resourcesPack)
    {
        foreach (var season in resourcesPack.seasonsConfig.config.seasonsList)
        {
            season.Init();
            configurators[season.seasonName] = [new ConfiguratorEpisodes(season), new ConfiguratorFieldInitial(resourcesPack, season), new ConfiguratorEpisodeKeyart(season), new ConfiguratorEpisodePuzzle(season)];
        }

        BalanceDocuments.Episodes.Bind();
        BalanceDocuments.SeasonFields.Bind();
        BalanceDocuments.Keyarts.Bind();
        BalanceDocuments.Puzzles.Bind();
        BalanceDocuments.Seasons.Bind();
    }

    /// <summary>What can change a season, by its name.</summary>
    public Dictionary<string, IConfigurator[]> configurators { get; } = [];

    public bool TryApply(out string errorMessage)
    {
        errorMessage = "";
        return true;
    }
}
