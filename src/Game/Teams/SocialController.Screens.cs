/*
 * Decides what the teams page shows and opens the popups around it. SwitchToActiveState derives
 * the screen from the lock, the account and the team, and the tab calls it when it is built and
 * after a sign-in. Screens and most popup openers are created on first use and then kept, so
 * InitScreens has to run only for the page, its pointer and the two openers made with the
 * controller.
 */
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Game.Teams;

/// <summary>Which screen the tab shows, and the popups. Each is built when it is first needed.</summary>
public sealed partial class SocialController
{
    /// <summary>
    /// These two popups need nothing from the controller, so their openers can be field
    /// initializers; InitScreens registers them. The openers below need the controller and register
    /// themselves on first use.
    /// </summary>
    readonly PopupOpener<TeamsYesNoPopup> teamsYesNoPopup = new(static () => new());
    readonly PopupOpener<TeamLogoPopup> teamLogoPopup = new(static () => new());

    TeamsTab teamsTab => field ??= new(this);

    internal TeamsTabStateLocked lockedState => field ??= new(this, Unlock);

    TeamsUnlockedState unlockedState => field ??= new(this);

    TeamsTabStateMyTeam myTeamState => field ??= new(this);

    TeamsTabStateTeamInfo teamInfoState => field ??= new(this, SwitchToActiveState, TeamsPlacement.Tab);

    PopupOpener<TeamCreateUserName> createUserNamePopup => field ??= AddPopup(new PopupOpener<TeamCreateUserName>(() => new(SetUserName)));

    PopupOpener<TeamInviteRequestsPopup> inviteRequestsPopup => field ??= AddPopup(new PopupOpener<TeamInviteRequestsPopup>(() => new(this)));

    PopupOpener<TeamEditView> teamEditView => field ??= AddPopup(new PopupOpener<TeamEditView>(() => new(this)));

    PopupOpener<TeamsSettingsPopupSearchTeam> settingsPopupSearchTeam =>
        field ??= AddPopup(new PopupOpener<TeamsSettingsPopupSearchTeam>(() => new(this)));

    public Node[] BuildSettingsRows() =>
    [
        SettingsRow.Build("💬", "ui_clubs_chat_switch", new("Switch", Layout.Size(196, 92))
        {
            new Switch(SetChatState) { IsOn = ProfileStorage.showChatMessagesSettings },
        }),
        new("Teams", Layout.Top(104)) { new TeamsSettingsButtons(this) },
    ];

    /// <summary>False while the player hasn't opened the feature.</summary>
    public bool ShowSettingsPopupSearchTeam()
    {
        if (socialState is SocialState.None or SocialState.Locked) return false;
        settingsPopupSearchTeam.Show();
        return true;
    }

    /// <param name="closed">Told whether a name was saved.</param>
    public void ShowUserNamePopup(string placement, Action<bool>? closed = null) =>
        createUserNamePopup.Show(popup => popup.Fill(placement, userName, closed));

    /// <summary>The chat switch of the settings. Notices and energy requests show either way.</summary>
    public void SetChatState(bool isMessagesVisible)
    {
        ProfileStorage.showChatMessagesSettings = isMessagesVisible;
        DataStorage.Save(forced: false);
        chat.Rebuild();
        EventInteractsSocialAfter.SendSettingChat();
    }

    internal void CheckUserNameCreated(Action<bool> nameCreated)
    {
        // Only an empty name opens the popup, whose answer is then passed on; JoinTeam gives up
        // when that is false.
        if (userName == "") ShowUserNamePopup(TeamsPlacement.Tab, nameCreated);
        else nameCreated(true);
    }

    internal void Ask(TeamsQuestion question, Action confirmed, Action? cancelled = null) =>
        teamsYesNoPopup.Show(popup => popup.Fill(question, confirmed, cancelled));

    internal void ChooseLogo(string current, Action<string> chosen) => teamLogoPopup.Show(popup => popup.Fill(current, chosen));

    internal void ShowInviteRequests() => inviteRequestsPopup.Show();

    internal void EditTeam(ISocialTeam edited) => teamEditView.Show(popup => popup.Fill(edited, () =>
    {
        // The edit may have changed who can join: a private team with 3 requests counts 3 for its
        // leader, an open one 0.
        CheckForInvites();
        MembersChanged.Raise();
    }));

    internal void OnSocialTabShown()
    {
        chatMessagesCounter.ResetMessages(tabShown: true);
        // Open ignores a screen that is already current, so the sections are set back to the
        // suggestions directly. With another screen open, such as a team's information, the usual
        // choice is made.
        if (socialState is SocialState.Unlocked && teamsTab.Current is TeamsUnlockedState) unlockedState.ForceSetJoinState();
        else SwitchToActiveState();
        // The answers come later and can still change the state: a player accepted while offline
        // first sees the suggestions, then enters the team when its refresh succeeds.
        UpdateLettersAndTeamStates();
    }

    internal void OnSocialTabHidden() => chatMessagesCounter.ResetMessages(tabShown: false);

    internal void SwitchToActiveState()
    {
        // Nothing is lost by returning here, since the tab calls this method again at the end of
        // its own building.
        if (!teamsTab.IsBuilt) return;

        // The lock is checked first, so a locked player sees that page without waiting for a
        // sign-in. After that an account is needed, because the team can't be known without one.
        if (socialState is SocialState.Locked) teamsTab.Open(lockedState);
        else if (socialUser is null) teamsTab.WaitForSignIn();
        else teamsTab.Open(team is null ? unlockedState : myTeamState);
    }

    internal void SwitchToTeamInfo(ISocialTeam shown)
    {
        // Filled before it is opened, because Open shows the screen at once, and does nothing more
        // if it is already current.
        teamInfoState.SetTeam(shown);
        teamsTab.Open(teamInfoState);
    }

    void InitScreens()
    {
        AddPopup(teamsYesNoPopup);
        AddPopup(teamLogoPopup);
        Scene.Menu.Tabs.SetPage(TabIds.Teams, teamsTab);
        chatMessagesCounter.Init(Scene.Tabs.GetFtuePointer(TabIds.Teams));
    }
}
