using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Takes the game's reports of shortages, and asks the trigger groups for an offer within the limits that hold for all.</summary>
public static class FomoOffersManager
{
    public const string FOMO_TRIGGERS_CONFIG_KEY = "fomo_triggers_config";
    public const string LAST_TRIGGER = "FomoTriggersConfig.lastTriggerDateTime";
    public const string LEVER_OFFERS_CONFIG_KEY = "fomo_offers_pool", LEVER_SLOTS_CONFIG_KEY = "fomo_slots_pool";

    static readonly string[] FOMO_ADDITIONAL_GROUPS_CONFIG_KEYS =
        ["fomo_triggers_config_2", "fomo_triggers_config_3", "fomo_triggers_config_4", "fomo_triggers_config_5"];

    static readonly FomoCooldown lastTrigger = new(LAST_TRIGGER);
    static FomoTriggersConfig? triggersConfig;
    static int triggersInSessionCount;

    /// <summary>The listener shows the offer and must end the impression.</summary>
    public static event Action<FomoImpression>? OnOfferShown;

    /// <summary>In the order in which they are asked.</summary>
    public static IReadOnlyList<FomoTriggerGroup> Groups { get; private set; } = [];

    static bool IsGateOpen =>
        triggersConfig is { } limits && triggersInSessionCount < limits.global_trigger_session_limit
        && lastTrigger.IsOver(limits.global_trigger_cooldown) && ApplicationValues.internetAvailable && Purchaser.initialized;

    /// <summary>Reads the remote values once; the products must be on sale already.</summary>
    public static void FillConfigValues()
    {
        triggersConfig = FlexValues.GetObject<FomoTriggersConfig>(FOMO_TRIGGERS_CONFIG_KEY);
        triggersInSessionCount = 0;
        FomoSlot[] slots = [.. Read<FomoSlot.Config>(LEVER_SLOTS_CONFIG_KEY).Select(static slot => new FomoSlot(slot))];
        FomoOffer[] offers = [.. Read<FomoOffer.Config>(LEVER_OFFERS_CONFIG_KEY).Select(offer => new FomoOffer(offer, slots))];
        var groups = (triggersConfig?.groups ?? []).Concat(FOMO_ADDITIONAL_GROUPS_CONFIG_KEYS.SelectMany(Read<FomoTriggerGroup.Config>));
        Groups = [.. groups.Select(group => new FomoTriggerGroup(group, offers))];
    }

    /// <param name="amount">How many gems the player lacks.</param>
    public static void TriggerCurrency(int amount, FomoOfferComplete? complete, CurrencySinkDataContainer sinkData) =>
        Show(Groups, sinkData.trigger, amount, complete);

    public static void TriggerCoins(FomoOfferComplete? complete) => Show(Groups, EnumNotEnoughTrigger.not_enough_coins, 0, complete);

    /// <summary>Only a player who has neither energy nor the gems for it gets an offer.</summary>
    /// <param name="cost">The price of energy in gems.</param>
    public static void TriggerEnergy(int cost, FomoOfferComplete? complete, EnumNotEnoughTrigger trigger) =>
        Show(ProfileStorage.numGems < cost && ProfileStorage.numEnergy <= 0 ? Groups : [], trigger, cost - ProfileStorage.numGems, complete);

    public static void TriggerSideJobSpecialOffer(FomoOfferComplete? complete, EnumNotEnoughTrigger trigger) => Show(Groups, trigger, 1, complete);

    /// <summary>Asks one group for its offer, for a badge or a window that opens by itself.</summary>
    public static void TriggerFomoOffer(FomoOfferComplete? complete, FomoTriggerGroup triggerGroup) =>
        Show([triggerGroup], EnumNotEnoughTrigger.fomo_offer, 0, complete);

    public static bool CanShow(FomoTriggerGroup triggerGroup, FomoOffer offer) =>
        IsGateOpen && triggerGroup.CanShow(EnumNotEnoughTrigger.fomo_offer, offer);

    /// <summary>Counts a slot whose payment has ended in a later run, so that its limit holds all the same.</summary>
    public static void CountLatePurchase(DebtData debt)
    {
        if (debt.pathType is not EnumCurrencySourceType.FomoOffer) return;
        var sellers =
            from seller in Groups
            from offer in seller.Offers
            from slot in offer.slotItems
            where slot.PathIn(offer.id) == debt.customPath && seller.IsRunning && seller.IsOnSale(offer)
            select (Group: seller, Offer: offer, Slot: slot);
        if (sellers.FirstOrDefault() is { Group: not null } sold) sold.Group.Purchased(sold.Offer, sold.Slot);
    }

    public static void ResetAll() => (triggersConfig, triggersInSessionCount, Groups, OnOfferShown) = (null, 0, [], null);

    static T[] Read<T>(string key) => FlexValues.GetObject<T[]>(key) ?? [];

    static void Show(IReadOnlyList<FomoTriggerGroup> groups, EnumNotEnoughTrigger trigger, int gems, FomoOfferComplete? complete)
    {
        foreach (var group in IsGateOpen && OnOfferShown is not null ? groups : [])
        {
            if (group.Trigger(trigger, gems) is not { } offer) continue;
            triggersInSessionCount++;
            lastTrigger.Start();
            OnOfferShown!(new(trigger, group, offer, complete));
            return;
        }

        complete?.Invoke(false, false);
    }
}

/// <param name="global_trigger_cooldown">In minutes.</param>
public sealed record FomoTriggersConfig(
    int global_trigger_session_limit = 0, int global_trigger_cooldown = 0, FomoTriggerGroup.Config[]? groups = null);
