using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>What a merge may leave besides: a bubble, and experience.</summary>
public sealed partial class GameState
{
    /// <summary>Halts all bubbles while something stands before the board.</summary>
    public void SetBubblesPauseState(bool paused) => throw new NotImplementedException();

    public void RemoveBubbleByID(int id) => throw new NotImplementedException();

    public BaseBubbleConfig? GetBubbleConfig(string itemCode) => bubblesConfig.GetConfig(itemCode);
}
