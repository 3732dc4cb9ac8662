using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

/// <summary>A team on the game server. There is one object for each, which later records update in place.</summary>
public interface ISocialTeam
{
    event Action? onMembersUpdated;

    string id { get; }

    string name { get; }

    string langTag { get; }

    /// <summary>The name of the logo.</summary>
    string avatar { get; }

    int count { get; }

    /// <summary>The most members.</summary>
    int size { get; }

    /// <summary>The sum of the members' levels.</summary>
    int score { get; }

    int levelRequired { get; }

    string description { get; }

    Activity activity { get; }

    /// <summary>Joining needs the consent of the leader or a co-leader.</summary>
    bool isPrivate { get; }

    /// <summary>Founded and led by villagers, whom the server plays. It is known before the members are loaded.</summary>
    bool hasVillagers { get; }

    /// <summary>The members of every rank, without the enrollees; empty until they are loaded.</summary>
    List<ISocialUser> users { get; }

    /// <summary>The leader.</summary>
    ISocialUser? superAdmin { get; }

    /// <summary>The co-leaders.</summary>
    List<ISocialUser> admins { get; }

    /// <summary>Those who wait to be accepted.</summary>
    List<ISocialUser> enrollees { get; }

    /// <summary>The chat, once it is joined.</summary>
    ISocialChannel? channel { get; }

    /// <summary>Loads the team's record and members again.</summary>
    void Refresh(Action<Result>? complete);

    Role GetUserRole(ISocialUser? user);

    bool IsRegularMember(ISocialUser? user);

    void Promote(ISocialUser actor, ISocialUser target, Action<Result>? complete);

    void Demote(ISocialUser actor, ISocialUser target, Action<Result>? complete);

    void Accept(ISocialUser actor, ISocialUser target, Action<Result>? complete);

    void Decline(ISocialUser actor, ISocialUser target, Action<Result>? complete);

    void Ban(ISocialUser actor, ISocialUser target, Action<Result>? complete);

    void Update(string teamName, string teamDescription, string teamAvatar, int level, bool openedTeam, int teamSize, Action<Result>? complete);

    enum Role
    {
        /// <summary>The members aren't loaded.</summary>
        Unknown,
        NotMember,
        Leader,
        CoLeader,
        Member,
        Enrollee,
        Ban,
        Declined,
    }

    /// <summary>How much the team chats.</summary>
    enum Activity
    {
        Unknown,
        Low,
        Medium,
        High,
    }
}
