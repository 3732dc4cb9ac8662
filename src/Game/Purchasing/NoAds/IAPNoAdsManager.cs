using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Purchasing;

/// <summary>Keeps whether the player has bought "no ads", and lets offers advertise it after an interstitial.</summary>
public static class IAPNoAdsManager
{
    const string STATE_KEY = "IAPNoAds.STATE", SellerKey = "IAPNoAds.STORE", NOADS_CONFIG_KEY = "noads_active";

    static bool restoreFlag;

    /// <summary>Raised after an interstitial, while "no ads" is on sale and not owned.</summary>
    public static event Action? liveOpsCheckOffersWithDelay;

    /// <summary>Whether it is on sale, as the remote values said at the start.</summary>
    public static bool IsAvailable { get; private set; }

    internal static string Seller
    {
        get => DataStorage.GetString(SellerKey, false, "");
        private set => DataStorage.SetString(SellerKey, value, false);
    }

    public static void Init()
    {
        IsAvailable = FlexValues.GetBool(NOADS_CONFIG_KEY);
        Ads.AdsInitializer.ownsNoAds = IsPurchased;
        RewardDistributor.Register(RewardType.NoAds, PayReward);
        Dispatcher.Subscribe("completed_interstitial", ProcessCompleteInterstitial);
    }

    public static bool IsPurchased() => DataStorage.GetBool(STATE_KEY, false, false);

    public static void SetPurchased()
    {
        DataStorage.SetBool(STATE_KEY, true, false);
        DataStorage.Save(false);
        Ads.Ads.DisableAds();
    }

    public static void ClearPurchased()
    {
        DataStorage.DeleteKey(STATE_KEY);
        DataStorage.DeleteKey(SellerKey);
        DataStorage.Save(false);
    }

    /// <summary>Lets the next change of the entitlement be reported as a restore.</summary>
    public static void SetRestoreFlag() => restoreFlag = true;

    public static void ClearRestoreFlag() => restoreFlag = false;

    public static void SendNoAdsSwitchEvent(string source)
    {
        EventNoAdsEntitlementChanged.Send(restoreFlag ? "restore" : source);
        restoreFlag = false;
    }

    public static void ResetAll() => (restoreFlag, IsAvailable, liveOpsCheckOffersWithDelay) = (false, false, null);

    /// <summary>Reports the change if it is one, and notes who alone may revoke it.</summary>
    internal static void Own(string source, string seller)
    {
        if (!IsPurchased())
        {
            SendNoAdsSwitchEvent(source);
            Seller = seller;
        }

        SetPurchased();
    }

    /// <summary>As a part of another bundle it is in no store's list of owned products.</summary>
    static bool PayReward(ItemPack pack, RewardOrigin origin)
    {
        Own("purchase", seller: "bundle");
        return true;
    }

    static void ProcessCompleteInterstitial(string signal)
    {
        if (IsAvailable && !IsPurchased()) liveOpsCheckOffersWithDelay.Raise();
    }
}
