namespace Kestova.Game.Core;

/// <summary>The modules that log lines name. Stored settings depend on their order and names.</summary>
public enum LogModule
{
    Activity,
    Analytics,
    ApplicationLoader,
    ASAdjust,
    AssetDeliveryManager,
    CdnUrlProvider,
    ConfigGroupsActivityArtefacts,
    Configs,
    DataStorage,
    DebugQA,
    FlexValuesInitializator,
    FTUE,
    ItemsBalancesConfigGroup,
    Localization,
    Notifications,
    Offers,
    RemoteAsset,
    RemoteSaves,
    Segmentation,
    ValuesContainerCdn,
    Yookassa,
    InternetChecker,
    GameState,
    IAP,
}

public enum LogLevelEx
{
    None,
    Error,
    Warning,
    All,
}
