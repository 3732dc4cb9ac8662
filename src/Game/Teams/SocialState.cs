namespace Kestova.Game.Teams;

/// <summary>The player's place in the teams feature. The numbers are stored.</summary>
public enum SocialState
{
    None,

    /// <summary>The player hasn't opened the feature yet.</summary>
    Locked,

    /// <summary>Without a team, or still waiting to be accepted by one.</summary>
    Unlocked,
    InTeam,
}
