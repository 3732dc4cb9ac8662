using Kestova.Game.Social;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Teams;

/// <summary>Signing in, and catching up with what happened on the server while the game couldn't hear it.</summary>
public sealed partial class SocialController
{
    const float RetrySeconds = 10;
    const int MessagesOfBusyDay = 10;

    /// <summary>Whoever asks during a sign-in shares it.</summary>
    readonly List<Action<Result, ISocialUser?>> waitingForAuth = [];

    Tween? authRetry, accountRetry, chatRetry, priceRetry;

    /// <summary>What was paid for a team without an answer, until the account tells whether there is one.</summary>
    int unansweredPrice;

    internal bool HasUnansweredPrice => unansweredPrice > 0;

    /// <summary>Answers at once when the player is signed in already.</summary>
    public void Auth(Action<Result, ISocialUser?> complete)
    {
        if (socialUser is not null)
        {
            complete(Result.Success, socialUser);
            return;
        }

        waitingForAuth.Add(complete);
        if (waitingForAuth.Count > 1) return;

        // Without a network the client answers twice when it has a stored session.
        var isAnswered = false;
        socialClient.Auth(UserIdentifiers.userId2, result =>
        {
            if (isAnswered) return;
            isAnswered = true;
            if (socialClient.authenticated) socialClient.GetAccount(LoadTeam);
            else EndAuth(result, null);
        });
    }

    /// <summary>Signs in without a word to the player, and goes on trying until it works.</summary>
    public void TryAuth() => Auth((result, _) =>
    {
        authRetry?.Stop();
        if (!result.succeed) authRetry = Motions.After(RetrySeconds, TryAuth).Of(this);
    });

    /// <summary>Notifications aren't kept for a player who is offline, so their news is fetched after each gap.</summary>
    internal void UpdateLettersAndTeamStates()
    {
        if (socialUser is null) return;

        LoadLetters();
        if (team is not null) RefreshTeam(team);
        else socialClient.GetUsersTeam(socialUser, (found, linked) =>
        {
            if (linked is not null) RefreshTeam(linked);
            else if (found.succeed) SettleReservedGems();
            else RetryForPrice();
        });
    }

    /// <summary>Whether the price is spent or comes back turns out as soon as the server tells of the player's team.</summary>
    internal void SettleByAccount(int price)
    {
        unansweredPrice = price;
        UpdateLettersAndTeamStates();
    }

    /// <summary>Goes on asking while a price waits for the server.</summary>
    void RetryForPrice()
    {
        priceRetry?.Stop();
        if (HasUnansweredPrice) priceRetry = Motions.After(RetrySeconds, UpdateLettersAndTeamStates).Of(this);
    }

    /// <summary>The team may be new to the game: joined on another device, or by a request whose answer was lost.</summary>
    void RefreshTeam(ISocialTeam linked) => linked.Refresh(result =>
    {
        if (!result.succeed)
        {
            RetryForPrice();
            return;
        }

        SettleReservedGems();
        AddListenerOnTeamMembersUpdate(linked);
        var wasInTeam = socialState is SocialState.InTeam;
        MemberUpdateHandler();
        if (wasInTeam && team is not null && !chat.IsLive) OpenChat(team);
    });

    /// <summary>The state follows from the team and its members, so without them the sign-in has failed.</summary>
    void LoadTeam(Result account, ISocialUser? user)
    {
        if (user is null)
        {
            EndAuth(account, null);
            return;
        }

        socialClient.GetUsersTeam(user, (found, linked) =>
        {
            if (linked is null) EndAuth(found, user);
            else socialClient.GetTeamUsers(linked, (listed, _) => EndAuth(listed, user));
        });
    }

    void EndAuth(Result result, ISocialUser? user)
    {
        if (result.succeed && user is not null) TakeAccount(user);

        var waiting = waitingForAuth.ToArray();
        waitingForAuth.Clear();
        foreach (var complete in waiting) complete.Raise(result, socialUser);
    }

    void TakeAccount(ISocialUser user)
    {
        socialUser = user;
        UserIdentifiers.SetNakamaUserId(user.userId);
        AnalyticsHub.AddParameter("nakama_id", user.userId);
        UpdateUserProperties();
        PushAccount();
        AttachMailbox();
        if (user.team is not null) AddListenerOnTeamMembersUpdate(user.team);
        SettleReservedGems();
        signedIn.Raise();
        if (socialState is SocialState.Locked) return;

        if (team is not null) EnterTeam(team, countNewMessages: true);
        else SetState(SocialState.Unlocked);
    }

    void SettleReservedGems()
    {
        priceRetry?.Stop();
        if (team?.GetUserRole(socialUser) is ISocialTeam.Role.Leader) ReservedGems.Spend(unansweredPrice);
        else ReservedGems.Refund(unansweredPrice);
        unansweredPrice = 0;
    }

    /// <summary>Tells the server the player's level and name, again and again while the connection is what fails.</summary>
    void PushAccount()
    {
        accountRetry?.Stop();
        Auth((signIn, _) =>
        {
            if (signIn.succeed) socialClient.UpdateAccount(ProfileStorage.numLevels, userName, Retry);
            else Retry(signIn);
        });

        void Retry(Result result)
        {
            if (!result.IsConnectionFailure()) return;
            accountRetry?.Stop();
            accountRetry = Motions.After(RetrySeconds, PushAccount).Of(this);
        }
    }

    /// <summary>A chat that can't be reached now doesn't undo the membership; it is tried again until it opens.</summary>
    void OpenChat(ISocialTeam joined, bool countNewMessages = true)
    {
        chatRetry?.Stop();
        socialClient.JoinTeamChat(joined, (connection, channel) =>
        {
            if (connection.succeed && channel is not null) socialClient.LoadMessages(channel, (_, messages) => Show(channel, messages));
            else Retry();
        });

        void Show(ISocialChannel channel, List<ISocialMessage>? messages)
        {
            if (team != joined) return;
            if (messages is null)
            {
                Retry();
                return;
            }

            PayEarlierHelps(channel);
            chat.SetChannel(channel, countNewMessages);
            var recent = messages.Count(static message => message.createTime >= Stage.Clock.Now.AddDays(-1));
            socialClient.UpdateTeamActivity(recent >= MessagesOfBusyDay ? ISocialTeam.Activity.High : ISocialTeam.Activity.Medium, joined);
        }

        void Retry()
        {
            chatRetry?.Stop();
            chatRetry = Motions.After(RetrySeconds, () =>
            {
                if (team == joined && !chat.IsLive) OpenChat(joined, countNewMessages);
            }).Of(this);
        }
    }

    void UpdateUserProperties() => AnalyticsHub.AddParameter(
        "social_features",
        JsonUtil.Serialize(new { request = EnergyRequests, help = socialUser?.helpsCount ?? 0 }, JsonUtil.SerializerMode.Default));
}
