namespace Kestova.Game.Board;

/// <summary>The initial layout and items of a field.</summary>
public sealed class FieldData
{
    LevelLayout? layoutCache;

    public Vector2IntSerializable size;
    public FieldGroup fieldGroup;

    /// <summary>The tiles, row by row from the top. Null is a free cell.</summary>
    public FieldTileData?[] tiles = [];

    public LevelLayout GetLayout() => layoutCache ??= new(this);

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
