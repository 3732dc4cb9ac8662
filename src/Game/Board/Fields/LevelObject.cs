namespace Kestova.Game.Board;

/// <summary>A built-in field with its item codes resolved to items.</summary>
public sealed class LevelObject
{
    public int id;
    public FieldData.Vector2IntSerializable size;

    /// <summary>Row by row from the top.</summary>
    public TileData[] tiles = [];

    public FieldGroup fieldGroup;

    LevelLayout? layout;

    public int width => size.x;

    public int height => size.y;

    public LevelLayout GetLayout() => layout ??= new(this);

    /// <summary>The same field with its items' codes, as the board loads it.</summary>
    public FieldData ToFieldData() => new()
    {
        size = size,
        fieldGroup = fieldGroup,
        tiles = Array.ConvertAll(tiles, static tile => new FieldData.FieldTileData
        {
            isHole = tile.isHole,
            itemTileData = tile.item is null ? null : RemoteFieldLevel.Describe(tile.item.GetItemCodeWithExtraParams()),
        }),
    };
}

public sealed class TileData
{
    public bool isHole;
    public ItemObject? item;
}
