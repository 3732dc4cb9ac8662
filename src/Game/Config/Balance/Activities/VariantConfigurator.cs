/*
 * Gives configurators of a single variant their variant id and the artefacts config to override,
 * while Configurator does the lookup and error handling.
 */
using Kestova.Game.Activities;

namespace Kestova.Game.Config;

/// <summary>Configures one variant of an activity. A failure disables only that variant.</summary>
public abstract class VariantConfigurator<TRecord>(string variantId, ArtefactsConfig artefacts, string key, Func<IReadOnlyDictionary<string, TRecord>?> read)
    : Configurator<TRecord>(key, read)
{
    /// <summary>
    /// Passes Read itself and not its result, so the document is read at import and not at
    /// construction.
    /// </summary>
    protected VariantConfigurator(string variantId, ArtefactsConfig artefacts, RemoteDocument<Dictionary<string, TRecord>> document)
        : this(variantId, artefacts, document.Key, document.Read) { }

    protected string VariantId => variantId;

    protected ArtefactsConfig Artefacts => artefacts;

    /// <summary>
    /// Only refusals are lowered to warnings; other exceptions are still logged as errors by
    /// ImportConfig.
    /// </summary>
    protected override void Report(string problem) => Log.Warning($"[{GetType().Name}] {problem}");
}
