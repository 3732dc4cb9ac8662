using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Starts the partner's link for this player, and answers what may be offered.</summary>
sealed class AlmediaLinkBridge(IPartnerLink sdk)
{
    const double STATUS_WAIT_TIMEOUT = 5;

    string boundAccountId = "";

    public PartnerStatus CurrentStatus => sdk.Status;

    public bool IsReady => CurrentStatus is not PartnerStatus.NotInitialized;

    public bool CanLink => IsBoundToCurrentNakamaUser() && CurrentStatus is PartnerStatus.Eligible;

    public bool CanShowOffer => IsBoundToCurrentNakamaUser() && CurrentStatus is PartnerStatus.Linked && sdk.CanShow(PartnerScreen.Offer);

    public bool CanShowRewardHub => sdk.CanShow(PartnerScreen.RewardHub);

    public void Initialize()
    {
        boundAccountId = UserIdentifiers.nakamaUserId;
        if (boundAccountId.Length == 0)
        {
            boundAccountId = UserIdentifiers.userId;
            Log.Warning("[AlmediaLink] nakamaUserId is empty — AccountId falls back to internal userId.");
        }

        sdk.Initialize(boundAccountId);
    }

    /// <summary>A link under any other id would send its reward to nobody.</summary>
    public bool IsBoundToCurrentNakamaUser() => boundAccountId.Length > 0 && boundAccountId == UserIdentifiers.nakamaUserId;

    /// <summary>Waits a few seconds at most for the partner's first status.</summary>
    public IEnumerator<Wait> WaitForStatus()
    {
        var clock = Stage.Current.Clock;
        var deadline = clock.RealTime + STATUS_WAIT_TIMEOUT;
        while (!IsReady && clock.RealTime < deadline) yield return Wait.NextFrame;
    }

    public void Show(PartnerScreen screen)
    {
        if (IsReady) sdk.Show(screen);
        else Log.Warning($"[AlmediaLink] {screen} ignored — SDK not ready yet.");
    }

    public void FetchPendingGrants()
    {
        if (CurrentStatus is PartnerStatus.Linked) sdk.FetchNotifications();
    }
}
