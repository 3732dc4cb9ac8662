using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>A saved item that doesn't fit onto its field. It is logged, never thrown.</summary>
public sealed class FieldStateException(string message) : Exception(message)
{
    /// <param name="blocked">The item that already occupies the cell.</param>
    public FieldStateException(string reason, Item? blocked, ItemData data, GameStateSave save, ItemDataSave entry)
        : this($"{reason}. Remove item from field:{entry.coordinates} item id: {entry.id} title: {data.title} chain: {entry.chainName} order: {entry.order}"
            + $" fieldID: {save.questIdx} FieldGroup Type: {data.fieldGroup.Type} FieldGroup Subtype: {data.fieldGroup.Subtype}{Describe(blocked)}")
    { }

    static string Describe(Item? blocked) => blocked is { isInited: true, itemData: var data }
        ? $" Blocked title: {data.title} blocked chain: {data.ChainName} blocked order: {data.Order}"
        : "";
}
