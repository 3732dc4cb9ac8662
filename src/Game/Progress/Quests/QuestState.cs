/*
 * Declares the states that a side job's timer can carry.
 */
namespace Kestova.Game.Progress;

public enum QuestState
{
    NotReady,
    Ready,
    Started,
    Expired,
}
