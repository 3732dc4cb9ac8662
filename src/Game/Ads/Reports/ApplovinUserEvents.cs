/*
 * Sends named player events to the mediation's SDK by way of one static queue. The public tracking
 * methods choose the name and parameters and end in Track, which queues the event and, if the SDK
 * has started, empties the queue at once. Events thus leave in the order they came, the held ones
 * first. Without a further event, held ones wait until Flush is called.
 */
using System.Globalization;

namespace Kestova.Ads;

/// <summary>Tells the mediation what the player does. What happens before it has started is held back until then.</summary>
public static class ApplovinUserEvents
{
    const string RESOURCE_COINS = "COINS", RESOURCE_GEMS = "GEMS", KEY_VALUE = "value", KEY_RESOURCE_TYPE = "resource_type";

    /// <summary>A mediation that never starts must not make the queue grow for the whole run.</summary>
    const int MaxQueued = 1000;

    static readonly Queue<(string Name, Dictionary<string, string>? Data)> queue = [];

    public static void TrackRewardedAdOpportunity() => Track("rewarded_ad_opportunity");

    public static void TrackAdView() => Track("ad_view");

    public static void TrackAdClicked() => Track("ad_clicked");

    public static void TrackLevelStart(int level) => Track("level_start", ValueParams(level));

    public static void TrackLevelComplete(int level) => Track("level_complete", ValueParams(level));

    /// <param name="amount">Negative for what was spent.</param>
    public static void TrackCoins(int amount) => TrackVirtualResourceTransaction(amount, RESOURCE_COINS);

    /// <inheritdoc cref="TrackCoins"/>
    public static void TrackGems(int amount) => TrackVirtualResourceTransaction(amount, RESOURCE_GEMS);

    public static void TrackTutorialComplete() => Track("tutorial_complete");

    public static void TrackEnergyDepleted() => Track("energy_depleted");

    public static void TrackGameShopEnter() => Track("game_shop_enter");

    public static void TrackAppOpen() => Track("app_open");

    public static void TrackAccountLinked() => Track("account_linked");

    public static void TrackGiftTransaction() => Track("gift_transaction");

    public static void TrackGroupJoined() => Track("group_joined");

    public static void TrackChatSent() => Track("chat_sent");

    /// <summary>
    /// Doesn't check that the SDK has started, so its caller must; Track does. Each event leaves
    /// the queue before it is sent, so none goes twice.
    /// </summary>
    public static void Flush()
    {
        while (queue.TryDequeue(out var held)) ApplovinHelper.Sdk.TrackEvent(held.Name, held.Data);
    }

    public static void ResetAll() => queue.Clear();

    static void TrackVirtualResourceTransaction(int amount, string resourceType)
    {
        // A change of zero is not reported. Spending 50 coins arrives as -50 and is sent with the
        // value "-50" and the resource type "COINS".
        if (amount != 0) Track("virtual_resource_transaction", new(ValueParams(amount)) { [KEY_RESOURCE_TYPE] = resourceType });
    }

    static Dictionary<string, string> ValueParams(int value) => new() { [KEY_VALUE] = value.ToString(CultureInfo.InvariantCulture) };

    static void Track(string name, Dictionary<string, string>? data = null)
    {
        // Once 1000 are held, a new event is dropped and the older ones stay.
        if (queue.Count < MaxQueued) queue.Enqueue((name, data));
        if (ApplovinHelper.Sdk.IsInitialized) Flush();
    }
}
