/*
 * Decides whether one configured campaign may answer a shortage, and picks the offer. Trigger
 * checks the conditions, lets Select choose by the configured selection type, and then starts the
 * cooldowns and counts the showing. CanShow and IsOnSale answer for a given offer without counting
 * a showing. With sequence_purchase, a FomoPurchaseChain decides whose turn it is, and Purchased
 * feeds it the counts that move it on. The cooldowns and the positions are stored, while the
 * session count lives only in this object.
 */
namespace Kestova.Game.Shop;

/// <summary>A rule that says whether a shortage gets an offer now, and which one.</summary>
public sealed class FomoTriggerGroup
{
    readonly Config config;
    readonly EnumNotEnoughTrigger[] triggersArray;
    readonly EnumSelectionType selectionType;
    readonly FomoCooldown lastTrigger, lastPurchase;
    readonly FomoPurchaseChain? chain;
    readonly DateTime? start;
    int triggersInSessionCount;

    public FomoTriggerGroup(Config config, IReadOnlyList<FomoOffer> offersPool)
    {
        const string complaint = "Can't convert trigger: ";
        this.config = config;
        Offers = [.. (config.offers ?? []).Select(id => FindOffer(id, offersPool)).OfType<FomoOffer>()];
        // Parse gives the default value for a name it can't read, so a default is kept only if the
        // name really is "unknown". A misspelt trigger is thus logged and left out, and doesn't
        // turn into a trigger of its own.
        triggersArray = [.. from name in config.triggers ?? []
                            let trigger = FomoSlot.Parse<EnumNotEnoughTrigger>(name, complaint)
                            where trigger != default || name == nameof(EnumNotEnoughTrigger.unknown)
                            select trigger];
        // A name that can't be read becomes Unknown, for which Select takes the first eligible
        // offer.
        selectionType = FomoSlot.Parse<EnumSelectionType>(config.offers_selection_type, complaint);
        (lastTrigger, lastPurchase) = (new("FomoTriggerGroup.lastTriggerDateTime" + ID), new("FomoTriggerGroup.lastPurchaseDateTime" + ID));
        start = InvariantDate.Read(config.trigger_date_time);
        if (start is null) Log.Error(new InfoException($"[FomoTriggerGroup]: Wrong trigger_date_time for {ID} trigger_date_time: {config.trigger_date_time}"));
        // The duration may be a fraction: 4 days give 96 hours, and 0.5 gives 12. Without a start,
        // End stays null, and a chain that gets a null end has no current offer.
        End = start?.After(TimeExtensions.Hours(24 * config.duration));
        if (selectionType is EnumSelectionType.sequence_purchase) chain = new(ID, Offers, config.sequence_purchase_limit, End);
    }

    /// <summary>Raised when a purchase may have moved the chain to another offer.</summary>
    public event Action? ChainChanged;

    public enum EnumSelectionType
    {
        Unknown,
        random,
        priority,
        sequence,
        tier,
        sequence_purchase,
    }

    public string ID => config.id;

    public FomoOffer[] Offers { get; }

    /// <summary>The last moment of the campaign, in universal time; null when its start can't be read.</summary>
    public DateTime? End { get; }

    /// <summary>
    /// Both ends count as running. A comparison with null is false, so a group without a readable
    /// start never runs.
    /// </summary>
    public bool IsRunning => Stage.Current.Clock.UtcNow is var now && now >= start && now <= End;

    /// <summary>Chooses an offer and counts it as shown.</summary>
    /// <param name="gems">How many gems the player lacks.</param>
    public FomoOffer? Trigger(EnumNotEnoughTrigger trigger, int gems)
    {
        if (!AreConditionsPassed(trigger)) return null;
        var eligible = Array.FindAll(Offers, static offer => offer.eligible);
        // The choice is checked again because sequence and sequence_purchase choose from all of
        // the group's offers, and may return one that is cooling down. Nothing has been counted as
        // shown at this point, so a refusal uses up neither the session limit nor a cooldown.
        if (eligible.Length == 0 || Select(eligible, gems) is not { eligible: true } chosen) return null;
        chosen.Trigger();
        lastTrigger.Start();
        triggersInSessionCount++;
        return chosen;
    }

    public bool CanShow(EnumNotEnoughTrigger trigger, FomoOffer offer) => AreConditionsPassed(trigger) && IsOnSale(offer) && offer.eligible;

    /// <summary>Whether the offer isn't bought out and, in a chain, has its turn.</summary>
    public bool IsOnSale(FomoOffer offer) => (chain is null || chain.Current() == offer) && !offer.HaveAllSlotsBeenPurchased(ID);

    public void Purchased(FomoOffer offer, FomoSlot slot)
    {
        // The purchase cooldown starts for every selection type, but slots are counted only for a
        // chain.
        lastPurchase.Start();
        if (chain is null) return;
        // The count must be stored before TryChooseNext, which compares it with the slot limits,
        // and the event comes last so that listeners see the offer whose turn it is now.
        FomoTriggerGroupPurchaseManager.IncrementPurchase(ID, offer.id, slot.id);
        chain.TryChooseNext();
        ChainChanged.Raise();
    }

    static FomoOffer? FindOffer(string id, IReadOnlyList<FomoOffer> pool)
    {
        // If ids repeat in the pool, the last one wins. A missing offer is logged, and the
        // constructor filters out the null.
        var found = pool.LastOrDefault(offer => offer.id == id);
        if (found is null) DebugEx.LogError(LogModule.Offers, $"FomoTriggerGroup. Offer not found: {id}");
        return found;
    }

    bool AreConditionsPassed(EnumNotEnoughTrigger trigger) =>
        triggersArray.Contains(trigger)
        && triggersInSessionCount < config.trigger_session_limit
        && ProfileStorage.numLevels >= config.level_from
        && IsRunning
        && lastTrigger.IsOver(config.trigger_cooldown)
        && lastPurchase.IsOver(config.trigger_cooldown_purchase);

    /// <summary>
    /// For tier, the smallest sufficient slot decides: with 120 gems missing and slots of 100, 200
    /// and 500, the offer with 200 is taken. If no slot is large enough, the result is null and
    /// Trigger gives no offer. The chain can't be null in its case, as the constructor creates it
    /// for that same type.
    /// </summary>
    FomoOffer? Select(FomoOffer[] eligible, int gems) => selectionType switch
    {
        EnumSelectionType.random => eligible[Stage.Current.RandomSource.Range(0, eligible.Length)],
        EnumSelectionType.priority => eligible.MinBy(static offer => offer.config.priority),
        EnumSelectionType.sequence => TakeNextInSequence(),
        EnumSelectionType.tier => (
            from offer in eligible
            from slot in offer.slotItems
            where slot.config.gems >= gems
            orderby slot.config.gems
            select offer).FirstOrDefault(),
        EnumSelectionType.sequence_purchase => chain!.TryChooseNext(),
        _ => eligible[0],
    };

    /// <summary>The sequence waits for an offer that is cooling down.</summary>
    FomoOffer TakeNextInSequence()
    {
        var key = "FomoTriggerGroup.lastOrderIndex" + ID;
        // The remainder keeps a stored position valid when the list has become shorter: 4 with
        // three offers gives 1. Offers can't be empty here, because Trigger has already found an
        // eligible one.
        var position = DataStorage.GetCount(key, deviceSpecific: true) % Offers.Length;
        // Moves on only past an offer that can be shown. After the last of three, position 2, it
        // stores 0.
        if (Offers[position].eligible) DataStorage.SetInt(key, (position + 1) % Offers.Length, true);
        return Offers[position];
    }

    /// <param name="trigger_date_time">The start of the campaign, in universal time.</param>
    /// <param name="duration">In days. The cooldowns are in minutes.</param>
    public sealed record Config(
        string id = "", string[]? triggers = null, int sequence_purchase_limit = 0, string trigger_date_time = "", int level_from = 0,
        float duration = 0, int trigger_session_limit = 0, int trigger_cooldown = 0, int trigger_cooldown_purchase = 0,
        string[]? offers = null, string offers_selection_type = "");
}
