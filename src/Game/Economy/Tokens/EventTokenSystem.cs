/*
 * Keeps the count of event tokens in stored data and tells listeners when it changes. Created
 * loads the balance through Init. Adding and spending both go through Store, which sets and saves
 * the new balance before an event is raised, so a listener that reads currentAmount sees the
 * result. ResetAmount raises nothing, so a caller that wants the display to follow has to call
 * SendUpdateEvent.
 */
using Kestova.Game.Content;

namespace Kestova.Game.Economy;

/// <summary>The event token balance. Tokens only count while an event uses them; leftovers carry over to the next event.</summary>
public sealed class EventTokenSystem : Component, ICurrencySystem
{
    public const string EVENT_TOKENS_AMOUNT_KEY = "EventTokenSystem.event_tokens_amount";

    const string DefaultPicture = "event token";
    const string DefaultTitle = "lucky_wheel_token";

    /// <summary>Raised with the new balance.</summary>
    public event Action<int>? onEventTokensUpdated;

    public event Action<int>? onEventTokensSpent;

    public event EventTokenEarnAnalyticsDelegate? onEventTokensEarned;

    /// <summary>Spending doesn't check the balance, so it can be negative.</summary>
    public int currentAmount { get; private set; }

    public EventTokenMetadata metadata { get; private set; }

    public void Init()
    {
        currentAmount = DataStorage.GetCount(EVENT_TOKENS_AMOUNT_KEY, deviceSpecific: false);
        // Metadata with a remote sprite that was set before this runs is kept; the empty default
        // is replaced by the standard picture and title.
        if (metadata.remoteSprite is not null) return;
        var token = AssetDeliveryManager.GetRemoteSprite(DefaultPicture);
        metadata = new(token, token.GetSprite(), DefaultTitle);
    }

    public void AddEventTokens(int amount, EventTokenEarnData.CurrencySource source)
    {
        // Without an event the amount is dropped: nothing is stored and no listener hears of it.
        if (!EventTokenDistributionController.isEventAvailable) return;
        Store(Amounts.Add(currentAmount, amount));
        PaymentLog.Add($"event tokens +{amount} = {currentAmount}", RewardOrigin.For($"{source}"));
        foreach (var listener in Delegate.EnumerateInvocationList(onEventTokensEarned)) Log.Guard(() => listener(amount, source), nameof(onEventTokensEarned));
        SendUpdateEvent(currentAmount);
    }

    public void SpendEventTokens(int amount)
    {
        if (!EventTokenDistributionController.isEventAvailable) return;
        // With 3 tokens, spending 5 stores -2.
        Store(currentAmount - amount);
        onEventTokensSpent.Raise(amount);
        SendUpdateEvent(currentAmount);
    }

    /// <summary>Clears the balance without an event, and returns what it was.</summary>
    public int ResetAmount()
    {
        var rest = currentAmount;
        Store(0);
        return rest;
    }

    public void SetMetadata(EventTokenMetadata metadata) => this.metadata = metadata;

    public void SendUpdateEvent(int value) => onEventTokensUpdated.Raise(value);

    protected override void Created() => Init();

    /// <summary>
    /// Writes with the same key and the same false flag that Init reads with; otherwise the balance
    /// would not be found at the next start.
    /// </summary>
    void Store(int amount)
    {
        currentAmount = amount;
        DataStorage.SetInt(EVENT_TOKENS_AMOUNT_KEY, amount, false);
        DataStorage.Save(false);
    }

    public delegate void EventTokenEarnAnalyticsDelegate(int amount, EventTokenEarnData.CurrencySource source);
}
