namespace Kestova.Game.Workshops;

/// <summary>The player's progress in one appearance of a workshop.</summary>
public sealed class WorkshopSave
{
    public int episodeForCurrentLevel;
    public string activityId = "";

    /// <summary>How many levels are completed.</summary>
    public int currentExpLevel;

    /// <summary>The experience towards the next level.</summary>
    public int currentExp;

    /// <summary>The levels, from 1, whose rewards were taken before the end.</summary>
    public List<int> claimedExpLevelsList = [];
}

/// <summary>What a bar of workshop experience shows.</summary>
/// <param name="isLastLevel">Whether all levels are completed.</param>
public readonly record struct WSExpRuntimeData(int currentLevel, int nextLevel, bool isLastLevel, int currentExp, int nextExp)
{
    public float Share => nextExp > 0 ? (float)currentExp / nextExp : 1;

    public static WSExpRuntimeData Of(WorkshopData workshop, int completedLevels, int exp)
    {
        var level = Math.Clamp(completedLevels, 0, workshop.LevelCount - 1) + 1;
        var target = workshop.scores[level - 1];
        return completedLevels >= level ? new(level, level + 1, true, target, target) : new(level, level, false, Math.Min(exp, target), target);
    }
}
