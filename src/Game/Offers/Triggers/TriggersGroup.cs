using Kestova.Game.Events;

namespace Kestova.Game.Offers;

/// <summary>One trigger group at work. It walks its tree as the player buys and declines, and says which offer it puts up now.</summary>
public sealed class TriggersGroup
{
    const EntryPoint ShowCapEntryPoints = EntryPoint.AppStart | EntryPoint.HomeTab;

    readonly TriggerGroupData? configured;
    readonly OfferPoolConfig pool;
    Trigger[] triggers = [];
    OfferSequenceNode? currentOfferSequenceNode;
    int triggeredPerSession;

    /// <param name="configured">Null for a group that the remote values no longer have. Then the save must hold its rules.</param>
    public TriggersGroup(TriggerGroupData? configured, TriggerGroupSaveData save, OfferPoolConfig pool)
    {
        (this.configured, saveData, this.pool) = (configured, save, pool);
        RunOn(save.triggerGroupData ?? configured!);
    }

    /// <summary>Raised with the id of an offer that was bought, declined or has run out.</summary>
    public event Action<TriggersGroup, string>? onOfferRequireReset;

    public TriggerGroupSaveData saveData { get; }

    /// <summary>The rules in force, which may be older than the configured ones.</summary>
    public TriggerGroupData Data => saveData.triggerGroupData!;

    public string triggerGroupId => Data.triggerGroupId;
    public bool obsolete => configured is null;

    /// <summary>Empty when a chain has ended.</summary>
    public string currentOfferId => currentOfferSequenceNode?.offerId ?? "";

    public Offer? CurrentOffer => journeyInProgress ? pool.GetOfferById(currentOfferId) : null;
    public bool journeyInProgress => currentOfferSequenceNode is not null;
    public bool resetSaveRequired => saveData.resetDateUtc <= Now || saveData.IsSaveOutdated(Now);

    /// <summary>Where the trigger that fired last belongs.</summary>
    public EntryPoint triggeredEntryPoint =>
        Array.Find(triggers, trigger => trigger.Type == saveData.lastTriggerAnalyticData.triggerType)?.entryPoint ?? EntryPoint.None;

    static DateTime Now => LiveOpsOffersSystem.currentDateTime;
    int ShowCap => (configured ?? Data).showCap ?? -1;
    bool IsShowCapReached => ShowCap == 0 || (ShowCap > 0 && saveData.showCapValueWhenCounted == ShowCap && saveData.showCount >= ShowCap);
    bool IsGroupCooldownOver => HasPassed(saveData.lastShownDateUtc ?? saveData.appearanceDateUtc, Data.groupCooldown);

    /// <summary>
    /// Puts up the current offer if the rules allow it. Returns the offer that is up, unless a cooldown or the cap holds it back.
    /// </summary>
    /// <param name="isOfferGroupOccupied">Whether another offer of an offer's group is up.</param>
    public string? TriggerOfferAndReturnId(EntryPoint entryPoint, Predicate<string> isOfferGroupOccupied)
    {
        if (IsChainOver()) ResetChainedSequence();
        if (saveData.expirationDateUtc <= Now) Expire();
        if (saveData.isActive)
        {
            if (!IsGroupCooldownOver || IsShowCapBlocking(entryPoint)) return null;
            saveData.lastShownDateUtc = Now;
            return currentOfferId;
        }

        if (FindTrigger(entryPoint) is not { } trigger || !IsOfferWithinDistributionConditions(entryPoint)) return null;
        if (isOfferGroupOccupied(currentOfferId) || IsRetired()) return null;
        Distribute(trigger, CurrentOffer!);
        return currentOfferId;
    }

    public bool IsEntryPointSuitable(EntryPoint entryPoint) => FindTrigger(entryPoint) is not null;

    /// <summary>The offer of tokens belongs to the wheel alone.</summary>
    public bool Ignores(EntryPoint entryPoint) =>
        entryPoint is not EntryPoint.OutOfTokens && triggers.Any(static trigger => trigger.entryPoint is EntryPoint.OutOfTokens);

    public bool IsShowCapBlocking(EntryPoint entryPoint) => (entryPoint & ShowCapEntryPoints) != 0 && IsShowCapReached;

    /// <summary>Counts that the offer has opened by itself, if the cap applies there.</summary>
    public void RecordShownPreroll(EntryPoint entryPoint)
    {
        if ((entryPoint & ShowCapEntryPoints) == 0 || ShowCap < 0) return;
        saveData.showCount = saveData.showCapValueWhenCounted == ShowCap ? saveData.showCount + 1 : 1;
        saveData.showCapValueWhenCounted = ShowCap;
    }

    public void OfferPurchased()
    {
        onOfferRequireReset?.Invoke(this, currentOfferId);
        saveData.purchaseDateUtc = Now;
        Step(isBought: true);
    }

    public void OfferDeclined()
    {
        onOfferRequireReset?.Invoke(this, currentOfferId);
        if (saveData is { isActive: true, expirationWasScheduled: false }) Step(isBought: false);
    }

    /// <summary>Starts the group anew. Only its show count stays.</summary>
    public void ResetSave()
    {
        CurrentOffer?.Reset();
        var node = Data.offersTree;
        pool.GetOfferById(node?.offerId)?.Reset();
        foreach (var step in saveData.sequenceState) pool.GetOfferById((node = node?.Next(step))?.offerId)?.Reset();

        ResetChainedSequence();
        (triggeredPerSession, saveData.hasDuration, saveData.resetDateUtc, saveData.expirationDateUtc) = (0, false, null, null);
    }

    /// <summary>Changed remote rules take over when the walk under the old ones is over.</summary>
    public void UpdateBalance()
    {
        if (configured is not null && Data != configured && resetSaveRequired) RunOn(configured);
    }

    static bool HasPassed(DateTime? since, int minutes) => since is null || (Now - since.Value).TotalMinutes >= minutes;

    void RunOn(TriggerGroupData data)
    {
        saveData.triggerGroupData = data;
        triggers = [.. (data.triggers ?? []).OfType<TriggerData>().Select(TriggerFactory.CreateTrigger).OfType<Trigger>()];
        currentOfferSequenceNode = saveData.sequenceState.Aggregate(data.offersTree, (node, step) => node?.Next(step) ?? data.offersTree);
    }

    void Step(bool isBought)
    {
        currentOfferSequenceNode = currentOfferSequenceNode?.Next(isBought) ?? (Data.chained ? null : Data.offersTree);
        saveData.AddStep(isBought);
        saveData.isActive = false;
    }

    /// <summary>With a purchase limit, a chain that ended in a decline waits for the group's reset.</summary>
    bool IsChainOver() => Data.chained && !journeyInProgress && saveData.sequenceState.Any()
        && (Data.purchaseLimit < 1 || saveData.sequenceState.Last()) && !saveData.isPurchaseLimitReached;

    void ResetChainedSequence()
    {
        saveData.ClearWalk();
        currentOfferSequenceNode = Data.offersTree;
    }

    void Expire()
    {
        if (!saveData.expirationWasScheduled && !Data.chained)
        {
            OfferDeclined();
            return;
        }

        onOfferRequireReset?.Invoke(this, currentOfferId);

        // A purchase limit also holds when the time of the offer that was bought is over.
        if (!saveData.expirationWasScheduled && saveData.isPurchaseLimitReached) return;
        ResetChainedSequence();
        if (!saveData.expirationWasScheduled) return;
        triggeredPerSession = 0;
        RunOn(configured ?? Data);
    }

    Trigger? FindTrigger(EntryPoint entryPoint) =>
        FindWindow() is null ? null : Array.Find(triggers, trigger => trigger.FiresAt(entryPoint));

    /// <summary>The schedule's window, if the current offer can be up in it now.</summary>
    (DateTime Start, DateTime End)? FindWindow() =>
        Data.ScheduleEntry.TryGetAvailableTimeData(Now, out var start, out var end) && start <= Now && Now <= ExpirationIn(start, end)
            ? (start, end)
            : null;

    DateTime ExpirationIn(DateTime start, DateTime end) =>
        CurrentOffer is { } offer ? ScheduleEntryBasic.CalculateExpirationDate(start, end, offer.hasDuration, offer.duration) : end;

    bool IsOfferWithinDistributionConditions(EntryPoint entryPoint) =>
        journeyInProgress
        && ProfileStorage.numLevels >= Data.levelFrom
        && pool.IsOfferAvailable(currentOfferId)
        && !pool.IsOfferFullyPurchased(currentOfferId)
        && IsGroupCooldownOver
        && HasPassed(saveData.purchaseDateUtc, Data.purchaseCooldown)
        && !saveData.isPurchaseLimitReached
        && (Data.sessionLimit < 1 || triggeredPerSession < Data.sessionLimit)
        && !(IsShowCapBlocking(entryPoint) && (ShowCap == 0 || saveData.expirationDateUtc > Now));

    /// <summary>A group that is no longer configured only finishes what the player has seen of it.</summary>
    bool IsRetired() => obsolete && (saveData.hasDuration ? saveData.isSequenceCompleted : CurrentOffer is { badgeEnabled: false });

    void Distribute(Trigger trigger, Offer offer)
    {
        if (FindWindow() is not var (start, end)) return;
        offer.Reset();
        saveData.appearanceDateUtc = saveData.lastShownDateUtc = start;
        (saveData.expirationDateUtc, saveData.resetDateUtc) = (ExpirationIn(start, end), end);
        (saveData.isActive, saveData.hasDuration, saveData.expirationWasScheduled) = (true, offer.hasDuration, false);
        saveData.lastTriggerAnalyticData.triggerType = trigger.Type;
        triggeredPerSession++;
    }
}
