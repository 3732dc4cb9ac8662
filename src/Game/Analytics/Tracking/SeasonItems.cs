using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Progress;

namespace Kestova.Analytics;

/// <summary>What the player has on the fields of the seasons and in the inventory, as it is saved.</summary>
static class SeasonItems
{
    const int Seasons = 3;

    public static IEnumerable<ItemData> OfChain(string chainName)
    {
        var inventory = new InventorySave();
        inventory.Load();
        return Enumerable.Range(0, Seasons)
            .Select(static season => new GameStateSave(FieldGroup.CreateSeasons(season).ToString()))
            .Where(static save => !save.isEmpty)
            .SelectMany(static save => save.GetFieldData())
            .Concat(inventory.list)
            .Where(item => item.chainName == chainName)
            .Select(item => ResourcesPack.instance.GetItemData(chainName, item.order))
            .OfType<ItemData>();
    }
}
