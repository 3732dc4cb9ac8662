namespace Kestova.Game.Shop;

/// <summary>An offer of the pool with its saved run and counts. Its times are those of the player's wall clock.</summary>
public sealed class SpecialOffer
{
    const string ActivatedKey = "SpecialOfferManager.ACTIVATED", EndKey = "SpecialOfferManager.END_DATE_TIME";
    const string ShowsKey = "SpecialOfferManager.SHOWS_COUNT", PurchasesKey = "SpecialOfferManager.PURCHASE_COUNT";

    public SpecialOffer(SpecialOfferCfg cfg, IAPSpecial product)
    {
        (config, productRef) = (cfg, product);
        activated = DataStorage.GetBool(ActivatedKey + id, false, false);
        enDateTime = DataStorage.GetDateTime(EndKey + id, false, null) ?? Now;
        // A run that began while the clock was ahead must not last until the clock gets there.
        if (activated && enDateTime > End) Start();
    }

    public SpecialOfferCfg config { get; }

    public IAPSpecial productRef { get; }

    public string id => config.id;

    public bool activated { get; private set; }

    public DateTime enDateTime { get; private set; }

    public bool active => activated && Now < enDateTime;

    public TimeSpan TimeLeft => active ? enDateTime - Now : TimeSpan.Zero;

    static DateTime Now => Stage.Current.Clock.Now;

    /// <summary>Of a run that begins now.</summary>
    DateTime End => Now.After(TimeExtensions.Hours(config.duration));

    public static void CountPurchase(string offerId) => Count(PurchasesKey + offerId);

    public bool CanActivate(int level) =>
        !active && IsBelow(ShowsKey, config.showLimit) && IsBelow(PurchasesKey, config.purchaseLimit)
        && level >= config.levelStart && (config.levelEnd == -1 || level <= config.levelEnd);

    public void Activate()
    {
        if (!activated) Start();
    }

    /// <summary>Keeps <see cref="enDateTime"/>, from which the sequence's cooldown counts.</summary>
    public void Finish()
    {
        if (!activated) return;
        activated = false;
        DataStorage.SetBool(ActivatedKey + id, false, false);
        DataStorage.SetString(EndKey + id, "", false);
    }

    public void IncrementShowCount() => Count(ShowsKey + id);

    static void Count(string key)
    {
        DataStorage.SetInt(key, DataStorage.GetInt(key, false, 0) + 1, false);
        DataStorage.Save(false);
    }

    void Start()
    {
        (activated, enDateTime) = (true, End);
        DataStorage.SetBool(ActivatedKey + id, true, false);
        DataStorage.SetDateTime(EndKey + id, enDateTime, false);
        DataStorage.Save(false);
    }

    bool IsBelow(string key, int limit) => limit == -1 || DataStorage.GetInt(key + id, false, 0) < limit;
}
