/*
 * Yields the field's own fault first, then one for each distinct item code on its tiles that the
 * pack can't find; tiles without an item are passed over.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>Validates that a field is playable.</summary>
static class FieldRules
{
    public static IEnumerable<string> FaultsOf(FieldData field, ResourcesPack pack)
    {
        if (field.FindFault() is { } fault) yield return fault;
        var codes = field.tiles.Select(static tile => tile?.itemTileData?.itemCode).OfType<string>().Distinct();
        foreach (var code in codes.Where(code => pack.GetItemObjectByCode(code) is null)) yield return $"holds '{code}', which is no item";
    }
}
