/*
 * Keeps a stored flag that turns true once the offer's generator is seen in the rewards box, in an
 * added item or among the season items. OnItemAdded and the rewards box handler both end in
 * Update, which saves the flag and refreshes the "noengen" user property. The property is the
 * inverse of the flag: an owner sends false.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Analytics;

/// <summary>Remembers whether the player has ever owned the energy generator of the welcome offer.</summary>
public static class AnalyticsEnergyGenerators
{
    const string ITEM_CODE = "engen_offer", Chain = "energygenerator2";

    /// <summary>Despite its wording, it is true for an owner.</summary>
    const string Key = "AnalyticsEnergyGenerators.noengen";

    public static bool hasEnergyGenerators => DataStorage.GetBool(Key, false, false);

    public static void Init()
    {
        // Removing the handler first keeps a repeated Init from subscribing twice.
        RewardsBox.onRewardAdded -= OnRewardsBoxItemAdded;
        RewardsBox.onRewardAdded += OnRewardsBoxItemAdded;
    }

    public static void OnItemAdded(Item item)
    {
        if (item.chainName == Chain) Update(isAtHand: item.itemData.itemCode == ITEM_CODE);
    }

    public static void UpdateUserProperties() => Analytics.AddParameter("noengen", !hasEnergyGenerators);

    static void OnRewardsBoxItemAdded() => Update(RewardsBox.ContainsObjects(ITEM_CODE));

    static void Update(bool isAtHand)
    {
        // The old flag is part of the condition, so a generator that is later merged away or used
        // up still counts.
        var owns = hasEnergyGenerators || isAtHand || SeasonItems.OfChain(Chain).Any(static item => item.itemCode == ITEM_CODE);
        DataStorage.SetBool(Key, owns, false);
        UpdateUserProperties();
    }
}
