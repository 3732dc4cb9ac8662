using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Workshops;

/// <summary>A workshop's board in its configuration. One without tiles stands for the built-in field of that workshop.</summary>
public sealed class WorkshopField
{
    public FieldData.Vector2IntSerializable size;
    public Name fieldGroup = new();
    public FieldData.FieldTileData?[] tiles = [];

    public FieldData ToFieldData(IEnumerable<WorkshopType> types)
    {
        var index = fieldGroup.data?.subtype ?? types.FirstOrDefault(type => type.title == fieldGroup.subtype)?.subtype ?? 0;
        var group = new FieldGroup(FieldGroup.FIELD_TYPE_WORKSHOPS, index, fieldGroup.data?.fieldBalance ?? fieldGroup.balance);
        return (tiles.Length == 0 ? ResourcesPack.instance.FindField(group) : null) ?? new() { size = size, fieldGroup = group, tiles = tiles };
    }

    /// <summary>Names the workshop by its title in <see cref="subtype"/>, or by its index in <see cref="data"/>. The type is always the same.</summary>
    public sealed class Name
    {
        public string type = "", subtype = "", balance = "";
        public FieldGroupData? data;
    }
}
