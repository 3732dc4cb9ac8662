/*
 * Decides how a pack looks in the chest popup, which sprite it gets and which shop slot it belongs
 * to. Each answer starts from the code s and falls back on the item behind it, or on the random
 * chest. GetShopOfferSlot also stores its answer in shopOfferSlotType, which stays None until that
 * call.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Economy;

public sealed partial class ItemPack
{
    /// <summary>The entry that shows this pack in the chest popup.</summary>
    public ChestClaimPopupReward? GetChestClaimPopupReward()
    {
        // These codes have to come before the item lookup: album chests and event tokens would get
        // the shared placeholder item there, and no_ads has no item at all.
        switch (s)
        {
            case NO_ADS: return new(null, x, "ui_offer_noads_shop_header", null, RewardType.NoAds);
            case ALBUM_CHEST: return new(null, x, "ui_albums_camera_chest", null, RewardType.AlbumChest);
            case EVENT_TOKENS when CurrencyManager.instance.eventTokenSystem.metadata is var token:
                return new(token.sprite, x, token.titleLocKey, null, RewardType.EventToken);
        }

        // Coins, gems and energy pass through here too, shown by the first item of their chain.
        // The type comes from GetRewardObject, so they keep their currency type instead of
        // becoming Item.
        if (GetItemObject()?.currentItemData is { } item) return new(SpriteOf(item), x, item.title, item, GetRewardObject().type);
        if (RandomChest is { } chest)
        {
            var icon = Config.ResourcesPack.randomChestsPoolConfig?.GetRewardIconForId(chest.id)?.GetSprite();
            return new(icon, x, chest.title, null, RewardType.RandomChest, chest.id);
        }

        DebugEx.LogException(LogModule.Configs, new InfoException($"Can't GetChestClaimPopupReward from ItemPack: (s:{s}, x:{x})"));
        return null;
    }

    /// <summary>Passes the sprite to the callback, at once or when it is loaded.</summary>
    public void GetRewardSprite(Action<Sprite?>? complete)
    {
        // Items are asked for their sprite again, because view.icon is null until the picture has
        // loaded; other kinds are answered at once.
        if (CommonRewardConverter.ItemPackToRewardViewData(this) is not { } view) complete?.Invoke(null);
        else if (view.rewardData.type is RewardType.Item && TryGetItemObject(out var item)) item.currentItemData.GetSprite(complete);
        else complete?.Invoke(view.icon);
    }

    /// <summary>The slot type of shop offers for this pack.</summary>
    public ShopOfferSlotType GetShopOfferSlot() => shopOfferSlotType = s switch
    {
        ENERGY => ShopOfferSlotType.energy,
        ALBUM_CHEST => ShopOfferSlotType.albumChest,
        ENDLESS_ENERGY => ShopOfferSlotType.endlessEnergy,
        GEMS => ShopOfferSlotType.gems,
        COINS => ShopOfferSlotType.coins,
        EVENT_TOKENS => ShopOfferSlotType.eventToken,
        _ => SlotOf(GetItemObject()?.currentItemData),
    };

    /// <summary>
    /// A code without an item makes the switched value null, which ends in None. Within the common
    /// and workshop groups one chain has a slot of its own.
    /// </summary>
    static ShopOfferSlotType SlotOf(ItemData? item) => item?.fieldGroup.Type switch
    {
        FieldGroup.FIELD_TYPE_COMMON => item.ChainName == "boosterspeedup" ? ShopOfferSlotType.boosterspeed : ShopOfferSlotType.commonItems,
        FieldGroup.FIELD_TYPE_SEASONS => ShopOfferSlotType.seasonsItems,
        FieldGroup.FIELD_TYPE_SIDEJOBS => ShopOfferSlotType.sidejob,
        FieldGroup.FIELD_TYPE_WORKSHOPS => item.ChainName == "workshopXP" ? ShopOfferSlotType.workshopXP : ShopOfferSlotType.workshop,
        _ => ShopOfferSlotType.None,
    };

    /// <summary>The item's picture, if it has already loaded.</summary>
    internal static Sprite? SpriteOf(ItemData item)
    {
        Sprite? found = null;
        // A callback that runs during this call fills the variable in time. One that runs later
        // changes nothing for the caller, who already has null.
        item.GetSprite(sprite => found = sprite);
        return found;
    }
}
