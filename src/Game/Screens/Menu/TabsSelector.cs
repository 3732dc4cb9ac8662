using Kestova.Game.Ui;
using static Kestova.Analytics.EventUiFirstUsedOutsideFtue;

namespace Kestova.Game.Screens;

/// <summary>Selects a page of the main menu by its number in <see cref="TabIds"/>.</summary>
public sealed class TabsSelector
{
    /// <summary>The place of home in the bar.</summary>
    const int Home = 2;

    static readonly LockUIFlags[] locks =
    [
        LockUIFlags.MainMenuBottomShop,
        LockUIFlags.MainMenuBottomCollections,
        LockUIFlags.MainMenuBottomHome,
        LockUIFlags.MainMenuBottomSocial,
        LockUIFlags.MainMenuBottomQuests,
    ];

    readonly MainScreenTabs mainTabs;
    readonly TabBar bottomTabs;

    public TabsSelector(MainScreenTabs mainTabs, TabBar bottomTabs)
    {
        (this.mainTabs, this.bottomTabs) = (mainTabs, bottomTabs);
        bottomTabs.Position = Home;
        bottomTabs.OnPressed = index => mainTabs.PrepareMove(index - Home);
        bottomTabs.OnChosen = index => Choose(index - Home);
        mainTabs.Moved += position => bottomTabs.Position = position + Home;
    }

    /// <param name="onTabSelected">Called when the move to a page ends.</param>
    /// <param name="onTabShown">Called when the move to a page starts.</param>
    public void Init(Action<int> onTabSelected, Action<int> onTabShown) =>
        (mainTabs.tabSelectedAction, mainTabs.tabShownAction) = (onTabSelected, onTabShown);

    /// <summary>The flag that locks a tab's button.</summary>
    public static LockUIFlags LockOf(int id) => locks[id + Home];

    public Node GetFtuePointer(int id) => bottomTabs.GetTab(id + Home);

    public void SetTab(int id) => mainTabs.SetTab(id);

    public void SetNews(int id, bool hasNews) => bottomTabs.SetNews(id + Home, hasNews);

    public bool CheckCurrentTabID(int id) => mainTabs.currentTabID == id;

    /// <summary>Called when the player returns from the board.</summary>
    public void ShowCurrentTab() => mainTabs.ShowCurrentTab();

    public void HideCurrentTab() => mainTabs.HideCurrentTab();

    /// <summary>Locks the tabs that a tutorial disables.</summary>
    public void SetInteractable(LockUIFlags flags)
    {
        mainTabs.interactable = !flags.HasFlag(LockUIFlags.MainMenuScreens);
        mainTabs.scrollEnabled = !flags.HasFlag(LockUIFlags.MainMenuScreensScroll);
        for (var index = 0; index < locks.Length; index++) bottomTabs.SetInteractable(index, !flags.HasFlag(locks[index]));
    }

    void Choose(int id)
    {
        if (FirstUseOf(id) is { } use) Send(use);
        SetTab(id);
        if (id == TabIds.Teams) EventInteractsSocialAfter.SendEntranceToSocialMs();
    }

    static UiId? FirstUseOf(int id) => id switch
    {
        TabIds.Shop => UiId.shop_button_main,
        TabIds.Collections => UiId.collections_button,
        TabIds.Activities => UiId.sj_button_main,
        _ => null,
    };
}
