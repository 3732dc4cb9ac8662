using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>Validates that a field is playable.</summary>
static class FieldRules
{
    public static IEnumerable<string> FaultsOf(FieldData field, ResourcesPack pack)
    {
        if (field.fieldGroup.Type is FieldGroup.FIELD_TYPE_UNKNOWN) yield return "needs a fieldGroup";
        if (field.tiles.Length != field.size.x * field.size.y) yield return $"has {field.tiles.Length} tiles for {field.size.x} × {field.size.y} cells";
        if (field.tiles.All(static tile => tile is { isHole: true })) yield return "has no cells";
        var codes = field.tiles.Select(static tile => tile?.itemTileData?.itemCode).OfType<string>().Distinct();
        foreach (var code in codes.Where(code => pack.GetItemObjectByCode(code) is null)) yield return $"holds '{code}', which is no item";
    }
}
