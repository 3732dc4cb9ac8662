/*
 * Carries a board's type, subtype and balance as text, which the FieldGroup constructor parses
 * back into numbers.
 */
using System.Globalization;

namespace Kestova.Game.Board;

/// <summary>A <see cref="FieldGroup"/> with names instead of numbers, as field files have it.</summary>
public sealed record RemoteFieldGroupData
{
    public RemoteFieldGroupData() { }

    public RemoteFieldGroupData(string type, string subtype, string? balance) => (this.type, this.subtype, this.balance) = (type, subtype, balance);

    public RemoteFieldGroupData(FieldGroup group) : this(group.GetTypeStr(), SubtypeOf(group), group.fieldBalance) { }

    public string type { get; init; } = "";

    public string subtype { get; init; } = "";

    public string? balance { get; init; }

    /// <summary>
    /// GetSubtypeStr is empty for the other types, so they write their number instead: season 2
    /// becomes "2", which FieldGroup parses as an integer.
    /// </summary>
    static string SubtypeOf(FieldGroup group) => group.Type is FieldGroup.FIELD_TYPE_SIDEJOBS or FieldGroup.FIELD_TYPE_WORKSHOPS
        ? group.GetSubtypeStr()
        : group.Subtype.ToString(CultureInfo.InvariantCulture);
}
