/*
 * Holds the currencies, items and albums that a purchase owes, and grants them. A debt goes from
 * Load or Clone to Claim, which strikes out each part once it is granted and saves the rest, so a
 * repeated Claim pays only the remainder. A debt with a storage key saves itself; for copies
 * without one, IAPDebtClaimManager stores those whose Claim returned false.
 */
using System.Text.Json.Serialization;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>What a purchase owes the player. The order and the spelling of the fields are those of stored texts.</summary>
public sealed class DebtData
{
    public int gems;
    public int coins;
    public int energy;
    public int eventTokens;
    public ConfigItemID[] itmes = [];
    public List<ItemPack> albumsProducts = [];
    public EnumCurrencySourceType pathType;
    public EnumCurrencySource path;
    /// <summary>
    /// In a debt of path type Shop this is the bundle id, under which IAPPackedShopOffer marks the
    /// bundle as bought.
    /// </summary>
    public string customPath = "";

    /// <summary>The checkout that was opened for it; empty in a store without any, and null in debts of older versions.</summary>
    public string? checkoutId;

    /// <summary>Empty for a copy that is never saved.</summary>
    [JsonIgnore] public string storageKey = "";

    public DebtData() { }

    public DebtData(string storageKey) => this.storageKey = storageKey;

    /// <summary>Null when there is none or it can't be read.</summary>
    public static DebtData? Load(string key)
    {
        var debt = DataStorage.GetObject<DebtData>(key, JsonUtil.SerializerMode.Fast, deviceSpecific: true);
        // The key isn't in the stored JSON, so it is put back here; without it Save would do
        // nothing.
        debt?.storageKey = key;
        return debt;
    }

    public void Save()
    {
        if (storageKey.Length == 0) return;

        DataStorage.SetString(storageKey, JsonUtil.Serialize(this, JsonUtil.SerializerMode.Fast), true);
        DataStorage.Save(false);
    }

    public DebtData Clone()
    {
        // MemberwiseClone shares the array and the list, so both are rebuilt; the empty key keeps
        // the copy from overwriting the stored debt.
        var copy = (DebtData)MemberwiseClone();
        (copy.itmes, copy.albumsProducts, copy.storageKey) = ([.. itmes.Select(static item => item.Clone())], [.. albumsProducts], "");
        return copy;
    }

    public List<ItemPack> GetRewardsList()
    {
        ItemPack[] currencies =
            [new(ItemPack.GEMS, gems), new(ItemPack.COINS, coins), new(ItemPack.ENERGY, energy), new(ItemPack.EVENT_TOKENS, eventTokens)];
        return [.. currencies.Where(static pack => pack.x > 0), .. itmes.Select(static item => new ItemPack(item.chain, item.amount)), .. albumsProducts];
    }

    /// <summary>Grants everything. What can't be granted stays in the debt.</summary>
    /// <returns>Whether nothing is owed any more.</returns>
    public bool Claim(EnumCurrencySourceType pt, EnumCurrencySource p, string cp)
    {
        var currencies = CurrencyManager.instance;
        var origin = new RewardOrigin(pt, p) { pathCustom = cp, photoSource = SenderAlbumsEvents.SourceOfRewards.Purchase };
        using var payment = PaymentLog.Begin(origin);
        try
        {
            Pay(ref gems, amount => currencies.gemsSystem.AddGems(amount, pt, p, cp, silent: true));
            Pay(ref coins, amount => currencies.coinsSystem.AddCoins(amount, pt, p, cp, silent: true));
            Pay(ref energy, amount => currencies.energySystem.AddEnergy(amount, pt, p, cp, silent: true));
            Pay(ref eventTokens, amount => currencies.eventTokenSystem.AddEventTokens(amount, EventTokenEarnData.CurrencySource.untracked));
            RewardDistributor.GrantSilently(albumsProducts, origin);
            albumsProducts = [];
            // Runs backwards so that a removal doesn't shift the entries still to come. With [A,
            // B, C] and B unknown, C goes, B stays, A goes, and [B] is still owed.
            for (var i = itmes.Length - 1; i >= 0; i--)
            {
                if (TryGrant(itmes[i])) itmes = [.. itmes[..i], .. itmes[(i + 1)..]];
            }

            foreach (var item in itmes) PaymentLog.Add($"{item.chain} {item.level} owed until the game knows it", origin);
            // Only items can be left here, since an exception in an earlier step leads to the
            // catch.
            return itmes.Length == 0;
        }
        catch (Exception exception)
        {
            DebugEx.LogException(LogModule.IAP, exception);
            return false;
        }
        finally
        {
            // Runs after a failure too, so that parts already granted aren't stored as owed.
            Save();
        }
    }

    /// <summary>Logs an item that the game doesn't have.</summary>
    internal static ItemData? Find(ConfigItemID item)
    {
        if (item.Parse() && ResourcesPack.instance.GetItemData(item.chain, item.order) is { } data) return data;

        DebugEx.LogException(LogModule.IAP, "Info. Can't apply not parsed item");
        return null;
    }

    /// <summary>
    /// Clears the amount only after add returns, so it stays owed in full if add throws. A negative
    /// amount is dropped without a grant.
    /// </summary>
    static void Pay(ref int owed, Action<int> add)
    {
        if (owed > 0) add(owed);
        owed = 0;
    }

    static bool TryGrant(ConfigItemID item)
    {
        if (Find(item) is not { } data) return false;

        var field = item.chain == ItemPack.StimulusChest ? FieldGroup.CreateCommon() : data.fieldGroup;
        // An amount of 0 still grants one item, and 3 grants three.
        RewardsBox.AddRewardItem(item.chain, item.order, field, item.GetEpisodeIndex(), amount: Math.Max(1, item.amount));
        return true;
    }
}
