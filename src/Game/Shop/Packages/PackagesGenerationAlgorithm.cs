/*
 * Collects candidate crates in up to three passes, from the most to the least needed, then draws
 * the final slots at random and stores their codes, which the next call excludes.
 */
using Kestova.Game.Config;
using Kestova.Game.Progress;

namespace Kestova.Game.Shop;

/// <summary>Chooses crates for the chains that the open orders need, other ones than last time where it can.</summary>
public sealed class PackagesGenerationAlgorithm(Func<List<Goal>> getCurrentGoals, Func<List<Goal>> getNextLevelGoals, PackagesSectionConfig config)
{
    const int SLOTS_AMOUNT = 3;
    const string SAVE_KEY = "PackagesGenerationAlgorithm_save";

    public List<PackagesSectionSlot> GetNewSlots()
    {
        var (goals, previous) = (getCurrentGoals(), StoredList.Read<string>(SAVE_KEY));
        List<PackagesSectionSlot> slots = [];
        FillSlots(slots, MissingTargets(goals.Where(static goal => !goal.Ready && !goal.Completed)), previous);
        // The next level's goals only help out when the open ones give fewer than three crates.
        if (slots.Count < SLOTS_AMOUNT) FillSlots(slots, MissingTargets(getNextLevelGoals()), previous);
        // As a last resort, finished goals count too and last time's crates may return, hence the
        // empty exclusion list.
        if (slots.Count == 0) FillSlots(slots, goals.SelectMany(static goal => goal.goalTarget), []);

        // A pass can add more than three crates, so shuffling must come before the cut to give
        // them all a chance.
        slots.Shuffle();
        slots = [.. slots.Take(SLOTS_AMOUNT)];
        StoredList.Write(SAVE_KEY, slots.ConvertAll(static slot => slot.GetItemCode()));
        DataStorage.Save(false);
        return slots;
    }

    static IEnumerable<GoalTarget> MissingTargets(IEnumerable<Goal> goals) =>
        goals.SelectMany(static goal => goal.goalTarget).Where(static target => target.currentAmount < target.targetAmount);

    void FillSlots(List<PackagesSectionSlot> slots, IEnumerable<GoalTarget> targets, List<string> excluded)
    {
        foreach (var chainName in targets.Select(static target => target.item?.activeData.ChainName).OfType<string>().Distinct())
        {
            if (config.GetCrateByChain(chainName) is not { } crate) continue;
            // Different chains may lead to the same crate, which is offered only once.
            if (excluded.Contains(crate.crateId) || slots.Exists(slot => slot.GetItemCode() == crate.crateId)) continue;
            if (ResourcesPack.instance.GetItemObjectByCode(crate.crateId) is { } item)
            {
                slots.Add(new(item, config.slotPurchaseLimit, new(ShopCurrencyType.coins, crate.priceCoins)));
            }
            else
            {
                Log.Error($"The crate '{crate.crateId}' of the chain {chainName} is no item, and isn't offered.");
            }
        }
    }
}
