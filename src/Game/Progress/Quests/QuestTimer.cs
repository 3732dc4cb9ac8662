namespace Kestova.Game.Progress;

/// <summary>The time of a side job's next change of state.</summary>
public sealed record QuestTimer(QuestIdentifier identifier, QuestState questState, DateTime dateTime);

public enum QuestState
{
    NotReady,
    Ready,
    Started,
    Expired,
}
