using Kestova.Game.Social;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.SimulatedPlayer;

/// <summary>Another person on the game's server, without screens. Each action returns when the server has answered.</summary>
public sealed class TeamMate
{
    readonly HeadlessHost host;
    readonly SocialClientNakama client = new(Outside.Services.GameServer, storesTokens: false);

    /// <param name="account">The player's own progress id makes it their second device.</param>
    public TeamMate(HeadlessHost host, string name, int level = 20, string? account = null)
    {
        this.host = host;
        Do(done => client.Auth(account ?? "player " + name, done));
        User = Get<ISocialUser>(client.GetAccount);
        Do(done => client.UpdateAccount(level, name, done));
    }

    public ISocialUser User { get; }

    public ISocialTeam Team => User.team!;

    public List<ISocialMessage> Messages => Team.channel!.messages;

    public TeamMate Found(string name, bool open, string description = "", string language = "en")
    {
        Get<ISocialTeam>(done => client.CreateTeam(name, 50, "team_logo_05", 0, description, open, language, done));
        return OpenChat();
    }

    /// <summary>For a private team it only asks; <see cref="OpenChat"/> follows once it is accepted.</summary>
    public TeamMate Join(string name)
    {
        var team = Get<ISocialTeam>(done => client.GetTeamByUniqueName(name, done));
        Get<ISocialTeam>(done => client.JoinTeam(team, done));
        return team.isPrivate ? this : OpenChat();
    }

    public TeamMate OpenChat()
    {
        Get<List<ISocialMessage>>(Get<ISocialChannel>(done => client.JoinTeamChat(Team, done)).LoadMessages);
        return this;
    }

    public void Leave() => Do(done => client.LeaveTeam(Team, done));

    public void Say(string text) => Get<ISocialMessage>(done => client.SendMessage(new(null, text, default), Team.channel!, done));

    public void AskForEnergy() => Get<EnergyRequestData>(done => client.RequestEnergy(5, 8 * 3600, done));

    /// <summary>Answers the newest request of somebody else.</summary>
    public void Help()
    {
        var message = Messages.First(message => message.content.kind is ISocialMessage.MessageKind.EnergyRequested && message.userId != User.userId);
        Do(done => client.SendEnergy(EnergyRequestData.Parse(message.content.message)!, message, 5, done));
    }

    /// <summary>Runs one of the team's operations, such as <c>Team.Accept</c>, on a member or on somebody who waits to join.</summary>
    public void Manage(Action<ISocialUser, ISocialUser, Action<Result>?> operation, string name)
    {
        Do(Team.Refresh);
        Do(done => operation(User, Team.users.Concat(Team.enrollees).Single(user => user.userName == name), done));
    }

    void Do(Action<Action<Result>> operation) => Get<object>(done => operation(result => done(result, this)));

    T Get<T>(Action<Action<Result, T?>> operation)
    {
        (Result Result, T? Value)? answer = null;
        operation((result, value) => answer = (result, value));
        host.WaitUntil(() => answer is not null);
        return answer is { Result.succeed: true, Value: { } value } ? value : throw new InvalidOperationException($"The server said {answer?.Result}.");
    }
}
