/*
 * Rewrites the descriptions of built-in items from a remote record. Import finds each item by
 * code, has Describe fill in a copy of its current data, and assigns the copies once all of them
 * have succeeded. Describe sets the common fields, then those that the item's type calls for,
 * through DescribeContents for containers and DescribeFills for those that are refilled. A refusal
 * anywhere is a ParsingException, which leaves all items as they were.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

/// <summary>Configures the prices, contents and behaviour of built-in items.</summary>
public sealed class ConfiguratorItemObject(ResourcesPack resourcesPack) : Configurator<Dictionary<string, ItemConfig>>(BalanceDocuments.ItemAdjustments)
{
    /// <summary>
    /// Marks a number as absent. Depending on the field, the item keeps its own value or the record
    /// is refused.
    /// </summary>
    const int NotSet = -1;
    /// <summary>
    /// Shares its value with NotSet, but is a valid number of fills.
    /// </summary>
    const int Endless = -1;

    /// <summary>
    /// Locked and boxed items are left out, so they are neither changed nor reset, and a code that
    /// only they carry counts as not found.
    /// </summary>
    IEnumerable<ItemObject> PlainItems => resourcesPack.itemsObjects.Where(static item => item is { isLocked: false, isBoxed: false });

    public override void ResetConfig()
    {
        foreach (var item in PlainItems) item.ResetItemData();
    }

    /// <summary>Builds all new descriptions before any item is changed.</summary>
    protected override void Import(string id, Dictionary<string, ItemConfig> record)
    {
        var changes = new List<(ItemObject Item, ItemData Data)>();
        foreach (var (name, config) in record)
        {
            try
            {
                var item = Find(config.id) ?? throw new ParsingException($"Item {config.id} not found");
                // Working on a copy matters, since Describe may throw halfway through its
                // assignments.
                changes.Add((item, Describe(item.currentItemData.Copy(), config)));
            }
            catch (ParsingException refusal)
            {
                // Adds the record's key to the message, since the inner one names at most item
                // codes.
                throw new ParsingException($"Failed to import config for {name}: {refusal.Message}");
            }
        }

        foreach (var (item, data) in changes) item.OverrideItemData(data);
    }

    ItemObject? Find(string code) => PlainItems.FirstOrDefault(item => item.GetItemCode() == code);

    ItemData Describe(ItemData item, ItemConfig config)
    {
        item.title = config.title;
        item.description = config.description;
        item.coinsCost = config.sellPrice;
        item.gemsCost = config.unlockPrice;
        item.canShowAsSourceContainer = config.canShowAsSourceContainer;
        if (config.startEpisode != NotSet) item.startEpisode = config.startEpisode;
        // Only the group comes from the config; the balance of the item's current group is carried
        // over.
        item.fieldGroup = new(config.fieldGroup, item.fieldGroup.fieldBalance);
        item.difficultyPoints = config.difficultyPoints;
        item.flashSalesPriceGems = config.flashSalesPriceGems;
        item.flashSalesPriceCoins = config.flashSalesPriceCoins;
        item.dropsExp = ExperienceOf(config.dropsExp);
        // An unknown type name becomes boxed, which the switch below has no case for, so it ends
        // in the refusal at the default case. The message quotes the config's text, not the
        // fallback.
        item.itemType = Enum.TryParse<ItemType>(config.itemType, out var type) ? type : ItemType.boxed;
        switch (item.itemType)
        {
            case ItemType.simple or ItemType.targetBooster:
                break;
            case ItemType.container or ItemType.autoSpawnContainer or ItemType.containerPredictable:
                DescribeContents(item, config);
                item.containerCooldown = config.cooldownSec;
                break;
            case ItemType.finiteContainer or ItemType.stimulusChest or ItemType.finiteContainerPredictable:
                DescribeContents(item, config);
                item.timeToUnlock = config.openTimeSec;
                break;
            case ItemType.chargeContainer or ItemType.chargeContainerPredictable:
                DescribeFills(item, config);
                break;
            case ItemType.energyGenerator:
                DescribeFills(item, config);
                item.consumableValue = config.consumableValue;
                break;
            case ItemType.consumable:
                Require(config.consumableValue != NotSet, $"Consumable value is -1 for {config.id}");
                item.consumableValue = config.consumableValue;
                break;
            default:
                throw new ParsingException($"Item type {config.itemType} not supported for item {config.id}");
        }

        return item;
    }

    /// <summary>
    /// Returns null for no drop, otherwise a pack of exactly one item. The code must belong to a
    /// plain item.
    /// </summary>
    ItemPack? ExperienceOf(string code)
    {
        if (code is "" or "0") return null;
        Require(Find(code) is not null, $"Item for dropExp {code} not found");
        return new(code, 1);
    }

    /// <summary>
    /// Checks everything it requires before the first assignment. Both charges and capacity must be
    /// at least 1.
    /// </summary>
    void DescribeContents(ItemData item, ItemConfig config)
    {
        Require(config.containerActivationEnergy != NotSet, $"containerActivationEnergy is -1 for {config.id}");
        if (config.chargeData is not { } charge) throw new ParsingException($"Charge data is not set for item {config.id}");
        Require(charge.charges > 0, $"Charge data charges is not set for item {config.id}");
        Require(charge.capacity > 0, $"Charge data capacity is not set for item {config.id}");

        item.chargeData = charge;
        item.containerActivationEnergy = config.containerActivationEnergy;
        item.destrucionDrop = config.destructionDrop.Length > 0;
        // Codes that aren't found are left out without an error.
        item.destructionItems = [.. config.destructionDrop.Select(Find).OfType<ItemObject>()];
        // Here a code that isn't found stays as null, so the remaining items keep their positions.
        item.predefinedItems = Array.ConvertAll(config.predefinedItems, Find);
        // An empty drop list isn't an error: the copy keeps the container items it already had.
        if (config.dropData.Length == 0) Log.Info($"[{nameof(ConfiguratorItemObject)}] Container items is empty for item {config.id}");
        else
        {
            // Drops with an unknown id are skipped, and the chances of the others are taken over
            // unchanged.
            var drops =
                from drop in config.dropData
                let target = Find(drop.id)
                where target is not null
                select new ItemReference(target, drop.chance);
            item.containerItems = [.. drops];
        }
    }

    /// <summary>
    /// A refillable container needs everything that a plain one does, and its fills as well.
    /// </summary>
    void DescribeFills(ItemData item, ItemConfig config)
    {
        DescribeContents(item, config);
        // Accepts -1 for endless or a positive count. A config that omits the number has 0 and is
        // refused.
        Require(config.numberOfFills is Endless or > 0, $"Number of fills is not set for item {config.id}");
        if (config.fillParameters is not { } fills) throw new ParsingException($"Fill parameters is not set for item {config.id}");

        item.dropType = config.dropType;
        item.timeToUnlock = config.openTimeSec;
        item.containerCooldown = config.cooldownSec;
        item.fillParameters = [.. fills.Select(static fill => new ItemPack(fill.id, fill.amount))];
        item.numberOfFills = config.numberOfFills;
    }
}
