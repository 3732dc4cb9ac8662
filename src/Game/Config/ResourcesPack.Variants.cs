using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    /// <summary>The ways in which a field may hold an item that can't be used yet.</summary>
    public enum ItemObjectExtraParam
    {
        None,
        Locked,
        Boxed,
    }

    /// <summary>Variants to create once the remote catalogue has delivered their items.</summary>
    public HashSet<string> extraitemCodesToLoadOnFullItemConfigFetching { get; } = [];

    /// <summary>Creates the variant for a name such as "Locked fr2". The caller must check that it doesn't exist yet.</summary>
    public bool CreateItemObjectWithItemCodeWithExtraParams(string objectName)
    {
        var (kind, code) = Split(objectName);
        if (GetItemObjectByCode(code) is not { } plain) return Refuse($"[ResourcesPack] Item object not found: {code}");
        if (kind is ItemObjectExtraParam.None) return Refuse($"[ResourcesPack] Invalid item param: {kind}");

        var variant = kind is ItemObjectExtraParam.Locked ? plain.CloneAsLocked() : plain.CloneAsBoxed();
        customItemObjects.Add(variant);

        // Each start makes more than a hundred of them, which would crowd out the rest of a player's log.
        if (ApplicationValues.IsForTesters)
            DebugEx.Log(LogModule.Configs, $"[ResourcesPack] Created item object: {variant.GetItemCodeWithExtraParams()}");
        return true;
    }

    /// <summary>Ensures that every locked or boxed item of a field exists, now or once the remote catalogue has loaded.</summary>
    public void FillExtraItemsToCreate(FieldData fieldData)
    {
        foreach (var tile in fieldData.tiles)
        {
            if (tile?.itemTileData is not { } item || !(item.isLocked || item.isBoxed)) continue;
            var name = $"{(item.isLocked ? ItemObjectExtraParam.Locked : ItemObjectExtraParam.Boxed)} {item.itemCode}";
            if (GetItemObjectByCode(item.itemCode) is null) extraitemCodesToLoadOnFullItemConfigFetching.Add(name);
            else CreateIfMissing(name);
        }
    }

    /// <summary>Adds content from the remote catalogue. Add items before the chains that refer to them.</summary>
    internal void Add(ItemObject[] items) => runtimeItemObjects = [.. runtimeItemObjects, .. items];

    internal void Add(ChainObject chain) => runtimeChainObjects = [.. runtimeChainObjects, chain];

    internal void CreateAwaitedVariants()
    {
        foreach (var name in extraitemCodesToLoadOnFullItemConfigFetching) CreateIfMissing(name);
        extraitemCodesToLoadOnFullItemConfigFetching.Clear();
    }

    void CreateIfMissing(string name)
    {
        if (!HasItemObjectWithItemCodeWithExtraParams(name)) CreateItemObjectWithItemCodeWithExtraParams(name);
    }

    static (ItemObjectExtraParam Kind, string Code) Split(string name)
    {
        foreach (var kind in (ReadOnlySpan<ItemObjectExtraParam>)[ItemObjectExtraParam.Locked, ItemObjectExtraParam.Boxed])
        {
            var prefix = kind.ToString();
            if (name.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)) return (kind, name[prefix.Length..].Trim());
        }

        return (ItemObjectExtraParam.None, name);
    }

    static bool Refuse(string reason)
    {
        DebugEx.LogError(LogModule.Configs, reason);
        return false;
    }
}
