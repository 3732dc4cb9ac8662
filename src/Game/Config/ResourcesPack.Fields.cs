using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    readonly List<FieldData> fields = [];

    /// <summary>How that field looks before anybody has played on it, if it can in the variant that is asked for; nothing when the game comes without it.</summary>
    public FieldData? FindField(FieldGroup group) => fields.Find(field => field.fieldGroup.Equals(group)) ?? fields.Find(field => field.fieldGroup == group);

    /// <summary>Adds a field that the game comes with, and the locked and boxed items on it.</summary>
    internal void Add(FieldData field)
    {
        FillExtraItemsToCreate(field);
        fields.Add(field);
    }
}
