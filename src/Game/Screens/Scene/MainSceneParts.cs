using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>The pieces of the main scene that features attach themselves to, and the way to the other features.</summary>
public sealed class MainSceneParts
{
    readonly Dictionary<Type, Feature> features = [];

    internal MainSceneParts()
    {
        Gameplay = GameplayScene.Build(Locks);
        Currencies = CurrencyBar.Build(
            () => Get<EnergyFeature>().ShowEnergyTopUp(),
            () => Get<PlayerLevelFeature>().Popup.Show(),
            () => Get<EnergyFeature>().ModePopup.Show(),
            currency => Get<ShopFeature>().OpenFromBar(currency));
        Menu = new(new(
            () => Navigation.Play(),
            () => Get<SettingsFeature>().Show(),
            () => Get<SettingsFeature>().AskToQuit(),
            () => Get<MailFeature>().ShowMailBoxPopup()));
        Screens = new() { tabsSelector = Menu.Selector, screensPresenter = Menu.Presenter, backgroundController = Menu.Background, gameplay = Gameplay };
        Popups.Add(InfoPopup);
        Popups.Add(ChestScreen);
    }

    /// <summary>The layer above village and board, below the currency bar.</summary>
    public Node Popups { get; } = new("Popups", Layout.Fill());

    /// <summary>The layer above the currency bar, for tutorials and whatever else covers everything but alerts.</summary>
    public Node Overlay { get; } = new("Overlay", Layout.Fill());

    public InterfaceLocks Locks { get; } = new();

    public CurrencyBar Currencies { get; }

    public MainMenu Menu { get; }

    public TabsSelector Tabs => Menu.Selector;

    public MainMenuBadgesManager Badges => Menu.Home.Badges;

    public GameScreensTranslator Screens { get; }

    public Navigation Navigation => Get<Navigation>();

    /// <summary>The screen of the board, with its orders, rewards box, inventory and field widgets.</summary>
    public GameplayScene Gameplay { get; }

    public GameBoard Board => Gameplay.board;

    public GameState GameState => Gameplay.gameState;

    /// <summary>The panel below the board that describes the selected item.</summary>
    public InfoWindow InfoPanel => Gameplay.itemInformation.Panel;

    /// <summary>The popup that describes an item and its chain, in front of whatever is open.</summary>
    public InfoPopupInit InfoPopup => Gameplay.itemInformation.Popup;

    /// <summary>The screen on which rewards come out of a chest.</summary>
    public ChestClaimPopup ChestScreen { get; } = new();

    internal Node Features { get; } = new("Features");

    /// <summary>The feature of that type. A neighbour may ask for it before its own steps have run.</summary>
    public T Get<T>() where T : Feature, new()
    {
        if (features.TryGetValue(typeof(T), out var known)) return (T)known;
        var feature = new T { Scene = this };
        features[typeof(T)] = feature;
        return Features.With(feature);
    }
}
