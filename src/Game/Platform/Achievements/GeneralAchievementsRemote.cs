/*
 * Passes milestones on to a service that exists only once Initialize has found configured entries;
 * until then the null-conditional calls do nothing. Initialize replays the present progress, so
 * milestones reached earlier count too, then tries to sign in and listens for consent changes to
 * try again. A successful sign-in flushes what the service has kept waiting.
 */
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Services;

namespace Kestova.Game.Platform;

/// <summary>Where the game reports milestones. They are ignored until the main scene has set the achievements up.</summary>
public static class GeneralAchievementsRemote
{
    static GeneralAchievementsService? service;

    /// <summary>Checks all milestones against the present progress, and signs in if the player has agreed.</summary>
    public static void Initialize()
    {
        var config = GeneralAchievementsRemoteConfig.Load();
        // Returning here also leaves out the sign-in and the consent subscription.
        if (config.entries is null or [])
        {
            Log.Info("[GeneralAchievements] Remote config is empty, no achievements configured.");
            return;
        }

        service = new(config, Outside.Services.Games);
        OnPlayerLevelChanged(ProfileStorage.numLevels);
        if (FTUEFirstController.FTUEIsCompleted) OnFtuePassed();
        OnStarEarned();
        OnXpLevelUp(CurrencyManager.instance.expSystem.CurrentLevelNum);
        OnInventoryExpanded();

        SignIn(GDPR.state);
        GDPR.onConsentStateChanged += SignIn;
    }

    public static void OnPlayerLevelChanged(int level) => service?.Handle(GeneralAchievementType.CompleteLevel, level);

    public static void OnFtuePassed() => service?.HandlePassFtue();

    /// <summary>
    /// Reads the stored total, so the caller must have stored the new star before calling.
    /// </summary>
    public static void OnStarEarned() =>
        service?.Handle(GeneralAchievementType.EarnStars, DataStorage.GetInt(StarsChest.TOTAL_STARS_EARNED, false, 0));

    public static void OnXpLevelUp(int level) => service?.Handle(GeneralAchievementType.EarnXpLevel, level);

    public static void OnInventoryExpanded() => service?.Handle(GeneralAchievementType.ExpandInventory, ProfileStorage.inventoryCapacity);

    public static void ResetAll() => service = null;

    static async void SignIn(GDPR.State consent)
    {
        if (consent is not GDPR.State.Accepted) return;

        var status = await Outside.Services.Games.Authenticate();
        // The service is looked up after the wait, so a ResetAll in the meantime leaves nothing to
        // flush.
        if (status is SignInStatus.Success) service?.FlushPendingAchievements();
        else Log.Warning($"[GeneralAchievements] The sign-in has ended with {status}. Pending achievements will not be flushed");
    }
}
