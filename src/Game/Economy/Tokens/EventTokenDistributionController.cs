/*
 * Holds the availability flag for event tokens and the list of registered reward views. Starting
 * an event stores its metadata and hands its sprite to the views; ending it hides them. The views
 * read the flag when they are shown, and RewardExtensions reads it to strip tokens from packs.
 */
namespace Kestova.Game.Economy;

/// <summary>Tracks whether an event currently uses tokens, and makes every view show that event's token.</summary>
public static class EventTokenDistributionController
{
    static readonly List<EventTokenActivityRewardView> registeredRewardViews = [];

    public static bool isEventAvailable { get; private set; }

    public static void SetupAvailableEventToken(EventTokenMetadata metadata)
    {
        CurrencyManager.instance.eventTokenSystem.SetMetadata(metadata);
        isEventAvailable = true;
        foreach (var view in registeredRewardViews) view.SetSprite(metadata.sprite);
        // Runs after the metadata and the flag are set, so it already sees the new event.
        RewardDistributor.PayKept();
    }

    public static void SetEventUnavailable()
    {
        isEventAvailable = false;
        // The views stay registered, so a later event still updates their sprites.
        foreach (var view in registeredRewardViews) view.Hide();
    }

    public static void RegisterRewardView(EventTokenActivityRewardView view)
    {
        registeredRewardViews.Add(view);
        view.SetSprite(CurrencyManager.instance.eventTokenSystem.metadata.sprite);
    }

    public static void UnregisterRewardView(EventTokenActivityRewardView view) => registeredRewardViews.Remove(view);

    public static void ResetAll()
    {
        registeredRewardViews.Clear();
        isEventAvailable = false;
    }
}
