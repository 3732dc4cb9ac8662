using Kestova.Ads;
using Kestova.Game.Albums;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Offers;
using Kestova.Game.Platform;
using Kestova.Game.Progress;
using Kestova.Game.Qa;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using Kestova.Game.Workshops;
using Kestova.Purchasing;

namespace Kestova.Game.App;

/// <summary>
/// Starts the game in two lists of steps: first what every feature relies on, then what may still block the player, and
/// last the main scene. It lives for the whole run.
/// </summary>
/// <param name="scene">The scene to load at the end; none to stop after the foundations.</param>
/// <param name="content">The built-in content, if it is being read already.</param>
public sealed class ApplicationLoader(string? scene = null, Task<ResourcesPack>? content = null) : Component
{
    BalanceSetManager? balance;
    bool firstLaunch;

    /// <summary>Whether the main scene has been created. The scene's own start-up waits for this.</summary>
    public static bool initialized { get; private set; }

    /// <summary>Up to the remote values only an undecided player is waited for, so a new loader can be used at once.</summary>
    StartupSteps Foundations => new()
    {
        { "Profile", ProfileStorage.Init },
        { "First launch", () => (firstLaunch, ProfileStorage.firstLaunch) = (ProfileStorage.firstLaunch, false) },
        { "Cache", CacheCleaner.Clean },
        { "Session", ApplicationValues.CountSession },
        { "Content", LoadContent },
        { "Built-in balance", () => balance = new(ResourcesPack.instance) },
        { "Texts", static () => MergeLocalization.Init(LocalizationTable.Read(ResourcesPack.instance.localizationTableDefault)) },
        { "Loading bar", static () => LoadingScreenPlayerID.instance?.UpdateTargetLoadProgress(0.6f, 40) },
        { "Currencies", CurrencyManager.Init },
        { "Saves of older versions", MigratingFieldTypeToFieldGroup.Migrate },
        { "Consent platforms", ConsentInitializer.InstallPlatforms },
        { "Consent", AskForConsent },
        { "Analytics", AnalyticsTool.Start },
        { "New player's properties", DescribeNewPlayer },
        { "Type of the collections", CollectionsConfigLoader.RegisterMappedType },
        { "Remote values", LoadValues },
        { "Player's level", static () => SeasonsProgressionGuard.MendLevel(ResourcesPack.instance.seasonsConfig.config) },
        { "Workshops", WorkshopConfig.Load },
        { "Balance", () => balance?.TryApply() },
        { "Weak machines", PerformanceController.Init },
        { "Text styles", StylizedTextManager.Init },
        { "Item prices", ItemData.Init },
        { "Purchase history", SegmentationRFM.Init },
        { "Payer segment", PDSegmentation.Init },

        { "Shop", ShopConifg.Init },
        { "Piggy bank lots", PiggyLotsProvider.Register },
        // Features hand in their products and lots above this step.
        { "Offer pool", OffersFeature.Load },
        { "Special offers", static () => PurchaserInitializer.AddProducts(SpecialOfferManager.GenerateProducts()) },
        { "Bundles", static () => PurchaserInitializer.AddProducts(UIPackedShopOffers.GenerateProducts()) },
        { "No ads", ShopConifg.AddNoAdsLot },
        { "Stores", PurchaserInitializer.Start },
        { "Ad rules", AdsInitializer.InitRules },
        { "Acquisition triggers", MonsterEventTriggerSystem.Init },
    };

    StartupSteps Entry => new()
    {
        { "Damaged save", DamagedSaveNotice.ShowIfNeeded },
        { "Full disk", () => Node.Add(new SaveFailureNotice()) },
        { "Minimum version", ForceUpdateHardPopup.StopOldVersion },
        { "Asset packs", static () => RemoteContentStart.LoadAssetPacks(ShowConnectionAlert) },
        { "Asset delivery", static () => RemoteContentStart.DeliverAssets(ShowConnectionAlert) },
        { "Offerwall", OfferwallManager.Init },
        { "Newer seasons", FetchNewerSeasons },
        { "Scene", LoadScene },
        { "Deep links", () => Node.Add(new ProcessDeepLinkMngr()) },
        { "Ads", AdsInitializer.Start },
    };

    /// <summary>Checks the consent again, as before a rewarded video. It asks nobody who has agreed.</summary>
    public static void CheckGDPRAndATT() => ConsentInitializer.Check(static () => { });

    public static void ResetAll() => initialized = false;

    protected override void Created() => Run(Load());

    /// <summary>Without a scene to play in there is nobody to ask.</summary>
    IEnumerator<Wait> AskForConsent() => scene is null ? Enumerable.Empty<Wait>().GetEnumerator() : ConsentInitializer.Initialize();

    void DescribeNewPlayer()
    {
        if (firstLaunch) AnalyticsFeature.DescribeNewPlayer();
    }

    void LoadContent()
    {
        ResourcesPack.randomChestsPoolConfig = new();
        (content?.GetAwaiter().GetResult() ?? ResourcesPack.Load()).Init();
    }

    static IEnumerator<Wait> LoadValues()
    {
        var builtIn = new ValuesContainerDefault(AutotestProxy.Instance?.AutotestDefaultConfigValues ?? ValuesContainerDefaultData.Load());
        return new FlexValuesInitializator(builtIn, StartWaits.For(Outside.Services.Settings)).OnStart(ShowConnectionAlert);
    }

    static IEnumerator<Wait> ShowConnectionAlert() => UIAssetDeliveryAlert.Show(LoadingScreenPlayerID.instance?.Node ?? Stage.Root);

    /// <summary>Reloads when the save is ahead of the configured seasons.</summary>
    static IEnumerator<Wait> FetchNewerSeasons()
    {
        var seasons = ResourcesPack.instance.seasonsConfig.config;
        if (!SeasonsProgressionGuard.IsReloadWorthwhile(seasons)) yield break;
        yield return Wait.For(SeasonsProgressionGuard.BlockAndReload(seasons, ShowConnectionAlert));
        yield return Wait.Until(static () => false);
    }

    IEnumerator<Wait> Load()
    {
        yield return Wait.For(Foundations.Run(Node));
        if (scene is not null) yield return Wait.For(Entry.Run(Node));
    }

    IEnumerator<Wait> LoadScene()
    {
        // During a long download nobody touches the window, and the game would appear at the frame rate of one that is left alone.
        Stage.Application.BeginLoading();
        LoadingScreenPlayerID.instance?.UpdateTargetLoadProgress(0.9f, 0.5f);
        var load = Stage.Scenes.Load(scene!);
        yield return Wait.Until(() => load.IsDone);
        initialized = true;
        LoadingScreenPlayerID.instance?.SetLoadProgress(1);
        Dispatcher.SendSignal("app_loaded");
    }
}
