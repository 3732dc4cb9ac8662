namespace Kestova.Game.Social;

/// <summary>An account on the game server.</summary>
public interface ISocialUser
{
    string userId { get; }

    string userName { get; }

    /// <summary>Also the team that the user has only asked to join.</summary>
    ISocialTeam? team { get; }

    bool canJoinTeams { get; }

    bool inTeam { get; }

    int level { get; }

    int helpsCount { get; }

    /// <summary>A villager whom the server plays. Views mark such users.</summary>
    bool isComputer { get; }

    /// <summary>The latest request, known for the signed-in player only.</summary>
    EnergyRequestData? energyRequest { get; }
}
