using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>How a field and the inventory come back from what was saved.</summary>
public sealed partial class GameState
{
    /// <summary>Clears the board and fills it with what is saved under that name.</summary>
    public GameStateSave SetGameStateAndLoadField(string questId, Action? RemoveWrongItems = null) => throw new NotImplementedException();

    public GameStateSave SetGameStateAndLoadSeasonField(FieldGroup fieldGroup) => throw new NotImplementedException();

    public Item[] InitInventory() => throw new NotImplementedException();
}
