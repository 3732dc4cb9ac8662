namespace Kestova.Game.Board;

/// <summary>Remembers every item that the player has ever had, and tells when there is a new one.</summary>
public sealed class ReceivedItemsController : IDisposable
{
    /// <summary>The chain's name and the place in it.</summary>
    public event Action<string, int>? OnReceivedNewItem;

    public event NewContainer? OnReceivedNewContainer;

    public delegate void NewContainer(string chainName, FieldGroup fieldGroup, int order, bool fromMerge, bool runtime);

    public ItemsHashSet receivedItems { get; private set; } = new();

    public void Load() => throw new NotImplementedException();

    public void AddNewItem(string chainType, FieldGroup fieldGroup, int order, string idKey, ItemType itemType, bool fromMerge, bool runtime) => throw new NotImplementedException();

    public bool WasItemReceived(string chainType, int order) => receivedItems.Contains(chainType, order);

    public void Dispose() => throw new NotImplementedException();
}
