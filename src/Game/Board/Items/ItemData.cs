using System.Text.Json.Serialization;
using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Board;

/// <summary>Describes one item of the catalogue: its chain, its kind, what it holds, costs and looks like.</summary>
public sealed partial class ItemData
{
    [JsonIgnore] public ChainObject? chain;
    [JsonIgnore] public Sprite? lockSprite;

    public string itemCode = "";

    /// <summary>The place in the chain, from 0.</summary>
    public int order = -1;

    public bool locked;

    /// <summary>The item inside the lock or the box.</summary>
    [JsonIgnore] public ItemData? lockedData;
    [JsonIgnore] public ItemObject? lockedObject;
    [JsonIgnore] public ItemObject? boxedItem;

    public string mainSpriteName = "";
    public string chargedSpriteName = "";
    public string backgroundAnimationName = "";

    public List<string>? destructionItemsReferences;
    public List<ItemSerializedReferenceChance>? containerItemsReferences;
    public List<string>? rewardsItemsReferences;
    public List<string>? predefinedItemsReferences;
    public List<ItemSerializedReferenceList>? stimulusItemsReferences;

    [JsonConverter(typeof(JsonStringEnumConverter<ItemType>))] public ItemType itemType;
    [JsonConverter(typeof(JsonStringEnumConverter<ConsumableType>))] public ConsumableType consumableType;
    public int consumableValue;

    /// <summary>Seconds until a charge has come back, or between two charges.</summary>
    public float containerCooldown;

    public ChargeData? chargeData;

    /// <summary>Whether a used-up container leaves one of <see cref="destructionItems"/> behind.</summary>
    public bool destrucionDrop;

    /// <summary>The items resolved from the codes above; null for an unknown code.</summary>
    [JsonIgnore] public ItemObject?[]? destructionItems;
    [JsonIgnore] public ItemReference[]? containerItems;
    [JsonIgnore] public ItemObject?[]? rewardsItems;
    [JsonIgnore] public ItemObject?[]? predefinedItems;

    public bool isItBubble;
    public string title = "";
    public string description = "";

    /// <summary>The selling price.</summary>
    public int coinsCost;

    /// <summary>What unlocking it costs.</summary>
    public int gemsCost;

    /// <summary>Seconds until a chest is open, or until a filled container is ready.</summary>
    public float timeToUnlock;

    public int containerActivationEnergy;
    public bool containerEnergyConsumptionMultiplierAllowed;

    public int stimulusChestEpisode;
    [JsonIgnore] public List<ItemReferenceList>? stimulusItems;

    [JsonIgnore] public RemoteSprite? remoteSprite;

    /// <summary>The episode, counted from 1, from which the container is listed as a source of its drops.</summary>
    public int startEpisode;

    public float difficultyPoints = 1;
    public int flashSalesPriceGems = 10;
    public int flashSalesPriceCoins = 10;
    public FieldGroup fieldGroup;
    public bool canShowAsSourceContainer = true;
    [JsonIgnore] public RemoteSprite? chargedRemoteSprite;

    /// <summary>The items that a chargeable container requires before it drops anything.</summary>
    public List<ItemPack> fillParameters = [];

    public int numberOfFills;
    [JsonConverter(typeof(JsonStringEnumConverter<DropType>))] public DropType dropType;
    [JsonConverter(typeof(JsonStringEnumConverter<BoosterType>))] public BoosterType boosterType;
    public int boosterTier = -1;

    /// <summary>The extra item dropped when two of these merge.</summary>
    public ItemPack? dropsExp;

    public BubbleConfigData? bubbleConfigData;
    public ItemSpeedUpCostData? itemSpeedUpCostData;

    public sealed class ItemSerializedReferenceChance
    {
        public string itemCode = "";
        public float chance;
    }

    public sealed class ItemSerializedReferenceList
    {
        public List<ItemSerializedReferenceChance> items = [];
    }

    /// <summary>Prices that replace those of one item; a negative one replaces nothing.</summary>
    public sealed class PricesConfig : ICheckedRecord
    {
        public string id = "";
        public int gems;
        public int coins;

        public string? FindFault() => Amounts.FindFault(Math.Max(0, Math.Max(gems, coins)), id);
    }

    public sealed class BubbleConfigData
    {
        public float chance;
        public int costToUnlock;
        public bool bubbleDropLimitException;
    }

    public sealed class ItemSpeedUpCostData
    {
        public int containerSpeedUpCost;
        public int unlockCost;
        public int containerSpeedUpCostEnergy;
        public int unlockCostEnergy;
        public bool useEnergyAsCurrency;
    }
}
