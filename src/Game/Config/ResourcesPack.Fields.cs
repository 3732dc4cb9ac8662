using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    readonly List<FieldData> fields = [];

    /// <summary>The initial data of a field, in the requested variant if there is one; null if it isn't built in.</summary>
    public FieldData? FindField(FieldGroup group) => fields.Find(field => field.fieldGroup.Equals(group)) ?? fields.Find(field => field.fieldGroup == group);

    /// <summary>Adds a field that the game comes with, and the locked and boxed items on it.</summary>
    internal void Add(FieldData field)
    {
        FillExtraItemsToCreate(field);
        fields.Add(field);
    }
}
