namespace Kestova.Game.Board;

/// <summary>Points at a possible move when the player has been still for a while.</summary>
public sealed class MergeSuggestionHelper
{
    /// <summary>Raised whenever a hint ends.</summary>
    public event Action? StopSuggestedMergeRoutine;

    public void HighlightRandomMerge(Cell?[,] cells) => throw new NotImplementedException();

    public void ClearSuggestedMerge() => throw new NotImplementedException();
}
