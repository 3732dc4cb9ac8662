/*
 * Turns a remote record of item codes into bubble rules and puts them in place of the current
 * overrides in the resource pack's bubble config.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>Configures which merges may leave a bubble, and its price.</summary>
public sealed class ConfiguratorBubbles(ResourcesPack resourcesPack) : Configurator<Dictionary<string, RemoteBubbleConfig>>(BalanceDocuments.Bubbles)
{
    public override void ResetConfig() => resourcesPack.bubblesConfig.RemoveConfig();

    protected override void Import(string id, Dictionary<string, RemoteBubbleConfig> record)
    {
        // ToList runs the lookups now. Left lazy, an unknown code would throw only after the reset
        // below had removed the old rules.
        var rules = record.Select(entry => RuleOf(entry.Key, entry.Value)).ToList();
        ResetConfig();
        rules.ForEach(rule => resourcesPack.bubblesConfig.OverrideConfig(rule.item.GetItemCode(), rule));
    }

    BubbleConfig RuleOf(string code, RemoteBubbleConfig config) =>
        new(resourcesPack.GetItemObjectByCode(code) ?? throw new ParsingException($"Item not found for code: {code}"), config.price, config.chance);
}
