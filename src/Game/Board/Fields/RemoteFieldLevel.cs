using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Config;

namespace Kestova.Game.Board;

/// <summary>A field in its hand-edited format: column by column, each cell "empty", "hole", or an item such as "Boxed fr2".</summary>
public sealed class RemoteFieldLevel
{
    public const string CELL_HOLE = "hole";
    public const string CELL_EMPTY = "empty";

    public RemoteFieldGroupData? fieldGroup;

    /// <summary>By column, then by row.</summary>
    public string?[][]? cellsData;

    /// <summary>Whether all named items exist and the field has at least one playable cell.</summary>
    public bool Validate(ResourcesPack resourcesPack, out string errorMessage)
    {
        errorMessage = fieldGroup is null ? "fieldGroup is missing" : FindFault();
        if (errorMessage.Length > 0) return false;
        var unknown = Items.FirstOrDefault(item => !resourcesPack.HasItemObjectWithItemCodeWithExtraParams(item));
        if (unknown is not null) errorMessage = $"Item not found: {unknown}";
        return errorMessage.Length == 0;
    }

    /// <summary>Creates missing locked and boxed variants of known items.</summary>
    public bool TryFixField(ResourcesPack resourcesPack, out string errorMessage)
    {
        errorMessage = FindFault();
        if (errorMessage.Length > 0) return false;
        if (Items.FirstOrDefault(item => !IsKnownOrMade(item)) is { } failed) errorMessage = $"Item not found or failed to create: {failed}";
        return errorMessage.Length == 0;

        bool IsKnownOrMade(string item) =>
            resourcesPack.HasItemObjectWithItemCodeWithExtraParams(item) || resourcesPack.CreateItemObjectWithItemCodeWithExtraParams(item);
    }

    /// <summary>The field with its items resolved. Logs and returns null if an item is unknown.</summary>
    public LevelObject? GetLevelObject(ResourcesPack resourcesPack)
    {
        if (Convert(resourcesPack, static (cell, item) => new TileData { isHole = cell is CELL_HOLE, item = item }) is not { } tiles) return null;
        return new() { fieldGroup = new(fieldGroup!), size = Size, tiles = tiles };
    }

    /// <summary>The field with its item codes. Logs and returns null if an item is unknown.</summary>
    public FieldData? GetFieldData(ResourcesPack resourcesPack)
    {
        var tiles = Convert(resourcesPack, static (cell, item) => new FieldData.FieldTileData
        {
            isHole = cell is CELL_HOLE,
            itemTileData = item is null ? null : Describe(cell!),
        });
        if (tiles is null) return null;
        return new() { fieldGroup = new(fieldGroup!), size = Size, tiles = tiles };
    }

    /// <summary>Parses a cell's text.</summary>
    public static void ParseCell(string cellData, out string baseItemCode, out bool isLocked, out bool isBoxed)
    {
        const string locked = "Locked ", boxed = "Boxed ";
        isLocked = cellData.StartsWith(locked, StringComparison.OrdinalIgnoreCase);
        isBoxed = !isLocked && cellData.StartsWith(boxed, StringComparison.OrdinalIgnoreCase);
        baseItemCode = cellData[(isLocked ? locked.Length : isBoxed ? boxed.Length : 0)..].Trim();
    }

    FieldData.Vector2IntSerializable Size => new() { x = cellsData!.Length, y = cellsData[0].Length };

    IEnumerable<string> Items => cellsData!.SelectMany(static column => column).Where(IsItem)!;

    T[]? Convert<T>(ResourcesPack pack, Func<string?, ItemObject?, T> create)
    {
        if (fieldGroup is null || cellsData is null || FindFault().Length > 0) return null;
        var (width, height) = (Size.x, Size.y);
        var tiles = new T[width * height];
        for (var i = 0; i < tiles.Length; i++)
        {
            var cell = cellsData[i % width][i / width];
            var item = IsItem(cell) ? pack.GetItemObjectByItemCodeWithExtraParams(cell) : null;
            if (IsItem(cell) && item is null)
            {
                DebugEx.LogError(LogModule.Configs, $"Can't find item with item code {cell}");
                return null;
            }

            tiles[i] = create(cell, item);
        }

        return tiles;
    }

    internal static FieldData.ItemTileData Describe(string cell)
    {
        ParseCell(cell, out var code, out var isLocked, out var isBoxed);
        return new() { itemCode = code, isLocked = isLocked, isBoxed = isBoxed };
    }

    static bool IsItem([NotNullWhen(true)] string? cell) => cell is not (null or "" or CELL_EMPTY or CELL_HOLE);

    /// <summary>Checks the grid's structure, ignoring its items, and describes the first fault.</summary>
    string FindFault() => cellsData switch
    {
        null => "cellsData is missing",
        _ when !Array.TrueForAll(cellsData, column => column is not null && column.Length == cellsData[0].Length) =>
            "cellsData has columns of different lengths",
        _ when cellsData.SelectMany(static column => column).All(static cell => cell is CELL_HOLE) => "Non-Hole Cell",
        _ => "",
    };
}
