/*
 * Checks one item at a time against a table of conditions, each paired with the message for an
 * item that breaks it, and then looks up the codes that the item refers to. The small predicates
 * at the end sort item types into overlapping groups, which decide the conditions that apply to a
 * type. FullItemsConfig uses two checks on their own: IsNeverCharged to refuse a catalogue, and
 * UnknownCodesIn to log warnings once its items are in the pack. Results are lazy, so the pack and
 * Stage.Current are read when a caller enumerates them.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

/// <summary>Validates an item's data.</summary>
static class ItemRules
{
    /// <summary>A rarer drop would never appear in a container's shuffled bag.</summary>
    const float LeastChance = 0.01f;

    /// <summary>The windows that show a container's required items have room for this many.</summary>
    const int MaxFillParameters = 4;

    /// <summary>Codes that rewards and field files use for other purposes.</summary>
    static readonly string[] reservedCodes =
    [
        ItemPack.COINS, ItemPack.GEMS, ItemPack.ENERGY, ItemPack.ENDLESS_ENERGY, ItemPack.EVENT_TOKENS,
        ItemPack.NO_ADS, ItemPack.ALBUM_CHEST, ItemPack.GRAND_PRIZE, ItemPack.CSTEP,
        RemoteFieldLevel.CELL_EMPTY, RemoteFieldLevel.CELL_HOLE,
    ];

    /// <summary>
    /// A predicate returns true when the item is broken. Each one runs whatever the others found,
    /// so it has to bear data that another rule rejects: chargeData that is null, for example,
    /// fails its pattern instead of throwing. Chances may miss 1 by a tenth of LeastChance, 0.001,
    /// to allow for rounding: three drops of 0.3333 add up to 0.9999 and pass, while 0.5 and 0.49
    /// are 0.01 short and fail.
    /// </summary>
    static readonly (Predicate<ItemData> IsBroken, string Fault)[] rules =
    [
        (static item => item.itemCode.Length == 0 || item.itemCode.Contains(' '), "needs a code without blanks"),
        (static item => reservedCodes.Contains(item.itemCode)
            || item.itemCode.StartsWith("locked", StringComparison.OrdinalIgnoreCase)
            || item.itemCode.StartsWith("boxed", StringComparison.OrdinalIgnoreCase),
            "has a code that means something else"),
        (static item => item.chain is null, "belongs to no chain"),
        (static item => item.title.Length == 0, "has no title"),
        (static item => !Stage.Current.Pictures.Has(item.mainSpriteName), "needs a mainSpriteName that is a picture"),
        (static item => item.backgroundAnimationName.Length > 0 && item.backgroundAnimation is null, "has a backgroundAnimationName without frames"),
        (static item => item.fieldGroup.Type is < FieldGroup.FIELD_TYPE_COMMON or > FieldGroup.FIELD_TYPE_WORKSHOPS,
            "needs a fieldGroup of type 1 to 4, or saves lose it"),
        (static item => item.itemType is ItemType.rewardsBox or ItemType.boxed || item.locked || item.isItBubble,
            "is of a kind that only the game itself makes"),
        (static item => item.gemsCost < 1, "needs a gemsCost of 1 or more, or it is unlocked for free"),
        (static item => DropsItems(item) && item.containerItemsReferences is not { Count: > 0 }, "has nothing in containerItemsReferences to drop"),
        (static item => IsCharged(item) && item.chargeData is not { charges: > 0, capacity: > 0 }, "needs chargeData with charges and drops"),
        (static item => Recharges(item) && item.containerCooldown <= 0, "needs a containerCooldown to recharge"),
        (static item => item.itemType is ItemType.stimulusChest && item.stimulusItemsReferences is not { Count: > 0 },
            "needs stimulusItemsReferences, a list for each episode"),
        (static item => IsFilled(item) && item.fillParameters.Count is 0 or > MaxFillParameters, "needs 1 to 4 fillParameters"),
        (static item => IsFilled(item) && item.numberOfFills == 0, "needs numberOfFills, or it breaks when it is full"),
        (static item => IsFilled(item) && item.dropType is DropType.none, "needs a dropType"),
        (static item => item.itemType is ItemType.energyGenerator && item.consumableValue < 1, "needs a consumableValue, the energy that a tap gives"),
        (static item => item.itemType is ItemType.consumable
            && (item.consumableValue < 1 || item.consumableType is ConsumableType.endlessEnergy),
            "needs a consumableValue, and a consumableType that boards know"),
        (static item => item.itemType is ItemType.targetBooster && item.boosterType is BoosterType.none, "needs a boosterType"),
        (static item => item.boosterType is BoosterType.speedup && item.consumableValue < 1, "needs a consumableValue, the seconds that it saves"),
        (static item => (item.containerCooldown > 0 || item.timeToUnlock > 0) && item.itemSpeedUpCostData is null,
            "lets players wait, so it needs itemSpeedUpCostData"),
        (static item => ChancesOf(item).Any(static list => Math.Abs(list.Sum(static drop => drop.chance) - 1) > LeastChance / 10),
            "has chances that don't add up to 1"),
        (static item => ChancesOf(item).Any(static list => list.Exists(static drop => drop.chance < LeastChance)), "has a chance below 0.01"),
    ];

    /// <summary>
    /// Faults come in the order of the table, with unknown codes last; an item that breaks three
    /// rules yields three messages.
    /// </summary>
    public static IEnumerable<string> FaultsOf(ItemData item, ResourcesPack pack) =>
        rules.Where(rule => rule.IsBroken(item)).Select(static rule => rule.Fault).Concat(UnknownCodesIn(item, pack));

    /// <summary>
    /// A code that stands in several lists is reported once. The lookup finds only plain items, not
    /// locked or boxed variants, and new items must be in the pack before the result is enumerated,
    /// or references between them count as unknown.
    /// </summary>
    public static IEnumerable<string> UnknownCodesIn(ItemData item, ResourcesPack pack) =>
        CodesIn(item).Distinct().Where(code => pack.GetItemObjectByCode(code) is null).Select(static code => $"names '{code}', which is no item");

    /// <summary>Tapping such a container would end the game, so a remote catalogue is refused for it.</summary>
    public static bool IsNeverCharged(ItemData item) => Recharges(item) && item.chargeData is not { capacity: > 0 };

    /// <summary>
    /// A type added here must have a cooldown, chargeData and drops, and can also get a remote
    /// catalogue refused through IsNeverCharged.
    /// </summary>
    static bool Recharges(ItemData item) => item.itemType is ItemType.container or ItemType.autoSpawnContainer or ItemType.containerPredictable;

    /// <summary>
    /// Overlaps with DropsItems without matching it: an energyGenerator is filled but needs no
    /// containerItemsReferences, since it gives its consumableValue.
    /// </summary>
    static bool IsFilled(ItemData item) => item.itemType is ItemType.chargeContainer or ItemType.chargeContainerPredictable or ItemType.energyGenerator;

    /// <summary>
    /// Wider than DropsItems by two types that need chargeData but take what they give from
    /// elsewhere: stimulusChest from stimulusItemsReferences, energyGenerator from consumableValue.
    /// </summary>
    static bool IsCharged(ItemData item) => DropsItems(item) || item.itemType is ItemType.stimulusChest or ItemType.energyGenerator;

    /// <summary>
    /// Types that must list drops in containerItemsReferences. It includes what Recharges accepts,
    /// so a new type there needs no second entry here.
    /// </summary>
    static bool DropsItems(ItemData item) =>
        Recharges(item)
        || item.itemType is ItemType.finiteContainer or ItemType.finiteContainerPredictable
            or ItemType.chargeContainer or ItemType.chargeContainerPredictable;

    /// <summary>
    /// Keeps each list apart because each must add up to 1 by itself: two episodes with a sum of 1
    /// pass, though joined they would make 2.
    /// </summary>
    static IEnumerable<List<ItemData.ItemSerializedReferenceChance>> ChancesOf(ItemData item)
    {
        // An empty list is left out here, since the rule about containerItemsReferences reports it
        // for types that drop items. An episode's empty list is returned, and fails because its
        // sum is 0.
        if (item.containerItemsReferences is { Count: > 0 } drops) yield return drops;
        foreach (var episode in item.stimulusItemsReferences ?? []) yield return episode.items;
    }

    /// <summary>
    /// Gathers the codes from the lists that can name other items, duplicates included. A new field
    /// that refers to items has to be added here, or its unknown codes go unnoticed. Array.Empty
    /// gives the conditional its type, which a collection expression lacks.
    /// </summary>
    static IEnumerable<string> CodesIn(ItemData item) =>
    [
        .. ChancesOf(item).SelectMany(static list => list).Select(static drop => drop.itemCode),
        .. item.predefinedItemsReferences ?? [],
        .. item.destructionItemsReferences ?? [],
        .. item.rewardsItemsReferences ?? [],
        .. item.fillParameters.Select(static pack => pack.s),
        .. item.dropsExp is { } experience ? [experience.s] : Array.Empty<string>(),
    ];
}
