/*
 * Marks the missing-document message of a season's configurator with the word configPool.
 */
namespace Kestova.Game.Config;

/// <summary>Changes one season.</summary>
public abstract class SeasonConfigurator<TRecord>(RemoteDocument<Dictionary<string, TRecord>> document) : Configurator<TRecord>(document)
{
    protected override string NoDocument => $"configPool {base.NoDocument}";
}
