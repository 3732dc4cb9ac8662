using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Teams;

/// <summary>
/// The hub of the teams feature. It owns the game-server client, keeps the player's <see cref="SocialState"/> in step with the
/// account and offers the screens their operations. The screens follow the state; no operation waits for an animation.
/// </summary>
public sealed partial class SocialController : Feature
{
    const string USER_NAME = "SocialController.USER_NAME";

    public SocialController()
    {
        pendingTeamState = new((name, complete) => socialClient.GetTeamByUniqueName(name, complete));
        chat = new(this);
        energyRequestBtnController = new(this);
    }

    /// <summary>Raised when the player has entered or left a team.</summary>
    public event Action? teamStatusWasUpdated;

    public event Action? signedIn;

    public SocialState socialState { get; private set => ProfileStorage.TeamSocialState = (int)(field = value); }

    public bool isUnlocked => socialState is SocialState.Unlocked;

    public int socialUnlockLevel => config.UnlockLevel;

    public bool readyToJoin => ProfileStorage.numLevels >= socialUnlockLevel;

    /// <summary>None until a sign-in has succeeded.</summary>
    public ISocialUser? socialUser { get; private set; }

    /// <summary>The team of which the player is a member; a request to join doesn't count.</summary>
    public ISocialTeam? team => socialUser?.team is { } linked && linked.IsRegularMember(socialUser) ? linked : null;

    public SocialConfig config => field ??= FlexValues.GetObject<SocialConfig>("social_config") ?? new();

    /// <summary>Created on first use, since the library behind it takes memory that most first evenings don't need.</summary>
    public SocialClientNakama socialClient => field ??= ListenToClient();

    internal TeamsPendingTeamState pendingTeamState { get; }

    internal MyTeamChat chat { get; }

    internal RequestEnergyButtonController energyRequestBtnController { get; }

    internal ChatMessagesCounter chatMessagesCounter { get; } = new();

    static string userName => GetCachedUserName() ?? "";

    /// <summary>The server inside the game can have nothing for a player who has never been there.</summary>
    bool HasServerBusiness =>
        socialState is not SocialState.Locked || UserIdentifiers.nakamaUserId != "" || !GameServerChoice.Link.IsLocal;

    /// <summary>Null before the player has chosen a name.</summary>
    public static string? GetCachedUserName() => DataStorage.GetString(USER_NAME, deviceSpecific: false, null) is { Length: > 0 } name ? name : null;

    public void Init()
    {
        var stored = (SocialState)ProfileStorage.TeamSocialState;
        socialState = stored is SocialState.Unlocked or SocialState.InTeam ? stored : SocialState.Locked;
        UIPoppingAlert.socialUnlockLevel = socialUnlockLevel;
        EventInteractsSocialAfter.getNumberRequests = () => chat.energyRequestCount;
        Scene.Get<LevelEndFeature>().Completed += _ => OnLevelCompleted();
        InitScreens();
        Scene.Get<TutorialsFeature>().Manager.Add(new FTUETeamsReady(this), FTUEManager.HomeTriggers);
    }

    /// <summary>Needs the stored profile and the currencies, so it runs when the loader is done.</summary>
    public void Connect()
    {
        unansweredPrice = ProfileStorage.reservedGemsForCreatingTeam;
        ConnectMail();
        if (HasServerBusiness) TryAuth();
        else SettleReservedGems();
    }

    internal void SetUserName(string newName)
    {
        DataStorage.SetString(USER_NAME, newName, deviceSpecific: false);
        DataStorage.Save(forced: false);
        PushAccount();
    }

    protected override void Enabled() => EngineEventsHelper.onApplicationUnpaused.Add(UpdateLettersAndTeamStates);

    protected override void Disabled() => EngineEventsHelper.onApplicationUnpaused.Remove(UpdateLettersAndTeamStates);

    SocialClientNakama ListenToClient()
    {
        var client = SocialClientNakama.Shared;
        client.onNotificationReceived += OnNotification;
        client.onReconnected += UpdateLettersAndTeamStates;
        return client;
    }

    void OnLevelCompleted()
    {
        if (HasServerBusiness) PushAccount();
    }

    /// <summary>The locked screen's button.</summary>
    void Unlock()
    {
        RemoteSavesManager.Save();
        FTUEManager.Find<FTUETeamsReady>()?.Finish();
        SetState(SocialState.Unlocked);
    }

    void SetState(SocialState state)
    {
        socialState = state;
        DataStorage.Save(forced: false);
        SwitchToActiveState();
        teamStatusWasUpdated.Raise();
    }

    void OnNotification(NotificationCode code, ISocialTeam? about)
    {
        switch (code)
        {
            case NotificationCode.Accepted:
                MemberUpdateHandler();
                break;
            case NotificationCode.Declined:
                pendingTeamState.CheckForPendingTeam(force: true);
                MembersChanged.Raise();
                break;
            case NotificationCode.Ban when about is null:
                Log.Error(new InfoException("User banned. Team is null"));
                break;
            case NotificationCode.Ban:
                EventInteractsTeam.SendLeft(about, socialUser, "ban", TeamsPlacement.Tab);
                UpdateUserProperties();
                MemberUpdateHandler();
                break;
            case NotificationCode.MailboxNewMessage:
                LoadLetters();
                break;
            case NotificationCode.Deleted:
                pendingTeamState.SetPendingTeam(null);
                SwitchToActiveState();
                break;
        }
    }
}
