/*
 * Runs the offerwall service from connection to payout, telling its listeners through events what
 * happened. Initialize hooks up the service and connects; the user id, the first balance check and
 * the preloads wait for that connection. Credits take a fixed path: RefreshCredits reads the
 * balance, Spend stores the amount in Asked, Ask has the service deduct it, and Credit announces
 * it. Asked outlives the run, so a deduction whose answer got lost can be recognised by a later
 * balance.
 */
using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Drives the offerwall service: connects, preloads and shows its placements, and converts all of its credits.</summary>
public sealed class TapjoyOfferwallProvider(IOfferwallSdk sdk) : IOfferwallProvider
{
    const double RefreshCreditsDelay = 3.5, RetryDelay = 5;
    const string LOG_TAG = "[TapJoy]", AskedKey = "OfferwallManager.ASKED_CREDITS";

    static readonly string[] PRELOAD_PLACEMENTS = ["badge", "shop_gems", "shop_offers", "popup", "offerwall_offer"];

    /// <summary>
    /// A credit is reported under the placement opened last in this run, or under an empty one if
    /// none was opened.
    /// </summary>
    string lastPlacementId = "", pendingUserId = "";
    string? showingPlacementId;
    /// <summary>
    /// Set in Spend and dropped when Ask ends, so it also covers the wait for the save.
    /// </summary>
    bool spendingInProgress;
    Routine? delayedRefresh;

    public event Action<string>? onOpened;

    public event Action<string>? onClosed;

    public event Action<OfferwallReward>? onRewardCredited;

    public event Action<string, string>? onShowFailed;

    public event Action<string>? onUserIdApplied;

    /// <summary>The credits that the service was asked to give up, until the player has them.</summary>
    static int Asked
    {
        get => DataStorage.GetInt(AskedKey, deviceSpecific: true, 0);
        set => DataStorage.SetInt(AskedKey, value, deviceSpecific: true);
    }

    /// <summary>
    /// With a connection still to be made, this returns to the caller at the first unfinished
    /// await, and SetUserId can store its id before ApplyUserId runs below. If the service is
    /// connected already, ApplyUserId may find an empty id and skip it; SetUserId then sends the id
    /// itself.
    /// </summary>
    public async void Initialize()
    {
        sdk.ContentShown += HandleContentShow;
        sdk.ContentDismissed += HandleContentDismiss;
        sdk.EarnedCurrency += HandleEarnedCurrency;
        GDPR.onConsentStateChanged += ApplyPrivacyPolicy;
        ApplyPrivacyPolicy(GDPR.state);
        // A failed connection ends the start here: no user id is sent, no balance read and nothing
        // preloaded.
        if (!sdk.IsConnected && !await Succeeds(sdk.Connect(), "connect")) return;
        ApplyUserId();
        RefreshCredits();
        foreach (var placement in PRELOAD_PLACEMENTS) _ = RequestContent(placement);
    }

    public void SetUserId(string userId)
    {
        pendingUserId = userId;
        if (sdk.IsConnected) ApplyUserId();
    }

    public async void Open(string placementId)
    {
        if (!sdk.IsConnected)
        {
            onShowFailed.Raise(placementId, "Tapjoy SDK not connected");
            return;
        }

        lastPlacementId = placementId;
        // If the request fails, RequestContent has already raised onShowFailed, so nothing more is
        // reported here.
        if (sdk.IsContentReady(placementId) || await RequestContent(placementId)) sdk.ShowContent(placementId);
    }

    public async void RefreshCredits()
    {
        if (!sdk.IsConnected) return;
        var request = sdk.GetBalance();
        // The flag is read after the wait, because another refresh may have begun spending
        // meanwhile. A second Spend would overwrite Asked while the first is still unanswered.
        if (!await Succeeds(request, "balance request") || spendingInProgress) return;

        // Everything is asked for each time. A smaller balance means that it was given up, and that the answer was lost.
        var balance = await request;
        // Suppose 50 was asked for and the answer was lost. A balance of 20 is below 50, so the 50
        // is credited now and the 20 is spent next. A balance still at 50 credits nothing here and
        // is simply asked for again.
        if (balance < Asked) Credit(Asked);
        if (balance > 0) Spend(balance);
    }

    public void Dispose()
    {
        sdk.ContentShown -= HandleContentShow;
        sdk.ContentDismissed -= HandleContentDismiss;
        sdk.EarnedCurrency -= HandleEarnedCurrency;
        GDPR.onConsentStateChanged -= ApplyPrivacyPolicy;
        delayedRefresh?.Stop();
    }

    /// <summary>
    /// A state other than accepted or declined is passed on as null, which keeps "not answered"
    /// apart from a refusal.
    /// </summary>
    void ApplyPrivacyPolicy(GDPR.State state) =>
        sdk.SetPrivacy(GDPR.applicable, state switch { GDPR.State.Accepted => true, GDPR.State.Declined => false, _ => null });

    async void ApplyUserId()
    {
        // The copy makes the event name the id that was sent, even if pendingUserId changes during
        // the wait.
        var id = pendingUserId;
        if (id.Length > 0 && await Succeeds(sdk.SetUserId(id), "SetUserID")) onUserIdApplied.Raise(id);
    }

    async Task<bool> RequestContent(string placementId)
    {
        try
        {
            await sdk.RequestContent(placementId);
            return true;
        }
        catch (IOException error)
        {
            Log.Error(new InfoException($"[TapjoyOfferwallProvider] content request FAILED - placement={placementId} error={error.Message}"));
            onShowFailed.Raise(placementId, error.Message);
            return false;
        }
    }

    /// <summary>
    /// Asked has to be stored before the service deducts anything; otherwise a lost answer would
    /// leave no trace to compare the next balance with.
    /// </summary>
    void Spend(int credits)
    {
        (spendingInProgress, Asked) = (true, credits);
        DataStorage.WhenSaved(() => Ask(credits));
    }

    void Credit(int credits)
    {
        // Cleared before the event, because OfferwallManager saves while handling it. The zero and
        // the new gem debt then reach the disk in that same save, and the amount isn't credited
        // again after a restart.
        Asked = 0;
        onRewardCredited.Raise(new(lastPlacementId, credits));
    }

    /// <summary>What was spent is credited even when more has been earned meanwhile; the rest follows.</summary>
    async void Ask(int credits)
    {
        try
        {
            var remaining = await sdk.Spend(credits);
            Log.Info($"{LOG_TAG} reward: credited gems={credits} remaining={remaining}");
            Credit(credits);
            // The flag falls in the finally below; a refresh that got its balance before then
            // would return without spending.
            if (remaining > 0) RefreshCreditsAfter(0);
        }
        catch (IOException error)
        {
            Log.Error(new InfoException($"[TapjoyOfferwallProvider] SpendCurrency FAILED: {error.Message}"));
            // Asked keeps its value here, so the refresh in 5 seconds can tell whether the credits
            // were deducted after all.
            RefreshCreditsAfter(RetryDelay);
        }
        finally
        {
            spendingInProgress = false;
        }
    }

    void HandleEarnedCurrency(int amount)
    {
        if (amount > 0) RefreshCredits();
    }

    void HandleContentShow(string placementId) => onOpened.Raise(showingPlacementId = placementId);

    void HandleContentDismiss(string placementId)
    {
        // Clearing the field before the event also makes a repeated dismissal of the same
        // placement end here.
        if (placementId != showingPlacementId) return;
        showingPlacementId = null;
        onClosed.Raise(placementId);
        _ = RequestContent(placementId);
        RefreshCreditsAfter(RefreshCreditsDelay);
    }

    void RefreshCreditsAfter(double seconds)
    {
        // One delayed refresh is pending at a time, and the latest call sets the delay: a retry in
        // 5 seconds replaces one that was due in 3.5.
        delayedRefresh?.Stop();
        delayedRefresh = EngineEventsHelper.StartRoutine(Refresh());

        IEnumerator<Wait> Refresh()
        {
            yield return Wait.Seconds(seconds);
            RefreshCredits();
        }
    }

    /// <summary>
    /// Turns an IOException into a logged false; other exceptions pass through to the caller. The
    /// result of a request is read by awaiting the same task again, as RefreshCredits does.
    /// </summary>
    static async Task<bool> Succeeds(Task request, string what)
    {
        try
        {
            await request;
            return true;
        }
        catch (IOException error)
        {
            Log.Warning($"[TapjoyOfferwallProvider] {what} FAILED - {error.Message}");
            return false;
        }
    }
}
