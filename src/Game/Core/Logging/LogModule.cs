namespace Kestova.Game.Core;

/// <summary>The parts of the game that log lines name. Their order and names stand in stored settings.</summary>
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
