using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>The village with the pages around it, and the bar that leads to them: everything but the board. Features set their pages.</summary>
public sealed class MainMenu
{
    public MainMenu(HomeTab home)
    {
        Home = home;
        Tabs = new(new(), new(), home, new(), new());
        var bar = new TabBar(
            ("shop tab", Text("ui_main_menu_tab_shop")),
            ("album tab", Text("ui_main_menu_tab_collections")),
            ("home tab", Text("ui_main_menu_tab_home")),
            ("friends tab", Text("ui_clubs_header")),
            ("jobs tab", Text("ui_main_menu_tab_activities")));
        Selector = new(Tabs, bar);
        var pages = new Node("Tabs", Layout.Fill()) { Tabs };
        Background = new(pages);
        Node = new("Main menu", Layout.Fill())
        {
            pages,
            new Node("Background", Layout.Fill()) { Background },
            new Node("Bar", Layout.Bottom(TabBar.Height)) { bar, Presenter },
        };
        Background.Node.Active = false;
    }

    public Node Node { get; }

    public HomeTab Home { get; }

    public MainScreenTabs Tabs { get; }

    public TabsSelector Selector { get; }

    /// <summary>The background that covers the pages while the board is open.</summary>
    public BackgroundController Background { get; }

    /// <summary>Takes the bar out of the board's way, and brings it back.</summary>
    public PresenterBehaviour Presenter { get; } = new PresenterMove(new(0, -300));

    static LocalizedText Text(string key) => MergeLocalization.Localized(key);
}
