using Kestova.Game.Events;

namespace Kestova.Game.Offers;

/// <summary>
/// One trigger group at work. It walks its tree as the player buys and declines, and says which offer it puts up now.
/// <see cref="Update"/> alone decides when an offer has run out, when a walk begins anew, and when changed rules take over.
/// </summary>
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

    public TriggerGroupSaveData saveData { get; }

    /// <summary>The rules in force, which may be older than the configured ones.</summary>
    public TriggerGroupData Data => saveData.triggerGroupData!;

    public string triggerGroupId => Data.triggerGroupId;
    public bool obsolete => configured is null;

    /// <summary>Empty when a chain has ended.</summary>
    public string currentOfferId => currentOfferSequenceNode?.offerId ?? "";

    public Offer? CurrentOffer => journeyInProgress ? pool.GetOfferById(currentOfferId) : null;
    public bool journeyInProgress => currentOfferSequenceNode is not null;

    /// <summary>Set while its offer is on the screen, which never runs out there: the popup closes first and declines it.</summary>
    public bool IsOpen { get; set; }

    public bool IsUp => saveData.isActive && saveData.expirationDateUtc > Now;

    /// <summary>A group that is no longer configured only finishes what the player has seen of it.</summary>
    public bool IsOver => obsolete
        && (saveData is { isActive: false, HasSteps: false } || (!saveData.hasDuration && CurrentOffer is not { badgeEnabled: true }));

    /// <summary>Where the trigger that fired last belongs.</summary>
    public EntryPoint triggeredEntryPoint =>
        Array.Find(triggers, trigger => trigger.Type == saveData.lastTriggerAnalyticData.triggerType)?.entryPoint ?? EntryPoint.None;

    static DateTime Now => LiveOpsOffersSystem.currentDateTime;
    int ShowCap => (configured ?? Data).showCap ?? -1;
    bool IsShowCapReached => ShowCap == 0 || (ShowCap > 0 && saveData.showCapValueWhenCounted == ShowCap && saveData.showCount >= ShowCap);
    bool IsGroupCooldownOver => HasPassed(saveData.lastShownDateUtc, Data.groupCooldown);

    /// <summary>Its time is over. One without a duration ends when it is closed, which it can't be once the pool has lost it.</summary>
    bool HasOfferRunOut =>
        saveData.expirationDateUtc <= Now || (saveData is { isActive: true, hasDuration: false } && CurrentOffer is null);

    /// <summary>With a purchase limit, a chain that was declined to its end rests until its time is over or the game starts again.</summary>
    bool IsWalkOver => saveData is { isActive: false, HasSteps: true, isPurchaseLimitReached: false }
        && (journeyInProgress
            ? currentOfferSequenceNode == Data.offersTree || IsNextOfferGone
            : Data.purchaseLimit < 1 || saveData.sequenceState.Last());

    /// <summary>The pool has changed with the rules since the walk began.</summary>
    bool IsNextOfferGone => Data != configured && CurrentOffer is null;

    /// <summary>Draws the consequences of the time that has passed and of the player's last step.</summary>
    public void Update()
    {
        if (!IsOpen && (saveData.resetDateUtc <= Now || saveData.appearanceDateUtc?.IsFromWrongClock() is true))
        {
            Restart();
            saveData.ClearDates();
        }
        else if (!IsOpen && HasOfferRunOut)
        {
            Expire();
        }

        if (IsWalkOver) Restart();
        if (configured is not null && Data != configured && saveData is { isActive: false, HasSteps: false }) RunOn(configured);
    }

    /// <summary>
    /// Puts up the current offer if the rules allow it. Returns the offer that is up, unless a cooldown or the cap holds it back.
    /// </summary>
    /// <param name="isOfferGroupOccupied">Whether another offer of an offer's group is up.</param>
    public string? TriggerOfferAndReturnId(EntryPoint entryPoint, Predicate<string> isOfferGroupOccupied)
    {
        if (saveData.isActive) return IsUp && IsGroupCooldownOver && !IsShowCapBlocking(entryPoint) ? currentOfferId : null;
        if (FindTrigger(entryPoint) is not { } trigger || !IsOfferWithinDistributionConditions(entryPoint)) return null;
        if (isOfferGroupOccupied(currentOfferId)) return null;
        Distribute(trigger, CurrentOffer!);
        return currentOfferId;
    }

    public bool IsEntryPointSuitable(EntryPoint entryPoint) => FindTrigger(entryPoint) is not null;

    /// <summary>The offer of tokens belongs to the wheel alone.</summary>
    public bool Ignores(EntryPoint entryPoint) =>
        entryPoint is not EntryPoint.OutOfTokens && triggers.Any(static trigger => trigger.entryPoint is EntryPoint.OutOfTokens);

    public bool IsShowCapBlocking(EntryPoint entryPoint) => (entryPoint & ShowCapEntryPoints) != 0 && IsShowCapReached;

    /// <summary>Notes that the offer has opened by itself. This starts the cooldown, and counts where the cap applies.</summary>
    public void RecordShown(EntryPoint entryPoint)
    {
        saveData.lastShownDateUtc = Now;
        if ((entryPoint & ShowCapEntryPoints) == 0 || ShowCap < 0) return;
        saveData.showCount = saveData.showCapValueWhenCounted == ShowCap ? saveData.showCount + 1 : 1;
        saveData.showCapValueWhenCounted = ShowCap;
    }

    public void OfferPurchased()
    {
        saveData.purchaseDateUtc = Now;
        Step(isBought: true);
    }

    public void OfferDeclined() => Step(isBought: false);

    static bool HasPassed(DateTime? since, int minutes) =>
        since is null || since.Value.IsFromWrongClock() || (Now - since.Value).TotalMinutes >= minutes;

    void RunOn(TriggerGroupData data)
    {
        saveData.triggerGroupData = data;
        triggers = [.. data.triggers.Select(TriggerFactory.CreateTrigger).OfType<Trigger>()];
        currentOfferSequenceNode = saveData.sequenceState.Aggregate(data.offersTree, (node, step) => node?.Next(step) ?? data.offersTree);
    }

    void Step(bool isBought)
    {
        currentOfferSequenceNode = currentOfferSequenceNode?.Next(isBought) ?? (Data.chained ? null : Data.offersTree);
        saveData.AddStep(isBought);
        saveData.isActive = false;
    }

    /// <summary>Goes back to the root of the tree. Cooldowns and counts go on.</summary>
    void Restart()
    {
        var node = Data.offersTree;
        foreach (var step in saveData.sequenceState)
        {
            pool.GetOfferById(node?.offerId)?.Reset();
            node = node?.Next(step);
        }

        CurrentOffer?.Reset();
        saveData.ClearWalk();
        currentOfferSequenceNode = Data.offersTree;
    }

    /// <summary>The offer may also have been bought or declined before its time was over. Then another group may put it up now.</summary>
    void Expire()
    {
        CurrentOffer?.Reset();
        saveData.expirationDateUtc = null;
        if (Data.chained && !saveData.isPurchaseLimitReached) Restart();
        else if (saveData.isActive) Step(isBought: false);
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

    void Distribute(Trigger trigger, Offer offer)
    {
        if (FindWindow() is not var (start, end)) return;
        offer.Reset();
        (saveData.appearanceDateUtc, saveData.expirationDateUtc, saveData.resetDateUtc) = (start, ExpirationIn(start, end), end);
        (saveData.isActive, saveData.hasDuration) = (true, offer.hasDuration);

        // Without a badge, the player sees nothing of it until its popup opens.
        if (offer.badgeEnabled) saveData.lastShownDateUtc = start;
        saveData.lastTriggerAnalyticData.triggerType = trigger.Type;
        triggeredPerSession++;
    }
}
