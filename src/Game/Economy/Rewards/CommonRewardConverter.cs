/*
 * Turns item packs into what the interface shows, and fills a container with one node for each
 * pack that can be shown. ItemPackToRewardViewData sorts a pack by the type from GetRewardObject
 * and takes its icon and title key from the chest pool, the item or the two currency lookups.
 * FillRewardElements builds on that result, with a chest view for random chests and a captioned
 * picture for the rest. No state is kept between calls: token looks come from CurrencyManager and
 * pictures from the current Stage.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Converts rewards to view data.</summary>
public static class CommonRewardConverter
{
    static EventTokenMetadata Token => CurrencyManager.instance.eventTokenSystem.metadata;

    /// <summary>Converts a pack for display; returns null for a random chest that no longer exists.</summary>
    public static RewardViewData? ItemPackToRewardViewData(ItemPack pack)
    {
        // An unknown code arrives here as energy with the pack's amount, so it takes the default
        // branch and shows the energy picture instead of giving null.
        var reward = pack.GetRewardObject();
        switch (reward.type)
        {
            case RewardType.RandomChest:
                if (ResourcesPack.randomChestsPoolConfig is { } pool && pool.GetConfigById(reward.id) is { } chest)
                {
                    return new(reward, pool.GetRewardIconForId(reward.id)?.GetSprite(), chest.title, FieldGroup.CreateCommon());
                }

                Log.Error($"Can't find random chest with id {reward.id} which was defined as reward!");
                return null;
            // The reward holds only chain name and order, so the guard looks the item up again to
            // get its title and sprite.
            case RewardType.Item when pack.TryGetItemObject(out var item):
                return new(reward, ItemPack.SpriteOf(item.currentItemData), item.currentItemData.title, item.currentItemData.fieldGroup);
            default:
                return new(reward, GetSpriteForCurrency(reward.type), GetTitleForCurrency(reward.type), FieldGroup.CreateCommon());
        }
    }

    /// <summary>Replaces what a list shows with these rewards. One that no longer exists is logged and left out.</summary>
    public static void FillRewardElements(Node container, IEnumerable<ItemPack> packs, Layout? size = null, CommonRewardScaleData? scales = null)
    {
        container.Clear();
        foreach (var pack in packs)
        {
            if (ItemPackToRewardViewData(pack) is not { } data) continue;
            if (data.rewardData.type is RewardType.RandomChest)
            {
                container.Add(BuildRandomChest(pack, size ?? RewardIcon.Size));
                continue;
            }

            var picture = new Picture(data.icon);
            // The icon of an item is null while its picture is still loading. The callback then
            // sets the sprite on the picture, which may already be in the container by that time.
            if (data.icon is null) pack.GetRewardSprite(sprite => picture.Sprite = sprite);
            container.Add(RewardIcon.BuildCaptioned(picture, DescribeAmount(data), size ?? RewardIcon.Size));
            // The code goes along because an override by code beats one by type: with (Item, 0.8)
            // and (Unknown, 1.2, "fr3"), an fr3 is drawn at 1.2 and other items at 0.8.
            if (scales is not null) picture.Node.Scale = new(scales.GetScaleByType(data.rewardData.type, pack.s));
        }
    }

    /// <summary>
    /// Kinds without a picture here, such as Item, give null without a log entry, unlike the title
    /// lookup below.
    /// </summary>
    public static Sprite? GetSpriteForCurrency(RewardType type) => type switch
    {
        RewardType.Coins => Picture("🪙"),
        RewardType.Gems => Picture("💎"),
        RewardType.Energy => Picture("energy"),
        RewardType.EndlessEnergy => Picture("endless energy"),
        RewardType.AlbumChest => Picture("album chest"),
        RewardType.EventToken => Token.sprite,
        RewardType.NoAds => Picture("🚫"),
        _ => null,
    };

    /// <summary>The key of the currency's name.</summary>
    public static string GetTitleForCurrency(RewardType type)
    {
        switch (type)
        {
            case RewardType.Coins: return "ui_chest_item_coin";
            case RewardType.Gems: return "ui_chest_item_gem";
            case RewardType.Energy or RewardType.EndlessEnergy: return "ui_chest_item_energy";
            case RewardType.AlbumChest: return "ui_albums_camera_chest";
            case RewardType.EventToken: return Token.titleLocKey;
            case RewardType.NoAds: return "ui_no_ads_reward";
            default:
                Log.Error($"Title key not implemented for RewardType: {type}");
                return "";
        }
    }

    /// <summary>A single reward needs no number.</summary>
    static string? DescribeAmount(RewardViewData data) => data.rewardData.type switch
    {
        RewardType.EndlessEnergy => TimeSpan.FromSeconds(data.amount).FormatDynamicFromTripleExcludeZero(),
        RewardType.NoAds => null,
        _ when data.amount < 2 => null,
        RewardType.Item or RewardType.AlbumChest or RewardType.EventToken => $"x{data.amount}",
        _ => $"{data.amount}",
    };

    /// <summary>
    /// Call it only for a pack whose chest was just found in the pool, as FillRewardElements does;
    /// both null-forgiving operators rely on that. The amount is enabled from 2 upwards.
    /// </summary>
    static Node BuildRandomChest(ItemPack pack, Layout size)
    {
        var view = new RandomChestView();
        view.Setup(ResourcesPack.randomChestsPoolConfig!.GetConfigById(pack.s)!, pack.x, amountEnabled: pack.x > 1);
        return new("Reward", size) { view };
    }

    /// <summary>
    /// Shares its name with the node type: "new Picture(...)" above creates a node, while a plain
    /// call looks up a sprite by name.
    /// </summary>
    static Sprite Picture(string name) => Stage.Current.Pictures[name];
}
