using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

/// <summary>The player levels: what it takes to leave each, and what that brings.</summary>
public sealed class ConfiguratorReputationRewards() : Configurator<BalanceDocuments.RemoteReputationReward[]>(BalanceDocuments.PlayerLevels)
{
    const int FirstLevel = 1;

    public override void ResetConfig() => CurrencyManager.expSystem?.ResetConfig();

    protected override void Import(string id, BalanceDocuments.RemoteReputationReward[] record)
    {
        Require(record.Length > 0, "empty config");
        var experience = CurrencyManager.expSystem ?? throw new ParsingException("there is no experience system yet");
        experience.OverrideConfig(new(FirstLevel, [.. record.Select(static (level, index) => new PlayerLevelReward(level.targetExp, ItemsOf(level.rewardItems, index + 1)))]));
    }

    protected override string NoRecord(string id) => $"Config with ID {id} not found in {Key}";

    static List<ItemObject> ItemsOf(ItemPack[] packs, int level)
    {
        var items = new List<ItemObject>();
        foreach (var pack in packs)
        {
            if (!pack.CheckIfEligible() || pack.GetItemObject() is not { } item) throw new ParsingException($"Item {pack.s} at level {level} is not valid");
            items.AddRange(Enumerable.Repeat(item, pack.x));
        }

        return items;
    }
}
