using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>Remembers every item that the player has ever had, and tells when there is a new one.</summary>
public sealed class ReceivedItemsController
{
    const string KEY = "ReceivedItemsController.received_items_save";
    const string OldKey = "ProfileStorage_received_items_save";

    /// <summary>Raised with the chain's name and the place in it.</summary>
    public event Action<string, int>? OnReceivedNewItem;

    public event NewContainer? OnReceivedNewContainer;

    public delegate void NewContainer(string chainName, FieldGroup fieldGroup, int order, bool fromMerge, bool runtime);

    public ItemsHashSet receivedItems { get; private set; } = [];

    public void Load() => receivedItems = DataStorage.GetObject<ItemsHashSet>(KEY, JsonUtil.SerializerMode.Default, false) ?? LoadOldForm();

    public bool WasItemReceived(string chainType, int order) => receivedItems.Contains(chainType, order);

    /// <summary>Notes an item that has come onto a board. Only the first one of its kind changes anything.</summary>
    /// <param name="idKey">The item's code.</param>
    public void AddNewItem(string chainType, FieldGroup fieldGroup, int order, string idKey, ItemType itemType, bool fromMerge, bool runtime)
    {
        if (WasItemReceived(chainType, order)) return;
        if (!FTUEManager.hasActiveFtue) EventItemFirstOccurrence.Send(idKey, itemType);
        if (order < 0) return;
        OnReceivedNewItem?.Invoke(chainType, order);
        if (itemType is ItemType.container or ItemType.containerPredictable) OnReceivedNewContainer?.Invoke(chainType, fieldGroup, order, fromMerge, runtime);
        receivedItems.Add(chainType, order);
        Save();
    }

    void Save()
    {
        DataStorage.SetObject(KEY, receivedItems, false);
        DataStorage.Save(false);
    }

    /// <summary>Older games kept the items by name. What can't be read counts as nothing, so that the game still starts.</summary>
    ItemsHashSet LoadOldForm()
    {
        var text = DataStorage.GetString(OldKey, false, "");
        if (string.IsNullOrEmpty(text)) return [];
        var found = new ItemsHashSet();
        try
        {
            foreach (var item in JsonUtil.Deserialize<ReceivedItemSave>(text, JsonUtil.SerializerMode.Fast)?.items ?? [])
            {
                found.Add(string.IsNullOrWhiteSpace(item.chainName) ? item.chainType.ToString() : item.chainName, item.order);
            }
        }
        catch (Exception exception)
        {
            DebugEx.LogException(LogModule.GameState, new ParsingException(exception));
            return [];
        }

        DataStorage.DeleteKey(OldKey);
        receivedItems = found;
        Save();
        return found;
    }

    sealed record ReceivedItemSave(ReceivedItem[]? items);

    sealed record ReceivedItem(ChainType chainType, string? chainName, int order);
}
