namespace Kestova.Game.Board;

/// <summary>The initial layout and items of a field.</summary>
public sealed class FieldData : ICheckedRecord
{
    LevelLayout? layoutCache;

    public Vector2IntSerializable size;
    public FieldGroup fieldGroup;

    /// <summary>The tiles, row by row from the top. Null is a free cell.</summary>
    public FieldTileData?[] tiles = [];

    public LevelLayout GetLayout() => layoutCache ??= new(this);

    public string? FindFault() => fieldGroup.Type is FieldGroup.FIELD_TYPE_UNKNOWN ? "needs a fieldGroup"
        : tiles.Length != size.x * size.y ? $"has {tiles.Length} tiles for {size.x} × {size.y} cells"
        : Array.TrueForAll(tiles, static tile => tile is { isHole: true }) ? "has no cells"
        : null;

    public struct Vector2IntSerializable
    {
        public int x;
        public int y;
    }

    public sealed class FieldTileData
    {
        public bool isHole;
        public ItemTileData? itemTileData;
    }

    public sealed class ItemTileData
    {
        public string itemCode = "";
        public bool isLocked;
        public bool isBoxed;
    }
}
