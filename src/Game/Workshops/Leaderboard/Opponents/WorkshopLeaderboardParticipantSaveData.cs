using System.Text.Json.Serialization;

namespace Kestova.Game.Workshops;

/// <summary>The player or one of the opponents in a leaderboard.</summary>
public sealed class WorkshopLeaderboardParticipantSaveData
{
    public string name = "";
    public int score;
    public bool isPlayer;
    public LBBotsStates state;
    public int skillLevel;

    /// <summary>The ticks that are left of a burst or a cooldown.</summary>
    public int stateDuration;
    public int competitiveLevel;
    public LeaderboardScoreAdjustmentTypes adjustmentType;

    [JsonIgnore] public bool HasJoined => state is not LBBotsStates.None;

    /// <summary>Ranks an opponent who hasn't joined below everybody with the same score.</summary>
    [JsonIgnore] public int scoreWithState => HasJoined ? score : score - 1;
}

/// <summary>Saves hold the numbers.</summary>
public enum LBBotsStates
{
    /// <summary>Has yet to join.</summary>
    None,
    Normal,
    Burst,
    Cooldown,
}

/// <summary>How an opponent scores in the next tick. Saves hold the numbers.</summary>
public enum LeaderboardScoreAdjustmentTypes
{
    None,
    Idle,

    /// <summary>Stagnates until the end.</summary>
    Final_idle,

    /// <summary>Stagnates, so that the player can catch up.</summary>
    Low,
    Middle,

    /// <summary>Was pulled up to the player, and scores as usual.</summary>
    Top,
}
