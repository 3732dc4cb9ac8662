using System.Text.Json.Serialization;

namespace Kestova.Game.Economy;

/// <summary>A reward or a price: a code and an amount.</summary>
public sealed partial class ItemPack : ICheckedRecord
{
    public const string COINS = "coins";
    public const string GEMS = "gems";
    public const string ENERGY = "energy";
    public const string ENDLESS_ENERGY = "endless_energy";
    public const string EVENT_TOKENS = "event_tokens";
    public const string NO_ADS = "no_ads";
    public const string ALBUM_CHEST = "album_chest_basic";
    public const string GRAND_PRIZE = "grandPrize";

    /// <summary>The code of the episode chest.</summary>
    public const string CSTEP = "CSTEP";

    /// <summary>One of the codes above, a random chest, or an item.</summary>
    public string s = "";

    public int x;

    public ItemPack() { }

    public ItemPack(string s, int x) => (this.s, this.x) = (s, x);

    public ItemPack(RewardType rewardType, int amount, string itemCode) : this(CodeOf(rewardType, itemCode), amount) { }

    [JsonIgnore] public string itemCodeOrType => s;

    [JsonIgnore] public int amount => x;

    [JsonIgnore] public ShopOfferSlotType shopOfferSlotType { get; private set; }

    public void AddAmount(int value) => x += value;

    public bool IsTheSame(ItemPack other) => x == other.x && s == other.s;

    public bool IsItCurrency() => s is ENERGY or ENDLESS_ENERGY or GEMS or COINS or EVENT_TOKENS;

    /// <summary>One line of a web purchase. The format resembles JSON but isn't valid JSON.</summary>
    public string GetJsonObject() => $"{{{s},{x}}}";

    public string? FindFault() => Amounts.FindFault(s, x);

    public override string ToString() => s;

    /// <summary>The categories by which shops sort their offers.</summary>
    public enum ShopOfferSlotType
    {
        None,
        coins,
        gems,
        energy,
        endlessEnergy,
        xp,
        workshopXP,
        boosterspeed,
        sidejob,
        workshop,
        seasonsItems,
        commonItems,
        albumChest,
        eventToken,
        randomChest,
    }
}

/// <summary>Several rewards that belong together.</summary>
public sealed class ItemsList
{
    public List<ItemPack> items = [];
}

/// <summary>Lists of rewards, one of which is given.</summary>
public sealed class ListItemPack
{
    public List<ItemsList> nestedList = [];

    [JsonIgnore] public List<ItemPack> FirstRewards => nestedList[0].items;
}
