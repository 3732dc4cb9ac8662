/*
 * Checks activity files and yields each fault as the end of a sentence, which the caller completes
 * with the file and the activity. All kinds share the checks of the kind's name and of the variant
 * ids; merge_treasures has rules of its own. Side jobs are checked further: each variant's field,
 * pictures and goals, then the reward tables. The checks run lazily, as the caller enumerates
 * them.
 */
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

/// <summary>Validates that the built-in activities can be shown, won and paid.</summary>
static class ActivityRules
{
    public static IEnumerable<string> FaultsOf(ActivityFile file, ResourcesPack pack)
    {
        if (!Enum.GetNames<ActivityTypeID>().Contains(file.activityID)) yield return "is no kind of activity";
        foreach (var id in file.variants.CountBy(static variant => variant.variantID).Where(static id => id.Value > 1))
        {
            yield return $"has the variant {id.Key} more than once";
        }

        if (file.activityID == nameof(ActivityTypeID.merge_treasures))
        {
            foreach (var fault in MergeTreasuresRules.FaultsOf(file, pack)) yield return fault;
        }

        // The rules from here on apply to side jobs only.
        if (file.activityID != nameof(ActivityTypeID.sidejob)) yield break;

        foreach (var variant in file.variants)
        {
            foreach (var fault in FaultsOfSidejob(variant, file.resources, pack)) yield return $"{variant.variantID} {fault}";
        }

        // Each id that the game may ask for needs its rewards; extra ids are no fault here.
        foreach (var id in ActivitiesRewardsBalance.ActualRewardsIds.Except(file.actualRewards.Keys)) yield return $"lacks the rewards {id}";
        foreach (var (id, rewards) in file.actualRewards.Concat(file.replacementRewards))
        {
            // The same bad reward often recurs over many episodes, so it is reported once per
            // table.
            foreach (var fault in FaultsOf(rewards, pack).Distinct()) yield return $"{id} {fault}";
        }

        if (file.resources is not { welcomeBubbleText.Count: > 0 }) yield return "needs a welcomeBubbleText";
    }

    static IEnumerable<string> FaultsOfSidejob(ActivityFile.Variant variant, SidejobResourcesConfig? resources, ResourcesPack pack)
    {
        // The later checks all need the field, so a variant without one gets this fault alone.
        if (variant.field is null || pack.FindField(new(variant.field)) is not { } field)
        {
            yield return "has no field";
            yield break;
        }

        if (resources?.TryGetVariant(field.fieldGroup) is not { } look) yield return "has no host in the resources";
        else foreach (var picture in MissingPictures(look)) yield return $"names the picture '{picture}', which doesn't exist";

        if (variant.goals.Length == 0) yield return "wants nothing";
        // Goals are compared by chain, not by item, since merging leads from a dropped item to
        // later ones in its chain. A goal for the fourth item is fine if a container drops the
        // first.
        var obtainable = ChainsDroppedOn(field, pack);
        foreach (var goal in variant.goals)
        {
            if (goal.x < 1 || pack.GetItemObjectByCode(goal.s) is not { } item) yield return $"wants '{goal.s}', which is no item or has no amount";
            else if (!obtainable.Contains(item.currentItemData.ChainName)) yield return $"wants '{goal.s}', which nothing on its field gives";
        }
    }

    /// <summary>
    /// Without a widget badge the plain badge is checked in its place.
    /// </summary>
    static IEnumerable<string> MissingPictures(SidejobVariantResources look) =>
        new[] { look.mainPortrait, look.sadPortrait, look.badge, look.widgetBadge ?? look.badge }.Where(static name => !Stage.Current.Pictures.Has(name));

    /// <summary>
    /// Looks only at tiles that are neither locked nor boxed, and one step deep: what a dropped
    /// container would drop in turn isn't followed.
    /// </summary>
    static HashSet<string> ChainsDroppedOn(FieldData field, ResourcesPack pack) =>
    [
        .. from tile in field.tiles
           where tile?.itemTileData is { isLocked: false, isBoxed: false }
           from drop in pack.GetItemObjectByCode(tile.itemTileData!.itemCode)?.currentItemData.containerItemsReferences ?? []
           select pack.GetItemObjectByCode(drop.itemCode)?.currentItemData.ChainName ?? "",
    ];

    static IEnumerable<string> FaultsOf(RemoteActivitiesRewards rewards, ResourcesPack pack)
    {
        // Counts the episodes of all seasons together, and missing seasons or episodes as 0.
        var episodes = pack.builtInSeasons.seasons?.Sum(static season => season.episodes?.Length ?? 0) ?? 0;
        if (rewards.winRewards.Length == 0) yield return "has nothing for winners";
        // The set for losers is checked like each set for winners.
        foreach (var set in rewards.winRewards.Append(rewards.loseRewards))
        {
            // Only rows with a reward count. With seasons of 10 and 5 episodes, a set needs at
            // least 15 such rows.
            if (set.Count(static row => row.Length > 0) < episodes) yield return $"needs rewards for each of the {episodes} episodes";
            var unknown = set.SelectMany(static row => row).Where(reward => !IsKnown(reward, pack));
            foreach (var reward in unknown) yield return $"gives '{reward.s}', which is no reward";
        }
    }

    /// <summary>
    /// A reward needs a positive amount and must be a currency, the album chest or an existing
    /// item.
    /// </summary>
    public static bool IsKnown(ItemPack reward, ResourcesPack pack) =>
        reward.x > 0 && (reward.IsItCurrency() || reward.s == ItemPack.ALBUM_CHEST || pack.GetItemObjectByCode(reward.s) is not null);
}
