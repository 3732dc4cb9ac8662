using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialMessage;
using static Kestova.Game.Social.ISocialTeam;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>What the player does with teams.</summary>
public sealed partial class SocialController
{
    const string ENERGY_REQUESTS = "SocialController.ENERGY_REQUESTS", UnpaidHelpsKey = "SocialController.unpaidHelps";
    const int MaxUnpaidHelps = 20;

    /// <summary>The energy requests that the player is answering or has answered, also while the chat doesn't hear of it.</summary>
    readonly HashSet<string> sentHelps = [];

    /// <summary>Raised when somebody has come, gone, asked to join or changed rank in the team that the player is linked to.</summary>
    internal event Action? MembersChanged;

    static int EnergyRequests
    {
        get => DataStorage.GetInt(ENERGY_REQUESTS, deviceSpecific: false, 0);
        set => DataStorage.SetInt(ENERGY_REQUESTS, value, deviceSpecific: false);
    }

    /// <summary>The server suggests teams of the same language first.</summary>
    static string Language => MergeLocalization.currentLocaleID;

    public void GetTeamsByName(string name, int limit, Action<Result, List<ISocialTeam>?> complete) =>
        SignedIn(complete, () => socialClient.GetTeamsByName(name, limit, complete));

    public void GetSuitableTeams(int limit, Action<Result, List<ISocialTeam>?> complete) => SignedIn(complete, () =>
    {
        socialClient.GetSuitableTeams(ProfileStorage.numLevels, Language, limit, complete);
        pendingTeamState.CheckForPendingTeam(force: false);
    });

    /// <summary>Loads the team's own record anew too. A team without members is gone.</summary>
    public void GetTeamMembers(ISocialTeam asked, Action<Result, List<ISocialUser>?> complete) =>
        SignedIn(complete, () => asked.Refresh(result => complete(result, result.succeed && asked.users.Count > 0 ? asked.users : null)));

    /// <summary>The price is the caller's business.</summary>
    public void CreateTeam(TeamDraft draft, Action<Result, ISocialTeam?> complete) => SignedIn(complete, () => socialClient.CreateTeam(
        draft.Name, config.MembersLimit, draft.Logo, draft.LevelRequired, draft.Description, draft.IsOpen, Language, (result, created) =>
        {
            complete(result, created);
            if (!result.succeed || created is null) return;

            EventInteractsTeam.SendCreate(created, socialUser);
            AddListenerOnTeamMembersUpdate(created);
            EnterTeam(created);
            RemoteSavesManager.Save();
        }));

    /// <summary>Asks a player without a name for one first. For a private team, success means that the request is sent.</summary>
    public void JoinTeam(ISocialTeam wanted, Action<Result, ISocialTeam?> complete) => CheckUserNameCreated(hasName =>
    {
        if (!hasName) complete(new(ResultCode.CancelledByUser), null);
        else if (socialUser is not { canJoinTeams: true }) complete(new(ResultCode.FailureServer), null);
        else socialClient.JoinTeam(wanted, (result, joined) =>
        {
            if (result.succeed) OnJoined(wanted);
            complete(result, joined);
        });
    });

    /// <param name="declineRequest">Takes back a request to join, which needs no confirmation.</param>
    public void LeaveTeam(ISocialTeam left, Action<Result>? complete, bool fromSettingsPopup, bool declineRequest)
    {
        if (socialUser is not { inTeam: true }) complete?.Invoke(new(ResultCode.Unknown));
        else if (declineRequest) Leave();
        else Ask(TeamsQuestion.Leave, Leave, () => complete?.Invoke(new(ResultCode.CancelledByUser)));

        void Leave() => socialClient.LeaveTeam(left, result =>
        {
            if (result.succeed) OnUserLeftTeam(left, fromSettingsPopup);
            else Alert(AlertType.socialGenericLeaveError);
            complete?.Invoke(result);
        });
    }

    public void SendMessageInChat(string text, Action<Result> complete)
    {
        if (team?.channel is not { } channel) complete(new(ResultCode.FailureServer));
        else socialClient.SendMessage(new(null, text, MessageKind.Default), channel, (result, _) =>
        {
            if (result.succeed) EventInteractsSocialAfter.SendMessageSent();
            else Log.Warning("Message send failed");
            complete(result);
        });
    }

    internal void RequestEnergy(Action<Result> complete)
    {
        EventEnergyEventHappens.SendRequestSent();
        socialClient.RequestEnergy(config.MaxHelpPerRequest, config.enRequestCooldown * 3600, (result, _) =>
        {
            if (result.succeed)
            {
                EnergyRequests++;
                UpdateUserProperties();
            }

            complete(result);
        });
    }

    /// <summary>
    /// The helper's coins are added silently, so that the caller can let them fly to the counter. Should the server's answer get lost, the
    /// chat tells whether the help has arrived.
    /// </summary>
    internal void SendEnergy(EnergyRequestData request, ISocialMessage message, Action<int, Result> complete)
    {
        var unpaid = StoredList.Read<string>(UnpaidHelpsKey);
        StoredList.Write(UnpaidHelpsKey, [.. unpaid.Where(id => id != message.id).Append(message.id).TakeLast(MaxUnpaidHelps)]);
        sentHelps.Add(message.id);
        DataStorage.WhenSaved(() => socialClient.SendEnergy(request, message, config.EnergyPerHelp, End), () => End(new(ResultCode.Unknown)));

        void End(Result result)
        {
            if (team?.channel is { } channel && HasHelped(channel, message.id)) result = Result.Success;
            if (result.succeed)
            {
                PayHelp(message.id, silent: true);
                UpdateUserProperties();
                EventEnergyEventHappens.SendEnergySent();
            }
            else
            {
                sentHelps.Remove(message.id);
            }

            complete(config.EnRequestCoinsPerHelp, result);
        }
    }

    internal bool HasSentHelp(string requestId) => sentHelps.Contains(requestId);

    /// <summary>Pays for the helps whose answer was lost, also when the chat no longer shows their request because it is complete.</summary>
    internal void PayEarlierHelps(ISocialChannel channel)
    {
        foreach (var requestId in StoredList.Read<string>(UnpaidHelpsKey))
        {
            if (!HasSentHelp(requestId) && HasHelped(channel, requestId)) PayHelp(requestId, silent: false);
        }
    }

    bool HasHelped(ISocialChannel channel, string requestId) =>
        channel.FindContent(requestId) is { } request
        && EnergyRequestData.Parse(request.message)?.responses.Contains(socialUser!.userId) is true;

    /// <summary>Pays once for each help that was sent.</summary>
    void PayHelp(string requestId, bool silent)
    {
        var unpaid = StoredList.Read<string>(UnpaidHelpsKey);
        if (!unpaid.Remove(requestId)) return;

        StoredList.Write(UnpaidHelpsKey, unpaid);
        CurrencyManager.instance.coinsSystem.AddCoins(
            config.EnRequestCoinsPerHelp, EnumCurrencySourceType.Social, EnumCurrencySource.SC_Help, silent: silent);
    }

    void SignedIn<T>(Action<Result, T?> failed, Action operation) where T : class => Auth((result, _) =>
    {
        if (result.succeed) operation();
        else failed(result, null);
    });

    void OnJoined(ISocialTeam joined)
    {
        // A price that still waits for an answer would count for this team as soon as the player leads it. Without the list of members,
        // it may be the very team that was founded.
        if (joined.superAdmin is not null) SettleReservedGems();
        UpdateUserProperties();
        EventInteractsTeam.SendJoin(joined, socialUser);
        AddListenerOnTeamMembersUpdate(joined);
        if (team == joined) EnterTeam(joined);
        else pendingTeamState.SetPendingTeam(joined);
        RemoteSavesManager.Save();
    }

    void OnUserLeftTeam(ISocialTeam left, bool fromSettingsPopup)
    {
        UpdateUserProperties();
        EventInteractsTeam.SendLeft(left, socialUser, "own_decision", fromSettingsPopup ? TeamsPlacement.Settings : TeamsPlacement.Tab);
        pendingTeamState.SetPendingTeam(null);
        ExitTeam();
        RemoteSavesManager.Save();
    }

    void EnterTeam(ISocialTeam joined, bool countNewMessages = false)
    {
        pendingTeamState.SetPendingTeam(null);
        OpenChat(joined, countNewMessages);
        SetState(SocialState.InTeam);
        CheckForInvites();
    }

    void ExitTeam()
    {
        chat.Hide();
        chatMessagesCounter.ResetMessages(teamsTab.IsShown);
        SetState(SocialState.Unlocked);
    }

    void AddListenerOnTeamMembersUpdate(ISocialTeam linked)
    {
        linked.onMembersUpdated -= MemberUpdateHandler;
        linked.onMembersUpdated += MemberUpdateHandler;
    }

    /// <summary>Brings the state in line with the member list, whichever way the news came.</summary>
    void MemberUpdateHandler()
    {
        if (socialState is SocialState.InTeam && team is null) ExitTeam();
        else if (socialState is SocialState.Unlocked && team is not null) EnterTeam(team);

        CheckForInvites();
        MembersChanged.Raise();
    }

    void CheckForInvites() => chat.SetPendingInvites(
        team is { isPrivate: true } own && own.GetUserRole(socialUser) is Role.Leader or Role.CoLeader ? own.enrollees.Count : 0);
}
