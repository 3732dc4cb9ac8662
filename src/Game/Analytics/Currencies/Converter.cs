/*
 * Translates the subtype of a field group into the currency sink or source name used in reports.
 * Both public methods look the subtype up by position in their own table through At, which also
 * handles subtypes outside the table.
 */
using Kestova.Game.Board;

namespace Kestova.Analytics;

/// <summary>Maps side jobs to their legacy analytics names.</summary>
public static class Converter
{
    /// <summary>
    /// The position is the subtype, so subtype 4 gives burger. Inserting or reordering entries
    /// would shift the reported names; a new subtype belongs at the end, here and in the source
    /// table.
    /// </summary>
    static readonly EnumCurrencySinkType[] sinkTypes =
    [
        EnumCurrencySinkType.big_order, EnumCurrencySinkType.dirty_plates, EnumCurrencySinkType.golden_fever, EnumCurrencySinkType.surprise_egg,
        EnumCurrencySinkType.burger, EnumCurrencySinkType.wax, EnumCurrencySinkType.music, EnumCurrencySinkType.new_year,
        EnumCurrencySinkType.valentine, EnumCurrencySinkType.shamrock, EnumCurrencySinkType.easter,
    ];

    static readonly EnumCurrencySourceType[] sourceTypes =
    [
        EnumCurrencySourceType.big_order, EnumCurrencySourceType.dirty_plates, EnumCurrencySourceType.golden_fever, EnumCurrencySourceType.surprise_egg,
        EnumCurrencySourceType.burger, EnumCurrencySourceType.wax, EnumCurrencySourceType.music, EnumCurrencySourceType.new_year,
        EnumCurrencySourceType.valentine, EnumCurrencySourceType.shamrock, EnumCurrencySourceType.easter,
    ];

    public static EnumCurrencySinkType FieldTypeToSinkType(FieldGroup fieldGroup) => At(sinkTypes, fieldGroup, "SinkType");

    public static EnumCurrencySourceType FieldTypeToSourceType(FieldGroup fieldGroup) => At(sourceTypes, fieldGroup, "SourceType");

    /// <summary>
    /// For these enums the default is the member with value 0, not null, so after a subtype such as
    /// -1 or 11 the caller goes on with that value and only the log tells.
    /// </summary>
    static T? At<T>(T[] types, FieldGroup fieldGroup, string name)
    {
        if (fieldGroup.Subtype >= 0 && fieldGroup.Subtype < types.Length) return types[fieldGroup.Subtype];
        DebugEx.LogException(LogModule.Analytics, new InfoException($"{name} not supported: {fieldGroup.Subtype}"));
        return default;
    }
}
