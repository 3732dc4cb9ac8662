using Kestova.Game.Activities;

namespace Kestova.Game.Progress;

/// <summary>The side jobs that the game comes with.</summary>
/// <param name="levelForFirstQuest">The level from which they are offered.</param>
public sealed record QuestsConfig(string version, int levelForFirstQuest, List<QuestData> quests);
