using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>The player's choice to pay in the web shop, where its switches are shown, and the gems that the choice earns.</summary>
public sealed class AppchargeUserSwitch
{
    const string APPCHARGE_USER_ENABLED_KEY = "AppchargeUserSwitch.enabled";
    const string PURCHASE_COUNTER_KEY = "AppchargePurchaseCounter.count", RESETTABLE_COUNT_KEY = "AppchargePurchaseCounter.resettableCount";
    const string USAGE_REWARD_COUNT_KEY = "AppchargeUsageReward.count";
    const int NoChoice = -1, NoLimit = -1;

    readonly PurchaserAppcharge store;

    public AppchargeUserSwitch(PurchaserAppcharge store)
    {
        this.store = store;
        store.onAppchargeReadyChanged += Update;
        store.onPurchaseCompleted += CountPurchase;
        Update();
    }

    /// <summary>Raised whenever a switch or a price may have to look different.</summary>
    public event Action? Changed;

    public event Action? Purchased;

    public static int TotalCount => DataStorage.GetInt(PURCHASE_COUNTER_KEY, false, 0);

    /// <summary>The purchases since the player last switched the web shop off.</summary>
    public static int ResettableCount => DataStorage.GetInt(RESETTABLE_COUNT_KEY, false, 0);

    public bool AppchargeEnabledByUser
    {
        get => store.enabledByUser;
        set
        {
            DataStorage.SetBool(APPCHARGE_USER_ENABLED_KEY, value, false);
            if (!value) DataStorage.SetInt(RESETTABLE_COUNT_KEY, 0, false);
            DataStorage.Save(false);
            Update();
        }
    }

    public bool showSettingsSwitchViews => store.IsAppchargeReady();

    /// <summary>The switches beside the goods go away once the player is used to the web shop.</summary>
    public bool showInPlaceSwitchViews =>
        store.IsAppchargeReady() && !(AppchargeEnabledByUser && ResettableCount >= store.Config.visibleSwitchMaxPurchases);

    /// <summary>The gems that the next purchase in the web shop would earn.</summary>
    public int BonusAmount => showInPlaceSwitchViews && HasRewardsLeft ? Math.Max(0, store.Config.hardCurrencyRewardAmount) : 0;

    static int UsageRewardCount => DataStorage.GetInt(USAGE_REWARD_COUNT_KEY, false, 0);

    bool HasRewardsLeft => store.Config.giveRewardMaxPurchases is NoLimit || UsageRewardCount < store.Config.giveRewardMaxPurchases;

    void Update()
    {
        // The remote default counts from when the web shop is first offered.
        if (store.Config.enabled && DataStorage.GetInt(APPCHARGE_USER_ENABLED_KEY, false, NoChoice) is NoChoice)
        {
            DataStorage.SetBool(APPCHARGE_USER_ENABLED_KEY, store.Config.userSwitchEnabledDefault, false);
        }

        store.enabledByUser = DataStorage.GetInt(APPCHARGE_USER_ENABLED_KEY, false, NoChoice) == 1;
        Changed.Raise();
    }

    void CountPurchase()
    {
        if (BonusAmount is > 0 and var gems)
        {
            CurrencyManager.instance.gemsSystem.AddGems(gems, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "appcharge");
            DataStorage.SetInt(USAGE_REWARD_COUNT_KEY, UsageRewardCount + 1, false);
        }

        DataStorage.SetInt(PURCHASE_COUNTER_KEY, TotalCount + 1, false);
        DataStorage.SetInt(RESETTABLE_COUNT_KEY, ResettableCount + 1, false);
        Purchased.Raise();
        Changed.Raise();
    }
}
