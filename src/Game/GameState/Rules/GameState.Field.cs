using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>What concerns all items of the field at once.</summary>
public sealed partial class GameState
{
    public void UpdateChestsReminderAnimation() => throw new NotImplementedException();

    /// <summary>An empty container like this one, to merge it with.</summary>
    public Item? GetSimilarUnchargedItem(Item item) => throw new NotImplementedException();

    public void FtueStorageCheck() => throw new NotImplementedException();

    public void TryRemoveItemsForFTUEEnergyContainer() => throw new NotImplementedException();
}
