using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>The root of the game's content: whoever turns a code, a chain or an order into an item asks here.</summary>
public sealed class ResourcesPack
{
    public ItemObject[] itemsObjects { get; init; } = [];

    public ChainObject[] chainObjects { get; init; } = [];

    /// <summary>The plain item of that code; none for a locked or boxed variant.</summary>
    public ItemObject? GetItemObjectByCode(string? itemCode) =>
        Array.Find(itemsObjects, item => item.currentItemData is { locked: false, itemType: not ItemType.boxed } data && data.itemCode == itemCode);
}
