using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Kestova.Game.Core;

/// <summary>
/// Removes each null from a JSON text that its place doesn't allow, so that a null member keeps its default and a null element or entry is
/// dropped. Only what is declared nullable takes a null, such as the empty tiles of a field. On its way it notes the members that no record
/// has.
/// </summary>
sealed class UnwantedNulls
{
    readonly byte[] json;
    readonly NullabilityInfoContext declarations = new();
    readonly Dictionary<(JsonPropertyInfo? Member, int Depth), bool> known = [];

    UnwantedNulls(string text) => json = Encoding.UTF8.GetBytes(text);

    /// <summary>Replaces the nulls with spaces, so that the places in later error messages still fit the text.</summary>
    public static byte[] Blank(string text, JsonTypeInfo type)
    {
        var nulls = new UnwantedNulls(text);
        var reader = new Utf8JsonReader(nulls.json, new()
        {
            CommentHandling = type.Options.ReadCommentHandling,
            AllowTrailingCommas = type.Options.AllowTrailingCommas,
        });
        try
        {
            reader.Read();
            nulls.Visit(ref reader, type, null, 0);
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            // The text is malformed, and deserializing it will say where.
        }

        return nulls.json;
    }

    /// <param name="member">The member that holds the value, directly or in collections of that <paramref name="depth"/>.</param>
    void Visit(ref Utf8JsonReader reader, JsonTypeInfo type, JsonPropertyInfo? member, int depth)
    {
        switch (reader.TokenType, type.Kind)
        {
            case (JsonTokenType.StartObject, JsonTypeInfoKind.Object):
                VisitMembers(ref reader, type);
                break;
            case (JsonTokenType.StartObject, JsonTypeInfoKind.Dictionary) or (JsonTokenType.StartArray, JsonTypeInfoKind.Enumerable):
                VisitElements(ref reader, type.Options.GetTypeInfo(type.ElementType!), member, depth + 1);
                break;
            default:
                reader.Skip();
                break;
        }
    }

    void VisitMembers(ref Utf8JsonReader reader, JsonTypeInfo record)
    {
        reader.Read();
        while (reader.TokenType is JsonTokenType.PropertyName)
        {
            var start = (int)reader.TokenStartIndex;
            var name = reader.GetString();
            var member = record.Properties.FirstOrDefault(member => string.Equals(member.Name, name, StringComparison.OrdinalIgnoreCase));
            if (member is null) RecordChecks.NoteUnknownMember(name!);
            reader.Read();
            var isUnwanted = reader.TokenType is JsonTokenType.Null && !TakesNull(member, 0);
            if (member is { CustomConverter: null }) Visit(ref reader, record.Options.GetTypeInfo(member.PropertyType), member, 0);
            else reader.Skip();
            reader.Read();
            if (isUnwanted) BlankUntil(reader.TokenStartIndex, start, isKnown: member is not null);
        }
    }

    void VisitElements(ref Utf8JsonReader reader, JsonTypeInfo element, JsonPropertyInfo? member, int depth)
    {
        reader.Read();
        while (reader.TokenType is not (JsonTokenType.EndArray or JsonTokenType.EndObject))
        {
            var start = (int)reader.TokenStartIndex;
            if (reader.TokenType is JsonTokenType.PropertyName) reader.Read();

            // Untyped data keeps its nulls, since nothing says what they mean.
            var isUnwanted = reader.TokenType is JsonTokenType.Null && element.Type != typeof(object) && !TakesNull(member, depth);
            Visit(ref reader, element, member, depth);
            reader.Read();
            if (isUnwanted) BlankUntil(reader.TokenStartIndex, start, isKnown: true);
        }
    }

    /// <summary>Also covers the comma behind a null. A comma before the last one is allowed to trail.</summary>
    /// <param name="isKnown">False for a member that the record doesn't have, so that its null tells nothing.</param>
    void BlankUntil(long end, int start, bool isKnown)
    {
        json.AsSpan(start..(int)end).Fill((byte)' ');
        if (isKnown) RecordChecks.CountNull();
    }

    bool TakesNull(JsonPropertyInfo? member, int depth)
    {
        if (known.TryGetValue((member, depth), out var isAllowed)) return isAllowed;
        var declared = member?.AttributeProvider switch
        {
            FieldInfo field => declarations.Create(field),
            PropertyInfo property => declarations.Create(property),
            _ => null,
        };
        for (var level = 0; level < depth; level++) declared = declared?.ElementType ?? declared?.GenericTypeArguments.LastOrDefault();
        return known[(member, depth)] = declared?.WriteState is NullabilityState.Nullable;
    }
}
