/*
 * Keeps the pool of offers, the sequences and the offers in progress as static state, read by the
 * badges and the self-opening windows. GenerateProducts has to run before Init, which binds each
 * pool entry to its product and restores saved runs. The two triggers then end what has run out,
 * start what may follow and hand back what is running. PurchaseSucceed ends a run early and raises
 * onPurchased. UnsubscribeAll empties the state, so GenerateProducts and Init are needed again
 * after it.
 */
using Kestova.Game.Tutorials;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Runs two sequences of timed offers, one offer of each at a time. They start with the game and after a level.</summary>
public static class SpecialOfferManager
{
    public const int SequenceCount = 2;

    /// <summary>In the order of <see cref="DayOfWeek"/>.</summary>
    static readonly string[] dayNames = ["sun", "mon", "tue", "wed", "thu", "fri", "sat"];
    static readonly List<IAPSpecial> iaps = [];
    /// <summary>
    /// May still hold an offer that has run out, until the next ValidateActiveOffers. Running
    /// filters by the clock for that reason.
    /// </summary>
    static readonly List<SpecialOffer> offersActive = [];
    static SpecialOffer[] offers = [];
    static SpecialOfferSequence[] sequences = [];
    static DayOfWeek[] weekdaysConfig = [];

    public static event Action? onPurchased;

    /// <summary>Whether an offer has been shown since the start, or none was running then.</summary>
    public static bool specialOfferOnAppStartShown { get; set; }

    public static bool isShoppingDay => weekdaysConfig.Contains(Stage.Current.Clock.Now.DayOfWeek);

    public static IReadOnlyList<SpecialOffer> Running => offersActive.FindAll(static offer => offer.active);

    public static List<Product> GenerateProducts()
    {
        string[] ids = ["special_offer_1", "special_offer_2", "special_offer_3", .. OfferGoods.PriceTiers];
        if (iaps.Count == 0) iaps.AddRange(ids.Select(static id => new IAPSpecial(id)));
        return [.. iaps];
    }

    public static void Init()
    {
        if (FlexValues.GetObject<SpecialOffersCfgParse>("special_offers_pool")?.offers is not { } pool)
        {
            DebugEx.LogException(LogModule.Offers, "Config is empty: there are no special offers.");
            return;
        }

        // Bind gives null for an entry without a product, and OfType leaves those out.
        offers = [.. pool.Select(Bind).OfType<SpecialOffer>()];
        sequences = [.. Enumerable.Range(0, SequenceCount).Select(static index => new SpecialOfferSequence(index))];
        weekdaysConfig = [.. FlexValues.GetString("special_offers_weekdays", "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(ParseDay)];
        offersActive.Clear();
        foreach (var offer in offers)
        {
            if (offer.active) offersActive.Add(offer);
            else offer.Finish();
        }
    }

    public static IReadOnlyList<SpecialOffer> CheckForAppStartTrigger()
    {
        if (!FTUEFirstController.FTUEIsCompleted) return [];
        ValidateActiveOffers();
        // New offers start here only on the configured weekdays, while the level trigger starts
        // them on any day. With no weekdays configured, this check only reports runs that are
        // still going.
        if (isShoppingDay) UpdateActiveOffers();
        return Running;
    }

    public static IReadOnlyList<SpecialOffer> CheckForLevelTrigger()
    {
        ValidateActiveOffers();
        UpdateActiveOffers();
        return Running;
    }

    /// <summary>The index of the first sequence that lists the offer.</summary>
    public static int? GetOfferSequence(SpecialOffer offer) => SequenceOf(offer.id) is { } sequence ? Array.IndexOf(sequences, sequence) : null;

    /// <summary>Counts that a running offer has opened by itself, and lets its sequence go on behind it.</summary>
    public static void IncrementStartIndexForOffer(string offerID)
    {
        if (offersActive.Find(offer => offer.id == offerID) is not { } shown || SequenceOf(offerID) is not { } sequence) return;
        sequence.MovePast(offerID);
        shown.IncrementShowCount();
    }

    public static void PurchaseSucceed(string offerId)
    {
        // Counted by id and before the lookup, so a late payment counts even when the pool no
        // longer has the offer.
        SpecialOffer.CountPurchase(offerId);
        if (Find(offerId) is { } bought)
        {
            bought.Finish();
            offersActive.Remove(bought);
        }

        SequenceOf(offerId)?.ResetCooldown(Stage.Current.Clock.Now);
        // Raised last, so that listeners reading Running no longer find the bought offer.
        onPurchased.Raise();
    }

    public static void UnsubscribeAll()
    {
        iaps.Clear();
        offersActive.Clear();
        (offers, sequences, weekdaysConfig, onPurchased, specialOfferOnAppStartShown) = ([], [], [], null, false);
    }

    static SpecialOffer? Bind(SpecialOfferCfg cfg)
    {
        if (iaps.Find(iap => iap.storeProductId == cfg.iapName) is { } product) return new(cfg, product);
        DebugEx.LogException(LogModule.Offers, $"IAP not found: {cfg.iapName}");
        return null;
    }

    /// <summary>
    /// The position in dayNames is the enum value: "Sat" is lowered to "sat", index 6, Saturday. An
    /// unknown token is logged and counts as Monday.
    /// </summary>
    static DayOfWeek ParseDay(string token)
    {
        if (Array.IndexOf(dayNames, token.Trim().ToLowerInvariant()) is >= 0 and var day) return (DayOfWeek)day;
        DebugEx.LogException(LogModule.Offers, $"Day can't be parsed: {token}");
        return DayOfWeek.Monday;
    }

    static void ValidateActiveOffers()
    {
        foreach (var offer in offersActive.FindAll(static offer => !offer.active))
        {
            offer.Finish();
            // The rest counts from the end of the run, not from its discovery: with a cooldown of
            // 4 hours, an offer that ended at 10:00 and is noticed at 15:00 leaves no rest.
            SequenceOf(offer.id)?.ResetCooldown(offer.enDateTime);
            offersActive.Remove(offer);
        }
    }

    static void UpdateActiveOffers()
    {
        foreach (var sequence in sequences)
        {
            // Even an expired offer blocks its sequence while it is in the list, so
            // ValidateActiveOffers has to run first.
            if (sequence.IsResting || offersActive.Count >= SequenceCount || offersActive.Exists(offer => sequence.Lists(offer.id))) continue;
            // Upcoming starts at the saved place and wraps: ids a;b;c with place 1 are tried as b,
            // c, a. An id missing from the pool gives null and is passed over.
            var next = sequence.Upcoming.Select(Find).FirstOrDefault(static offer => offer?.CanActivate(ProfileStorage.numLevels) is true);
            if (next is null) continue;
            offersActive.Add(next);
            next.Activate();
        }
    }

    static SpecialOffer? Find(string offerId) => Array.Find(offers, offer => offer.id == offerId);

    static SpecialOfferSequence? SequenceOf(string offerId) => Array.Find(sequences, sequence => sequence.Lists(offerId));

    public sealed record SpecialOffersCfgParse(SpecialOfferCfg[]? offers = null);
}
