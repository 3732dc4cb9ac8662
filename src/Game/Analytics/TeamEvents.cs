/*
 * Builds and sends the analytics events about teams: browsing without one, the chat, membership,
 * refused names and tutorial steps. The public senders mostly pass an action name to a private
 * helper, which fills an AnalyticsEvent through the With extensions at the end and gives it to the
 * Analytics hub. Two of the classes also raise plain C# events, so that game code can react to a
 * sent message or a join. Those subscribers are static state and last until ResetAll.
 */
using Kestova.Game.Social;
using Kestova.Game.Teams;

namespace Kestova.Analytics;

/// <summary>What a player without a team looks at.</summary>
public static class EventInteractsSocialBefore
{
    public static void SendSearchSectionEntrance(string placement) => Send("search_section_entrance", placement);

    public static void SendJoinSectionEntrance() => Send("join_section_entrance");

    public static void SendCreateSectionEntrance() => Send("create_section_entrance");

    public static void SendTeamNameSearch(string teamName, string placement) => Send("team_name_search", placement, teamName: teamName);

    public static void SendTeamSearchShow(string placement) => Send("team_show", placement);

    public static void SendViewTeamInfo(ISocialTeam team, string placement) => Send("view_team_info", placement, team);

    /// <summary>
    /// The order of the With calls matters, because the first "team_name" wins. With a team given,
    /// its own name is used; in a name search there is no team, so the typed text fills the field.
    /// </summary>
    static void Send(string action, string placement = "", ISocialTeam? team = null, string teamName = "") => Analytics.SendEvent(
        new AnalyticsEvent("interacts_social_before").With("action", action).With(team).With("placement", placement).With("team_name", teamName));
}

/// <summary>What a player does around their team's chat.</summary>
public static class EventInteractsSocialAfter
{
    public static event Action? onMessageSent;

    /// <summary>How many energy requests are open in the chat.</summary>
    public static Func<int>? getNumberRequests { get; set; }

    public static void SendMessageSent()
    {
        Analytics.SendEvent(Create("message_sent"));
        // Subscribers run after the event has been sent, so whatever they report comes later than
        // "message_sent".
        onMessageSent.Raise();
    }

    public static void SendTeamInfo() => Analytics.SendEvent(Create("team_info"));

    public static void SendSettingChat() => Analytics.SendEvent(Create("setting_chat"));

    /// <summary>By the tab bar.</summary>
    public static void SendEntranceToSocialMs() => SendEntrance("entrance_to_social_ms");

    /// <summary>From the energy popup on the board.</summary>
    public static void SendEntranceToSocialEnergyGf() => SendEntrance("entrance_to_social_e_gf");

    /// <summary>From the energy popup in the village.</summary>
    public static void SendEntranceToSocialEnergyMs() => SendEntrance("entrance_to_social_e_ms");

    /// <summary>
    /// Drops the subscribers and the request counter together, so both must be set again
    /// afterwards; until then entrances report 0 requests.
    /// </summary>
    public static void ResetAll() => (onMessageSent, getNumberRequests) = (null, null);

    static void SendEntrance(string action)
    {
        var report = Create(action);
        // Asked at the moment of the entrance. Without a registered counter the value is 0, so the
        // parameter is present either way.
        report.data["number_requests"] = getNumberRequests?.Invoke() ?? 0;
        Analytics.SendEvent(report);
    }

    static AnalyticsEvent Create(string action) => new AnalyticsEvent("interacts_social_after").With("action", action);
}

/// <summary>The player founds, joins or leaves a team.</summary>
public static class EventInteractsTeam
{
    /// <summary>Not raised for a mere request to join.</summary>
    public static event Action? onJoined;

    public static void SendJoin(ISocialTeam team, ISocialUser? user)
    {
        Send("join", team, user);
        // An enrollee has only asked to join, so the analytics event goes out with that role but
        // onJoined stays silent.
        if (team.GetUserRole(user) is not ISocialTeam.Role.Enrollee) onJoined.Raise();
    }

    public static void SendLeft(ISocialTeam team, ISocialUser? user, string reason, string placement) => Send("left", team, user, reason, placement);

    public static void SendCreate(ISocialTeam team, ISocialUser? user) => Send("create", team, user);

    public static void ResetAll() => onJoined = null;

    /// <summary>
    /// Joining and creating leave reason and placement empty, and With then omits both parameters.
    /// The role is read inside the lambda, when the event is built, and not when the lambda is
    /// passed on.
    /// </summary>
    static void Send(string action, ISocialTeam team, ISocialUser? user, string reason = "", string placement = "") => Analytics.Report(
        () => new AnalyticsEvent("interacts_team").With(team).With("action", action).With("reason", reason).With("placement", placement)
            .With("role", team.GetUserRole(user).ToString()));
}

/// <summary>The player has given up on a name that was refused.</summary>
public static class EventEnterNameFailure
{
    /// <summary>
    /// Fills the data directly instead of through With, so empty values stay in the event, for
    /// example a refused name of "".
    /// </summary>
    public static void Send(string name, string type, string placement, InputTextValidator.Result reason) => Analytics.SendEvent(
        new AnalyticsEvent("enter_name_failure")
        {
            data = { ["name"] = name, ["type"] = type, ["placement"] = placement, ["reason"] = $"{reason}" },
        });
}

public static class EventSocialFtueStepCompleted
{
    public static void Send(string stepId) => Analytics.SendEvent(new AnalyticsEvent("social_ftue_step_completed").With("step_id", stepId));
}

file static class TeamParameters
{
    /// <summary>An empty value is left out, and so is a second one for the same name.</summary>
    public static AnalyticsEvent With(this AnalyticsEvent report, string name, string value)
    {
        // TryAdd keeps an existing value instead of throwing or replacing it, and callers rely on
        // this to give a team's own values priority.
        if (value != "") report.data.TryAdd(name, value);
        return report;
    }

    public static AnalyticsEvent With(this AnalyticsEvent report, ISocialTeam? team)
    {
        // Lets callers chain this call whether or not they have a team; without one the event
        // gains no team parameters.
        if (team is null) return report;

        // These assignments overwrite, unlike the text overload, so team values win even over
        // parameters that were added earlier.
        var data = report.data;
        data["team_id"] = team.id;
        data["team_name"] = team.name;
        data["team_size"] = team.size;
        data["avatar_id"] = team.avatar;
        data["current_size"] = team.count;
        data["team_score"] = team.score;
        data["activity"] = team.activity.ToString();
        data["team_type"] = team.isPrivate ? "closed" : "open";
        data["required_level"] = team.levelRequired;
        return report;
    }
}
