/*
 * Checks the workshops' remote configuration against the resources pack and describes each fault
 * in words, without repairing anything. Each variant is checked for its type, scores, percentages,
 * board, rewards, pictures and texts; then the leaderboards' schedule, records and opponents are
 * compared with one another. The faults of a variant or a leaderboard begin with its id, and an
 * empty result means that none was found.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Workshops;

/// <summary>Validates that workshops and their leaderboards can be shown, won and paid. They are remote values, so it needs a running game.</summary>
public static class WorkshopRules
{
    public static IEnumerable<string> FaultsOf(ResourcesPack pack)
    {
        var config = WorkshopConfig.Read();
        // The spreads run all the checks before this returns. Distinct drops repeats, as when two
        // levels give the same unknown reward.
        return
        [
            .. config.variants.CountBy(static variant => variant.variantID).Where(static id => id.Value > 1).Select(static id => $"{id.Key} is there twice"),
            .. config.variants.SelectMany(variant => FaultsOf(variant, config, pack).Distinct().Select(fault => $"{variant.variantID} {fault}")),
            .. FaultsOfLeaderboards(config).Distinct(),
        ];
    }

    static IEnumerable<string> FaultsOf(WorkshopData variant, WorkshopConfig config, ResourcesPack pack)
    {
        if (config.GetTitleByIdxFromConfig(variant.field.fieldGroup.Subtype) == "") yield return "has a type that isn't listed";
        // Exists looks at scores beyond the last level too, and HasAllScores also fails for a
        // variant without levels.
        if (!variant.HasAllScores || variant.scores.Exists(static score => score < 1)) yield return "needs a score above 0 for each level";
        if (variant.percentByEpisode.Any(static percent => percent < 1)) yield return "needs a percentage above 0 for each episode";
        if (!CanEarnExperience(variant.field, pack)) yield return "has nothing on its field that leads to experience";

        foreach (var fault in FieldRules.FaultsOf(variant.field, pack)) yield return fault;
        foreach (var fault in variant.rewards.SelectMany(static level => FaultsOf(level.items, WorkshopRewardElement.MaxRewards))) yield return fault;
        foreach (var name in variant.SpriteNames.Where(static name => !Stage.Current.Pictures.Has(name))) yield return $"lacks the picture '{name}'";

        string[] keys = [variant.nameTitle, variant.tabDescription, variant.welcomeScreenDes, variant.welcomeScreenTip];
        var known = CsvToJson.ParseCSV(pack.localizationTableDefault, ',').Select(static row => row[0]);
        // Except works on sets, so a key used for two texts is reported once. An empty key passes.
        foreach (var key in keys.Except(known).Where(static key => key.Length > 0)) yield return $"lacks the text {key}";
    }

    /// <summary>
    /// Starts from tiles whose item is neither locked nor boxed and tests what their containers can
    /// drop; one suitable drop is enough. The items on the tiles aren't tested themselves.
    /// </summary>
    static bool CanEarnExperience(FieldData field, ResourcesPack pack) => (
        from tile in field.tiles
        where tile?.itemTileData is { isLocked: false, isBoxed: false }
        from drop in pack.GetItemObjectByCode(tile.itemTileData!.itemCode)?.currentItemData.containerItemsReferences ?? []
        select pack.GetItemObjectByCode(drop.itemCode)?.currentItemData).Any(LeadsToExperience);

    /// <summary>
    /// Climbs the merge chain one order at a time: if only order 3 gives experience, a drop of
    /// order 1 counts by way of 2. It ends where CanMerge isn't true or the next item is missing.
    /// </summary>
    static bool LeadsToExperience(ItemData? item) => item is not null
        && (item.consumableType is ConsumableType.workshopExperience
            || item.dropsExp?.GetItemObject()?.currentItemData.consumableType is ConsumableType.workshopExperience
            || (item.chain?.CanMerge(item.Order) is true && LeadsToExperience(item.chain.GetItemAt(item.Order + 1)?.currentItemData)));

    static IEnumerable<string> FaultsOfLeaderboards(WorkshopConfig workshops)
    {
        var (records, tunings) = (WorkshopLeaderboardConfig.Read().records, WorkshopLeaderboardBotsConfig.Read().configs);
        foreach (var entry in WorkshopLeaderboardScheduleConfig.Read().entries)
        {
            if (workshops.FindVariantFromConfig(entry.wsId) is null) yield return $"{entry.wsId} has a leaderboard, but is no workshop";
            if (!records.Any(record => record.id == entry.lbId)) yield return $"{entry.lbId} is no leaderboard";
        }

        foreach (var record in records)
        {
            if (!tunings.Any(tuning => tuning.id == record.botId && tuning.IsUsable())) yield return $"{record.id} has no usable opponents";

            var ranks = WorkshopLeaderboardConfig.ParseRewards(record);
            foreach (var fault in ranks.SelectMany(static rank => FaultsOf(rank.itemPacks, WorkshopLeaderboardInProgressParticipantElement.MaxRewards)))
            {
                yield return $"{record.id} {fault}";
            }
        }
    }

    static IEnumerable<string> FaultsOf(List<ItemPack> rewards, int most)
    {
        // The loop below runs even if this fails, so a row that is too long also reports its bad
        // rewards.
        if (rewards.Count == 0 || rewards.Count > most) yield return $"needs 1 to {most} rewards in each row";
        foreach (var reward in rewards.Where(static reward => reward.x < 1 || reward.Kind is RewardType.Unknown))
        {
            yield return $"gives '{reward.s}', which is no reward";
        }
    }
}
