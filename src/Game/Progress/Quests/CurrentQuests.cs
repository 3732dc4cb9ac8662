namespace Kestova.Game.Progress;

/// <summary>The side jobs that an earlier version of the game left unfinished, as it has stored them.</summary>
public sealed class CurrentQuests
{
    public List<QuestIdentifier> questIDs = [];
}
