/*
 * Switches the board to another field and fills it from its save or, if that leaves it empty, from
 * the field's tiles. Both public overloads pass their own way of loading the save to the private
 * LoadLevel, which fixes the order of the steps. Tiles whose code can't be resolved are logged and
 * their cells stay empty.
 */
namespace Kestova.Game.Board;

/// <summary>Loading a field and creating its initial items.</summary>
public sealed partial class GameBoard
{
    /// <summary>The unknown item codes of this field that have been logged, so that each is logged once.</summary>
    readonly HashSet<string> reportedMissingFieldItems = [];

    /// <summary>Loads a field that is saved under its own name.</summary>
    public void LoadLevel(FieldData levelToLoad) =>
        LoadLevel(levelToLoad, null, levelToLoad.GetLayout(), () => gameState.SetGameStateAndLoadSeasonField(levelToLoad.fieldGroup));

    /// <summary>Loads an activity's field, which starts fresh in each round.</summary>
    /// <param name="questId">Names the save.</param>
    public void LoadLevel(FieldData levelToLoad, string questId, LevelLayout? levelLayout) =>
        LoadLevel(levelToLoad, questId, levelLayout ?? levelToLoad.GetLayout(), () => gameState.SetGameStateAndLoadField(questId));

    void LoadLevel(FieldData levelToLoad, string? questId, LevelLayout layout, Action loadSave)
    {
        reportedMissingFieldItems.Clear();
        ClearSuggestedMerge();
        // Must run before the cells are replaced, so that a held item still returns to the cell or
        // slot of the field it belongs to.
        ReleaseImmediately();
        CurrentLevelObject = levelToLoad;
        constructor.LoadLevel(layout);
        gameState.SetCells(constructor.cells);
        loadSave();
        // Checked only after the save has loaded, so that saved items aren't joined by the initial
        // ones.
        if (gameState.isEmpty) CreateFirstItems(levelToLoad, questId);
    }

    void CreateFirstItems(FieldData field, string? questId)
    {
        for (var y = 0; y < field.size.y; y++)
        {
            for (var x = 0; x < field.size.x; x++)
            {
                if (constructor.cells[x, y] is not { } cell) continue;
                // Tiles are stored row by row: in a field 7 wide, cell (2, 3) is tile 2 + 7 * 3 =
                // 23. Holes and tiles without an item code are skipped.
                if (field.tiles[x + field.size.x * y] is not { isHole: false, itemTileData: { itemCode.Length: > 0 } tile }) continue;
                if (Find(tile) is { } found) Add(found.currentItemData, cell);
                else Report(tile, cell, questId);
            }
        }
    }

    ItemObject? Find(FieldData.ItemTileData tile)
    {
        var chain = resourcesPack.GetChainNameByItemCode(tile.itemCode);
        var order = resourcesPack.GetChainOrderByItemCode(tile.itemCode);
        // An unknown chain or a negative order gives null, which the caller reports.
        return string.IsNullOrEmpty(chain) || order < 0 ? null : resourcesPack.GetItemObject(chain, order, tile.isLocked, skipBoxed: !tile.isBoxed);
    }

    void Add(ItemData item, Cell cell) =>
        gameState.AddItem(item, item.locked, cell, runtime: false, constructor.BottomFieldTransform);

    void Report(FieldData.ItemTileData tile, Cell cell, string? questId)
    {
        // Add returns false for a code already in the set, so three tiles with the same unknown
        // code give one entry, for the first cell. The set is cleared with each load.
        if (!reportedMissingFieldItems.Add(tile.itemCode)) return;
        // LoadLevel has set the current field before any tile is read, so it can't be null here.
        var group = CurrentLevelObject!.fieldGroup;
        DebugEx.LogException(LogModule.GameState, new InfoException(
            $"[GameBoard] Field tile item is missing from chains. itemCode='{tile.itemCode}', cell=({cell.coordinates.x},{cell.coordinates.y}), "
            + $"locked={tile.isLocked}, boxed={tile.isBoxed}, questId='{questId}', field={group.GetTypeStr()}/{group.GetSubtypeStr()}, "
            + $"inCatalog={resourcesPack.GetItemObjectByCode(tile.itemCode) is not null}"));
    }
}
