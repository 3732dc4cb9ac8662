using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Progress;
using Kestova.Purchasing;

namespace Kestova.Game.Economy;

public sealed partial class ItemPack
{
    internal const string StimulusChest = "stimulusChest";

    static ItemObject? fakeTokenObject;

    public ItemPack(Reward reward, ResourcesPack resourcesPack) : this(CodeOf(reward, resourcesPack), reward.count) { }

    /// <summary>A unit that is no reward is logged and gives an empty code.</summary>
    public ItemPack(LotUnit lotUnit)
    {
        var reward = lotUnit.AsReward;
        if (reward is null) Log.Error(new NotImplementedException($"ItemPack not implemented for LotUnit: {lotUnit.id}"));
        (s, x) = reward ?? ("", lotUnit.value);
    }

    /// <summary>What the code stands for; <see cref="RewardType.Unknown"/>, without a report, if nothing.</summary>
    [JsonIgnore]
    public RewardType Kind =>
        KindOf(s) ?? (GetItemObject() is not null ? RewardType.Item : RandomChest is not null ? RewardType.RandomChest : RewardType.Unknown);

    /// <summary>The item that the code stands for. Currencies have one too, which shows them.</summary>
    public ItemObject? GetItemObject() => s switch
    {
        ENERGY or COINS or GEMS => FirstOf(s),
        CSTEP => FirstOf(StimulusChest),
        EVENT_TOKENS or ENDLESS_ENERGY or ALBUM_CHEST => fakeTokenObject ??= CreateToken(),
        NO_ADS => null,
        _ => ResourcesPack.instance.GetItemObjectByCode(s),
    };

    public bool TryGetItemObject([NotNullWhen(true)] out ItemObject? item) => (item = GetItemObject()) is not null;

    /// <summary>Whether the pack has a positive amount and a known code.</summary>
    public bool CheckIfEligible() => x > 0 && !string.IsNullOrEmpty(s)
        && (s is ENERGY or CSTEP or ALBUM_CHEST or ENDLESS_ENERGY or GEMS or COINS or NO_ADS or EVENT_TOKENS
            || RandomChest is not null || ResourcesPack.instance.GetItemObjectByCode(s) is not null);

    public bool TryGetRewardType(out RewardType type)
    {
        type = Kind;
        if (type is RewardType.Unknown) ReportUnknown();
        return type is not RewardType.Unknown;
    }

    /// <summary>Converts the pack to a typed reward. An unknown code becomes energy, so that the player still gets something.</summary>
    public Reward GetRewardObject()
    {
        var reward = new Reward { count = x };
        if (KindOf(s) is { } kind and not RewardType.GrandPrize)
        {
            reward.type = kind;
        }
        else if (GetItemObject() is { currentItemData: var item })
        {
            reward.type = RewardType.Item;
            reward.chainName = item.ChainName;
            reward.order = item.chain?.GetItemIndex(item) ?? item.Order;
            reward.fieldGroup = item.fieldGroup;
        }
        else if (RandomChest is { } chest)
        {
            reward.type = RewardType.RandomChest;
            reward.id = chest.id;
        }
        else
        {
            ReportUnknown();
            reward.type = RewardType.Energy;
        }

        return reward;
    }

    /// <summary>Converts the pack to an item reference. Only valid for item packs.</summary>
    public ConfigItemID ConvertToConfigItemID()
    {
        var item = (GetItemObject() ?? throw new InvalidOperationException($"'{s}' stands for no item.")).currentItemData;
        return new(item.ChainName) { amount = x, order = item.Order, level = item.Order + 1 };
    }

    /// <summary>Converts the pack to an order target, whose item is null if the code isn't an item.</summary>
    public GoalTarget ConvertToGoalTarget() => new(GetItemObject(), x);

    internal static void ResetAll() => fakeTokenObject = null;

    RandomChestConfig? RandomChest => ResourcesPack.randomChestsPoolConfig?.GetConfigById(s);

    static ItemObject? FirstOf(string chain) => ResourcesPack.instance.GetItemObject(chain, 0, locked: false, skipBoxed: true);

    /// <summary>A placeholder item for rewards that are neither items nor board currencies. It looks like an event token.</summary>
    static ItemObject? CreateToken()
    {
        if (FirstOf(ENERGY)?.currentItemData.Clone() is not { } token) return null;
        var look = CurrencyManager.instance.eventTokenSystem.metadata;
        (token.remoteSprite, token.title) = (look.remoteSprite, look.titleLocKey);
        return new(token);
    }

    static RewardType? KindOf(string? code) => code switch
    {
        COINS => RewardType.Coins,
        GEMS => RewardType.Gems,
        ENERGY => RewardType.Energy,
        ENDLESS_ENERGY => RewardType.EndlessEnergy,
        ALBUM_CHEST => RewardType.AlbumChest,
        EVENT_TOKENS => RewardType.EventToken,
        GRAND_PRIZE => RewardType.GrandPrize,
        NO_ADS => RewardType.NoAds,
        _ => null,
    };

    static string CodeOf(Reward reward, ResourcesPack pack) => CodeOf(reward.type, reward.type is RewardType.Item
        ? pack.GetItemObject(reward.chainName, reward.order, locked: false, skipBoxed: true)?.GetItemCode() ?? ""
        : reward.id);

    static string CodeOf(RewardType type, string itemCode)
    {
        switch (type)
        {
            case RewardType.Coins: return COINS;
            case RewardType.Gems: return GEMS;
            case RewardType.Energy: return ENERGY;
            case RewardType.EndlessEnergy: return ENDLESS_ENERGY;
            case RewardType.AlbumChest: return ALBUM_CHEST;
            case RewardType.EventToken: return EVENT_TOKENS;
            case RewardType.GrandPrize: return GRAND_PRIZE;
            case RewardType.NoAds: return NO_ADS;
            case RewardType.Item or RewardType.RandomChest: return itemCode;
            default:
                DebugEx.LogException(LogModule.Configs, "Reward type not supported");
                return "";
        }
    }

    void ReportUnknown() => DebugEx.LogException(LogModule.Configs, $"Can't find suitable item for: {s}");
}
