/*
 * Adds one to the current level's stored tally whenever the game state raises its merge event,
 * once Init has subscribed.
 */
namespace Kestova.Game.Progress;

/// <summary>Counts the merges made in each level.</summary>
public sealed class MergeCounter
{
    readonly LevelTally tally = new("MergeCounter.amount:");

    public void Init(Seasons seasons, GameState gameState) => gameState.merge += () => tally.Count(seasons, 1);

    public int Get(Level level) => tally.Get(level);

    public void Increment(Level level, int val) => tally.Increment(level, val);
}
