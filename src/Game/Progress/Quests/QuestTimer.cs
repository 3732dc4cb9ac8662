namespace Kestova.Game.Progress;

/// <summary>The moment at which something becomes of a side job.</summary>
public sealed record QuestTimer(QuestIdentifier identifier, QuestState questState, DateTime dateTime);

public enum QuestState
{
    NotReady,
    Ready,
    Started,
    Expired,
}
