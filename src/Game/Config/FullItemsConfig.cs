using System.Text.Json.Serialization;
using Kestova.Game.Board;
using Kestova.Game.Values;

namespace Kestova.Game.Config;

/// <summary>A catalogue of items and chains, built in or remote. Entries that the game already has are not changed.</summary>
public sealed class FullItemsConfig : ICheckedRecord
{
    const string Key = "items_config";

    public string version { get; set; } = "2.0";

    public List<ConfigItemChain> chains { get; set; } = [];

    public List<ItemData> items { get; set; } = [];

    /// <summary>Whether the last attempt found a usable catalogue.</summary>
    [JsonIgnore] public bool IsLoaded { get; private set; }

    /// <summary>Items that are built in don't count, since the catalogue can't change them.</summary>
    public string? FindFault()
    {
        var builtIn = ResourcesPack.instance.itemsObjects;
        var empty = items.Find(item => ItemRules.IsNeverCharged(item) && !Array.Exists(builtIn, known => known.GetItemCode() == item.itemCode));
        if (empty is not null) return $"has the container '{empty.itemCode}' without chargeData";
        var codes = chains.SelectMany(static chain => chain.itemCodes.Where(static code => code.Length > 0).CountBy(static code => code));
        return codes.FirstOrDefault(static code => code.Value > 1).Key is { } twice ? $"has the item '{twice}' twice in its chain" : null;
    }

    /// <summary>Adds the items and chains of the remote catalogue that the pack doesn't have.</summary>
    public void Load(ResourcesPack pack)
    {
        IsLoaded = false;
        if (FlexValues.GetObject<FullItemsConfig>(Key) is not { items.Count: > 0, chains.Count: > 0 } remote) return;
        (version, chains, items) = (remote.version, remote.chains, remote.items);
        Fill(pack);
        IsLoaded = true;
    }

    /// <summary>Adds items first, since chains and locked or boxed variants refer to them.</summary>
    void Fill(ResourcesPack pack)
    {
        List<ItemObject> added = [];
        foreach (var item in items.DistinctBy(static item => item.itemCode))
        {
            if (pack.GetItemObjectByCode(item.itemCode) is null) added.Add(new(item));
        }

        pack.Add([.. added]);
        foreach (var item in added)
        {
            item.currentItemData.InitInnerItems(pack);
            foreach (var fault in ItemRules.UnknownCodesIn(item.currentItemData, pack)) Log.Warning($"{Key}: {item.GetItemCode()} {fault}.");
        }

        foreach (var chain in chains)
        {
            if (!pack.TryGetChain(chain.chainName, out _)) pack.Add(chain.Build(code => FindFor(chain, code, pack)));
        }

        pack.CreateAwaitedVariants();
        foreach (var item in items) pack.AddRulesOf(item);
    }

    /// <summary>An item is saved under its chain, so it can't move to another one.</summary>
    static ItemObject? FindFor(ConfigItemChain chain, string code, ResourcesPack pack)
    {
        if (pack.GetItemObjectByCode(code) is not { } item) return null;
        if (item.currentItemData.chain is not { } other) return item;
        Log.Error($"items_config puts {code} into the chain {chain.chainName}, but it belongs to {other.chainName} and stays there.");
        return null;
    }
}
