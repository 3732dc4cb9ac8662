/*
 * Builds the JSON contract of a record from its stored members instead of the serializer's own
 * choice. GetTypeInfo filters the list from StoredMembers.Of with IsTaken and turns each member
 * left into a property with Describe, whose accessors put the value of EmptyOf in place of a null.
 * A type whose contract isn't that of an object goes to the default resolver.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Kestova.Game.Core;

/// <summary>Describes records to the fast converter: which members it serialises, and the defaults for missing ones.</summary>
sealed class PlainRecords : IJsonTypeInfoResolver
{
    readonly DefaultJsonTypeInfoResolver others = new();

    public JsonTypeInfo? GetTypeInfo(Type type, JsonSerializerOptions options)
    {
        var record = JsonTypeInfo.CreateJsonTypeInfo(type, options);
        if (record.Kind is not JsonTypeInfoKind.Object) return others.GetTypeInfo(type, options);

        // A struct needs no constructor of its own, and a class may keep its parameterless one
        // private. For other types CreateObject isn't set here.
        if (type.IsValueType || type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is not null)
            record.CreateObject = () => Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var member in StoredMembers.Of(type).Where(IsTaken)) record.Properties.Add(Describe(record, member));
        RecordChecks.AddTo(record);
        if (record.Properties.Count == 0)
            throw new NotSupportedException($"The fast JSON mode finds nothing in {type}: its fields must be public, or marked with [JsonInclude].");
        return record;
    }

    static bool IsTaken(MemberInfo member)
    {
        if (member.IsDefined(typeof(JsonIgnoreAttribute))) return false;
        // An automatic property arrives in place of its private backing field and counts only when
        // marked, whereas a public field needs no mark.
        var isMarked = member.IsDefined(typeof(JsonIncludeAttribute));
        return member switch
        {
            FieldInfo field => (field.IsPublic || isMarked) && !field.IsInitOnly && IsPlain(field.FieldType),
            PropertyInfo { CanWrite: true } property => isMarked && IsPlain(property.PropertyType),
            _ => false,
        };
    }

    /// <summary>
    /// Allows one level of collection: a list of int passes, but a list of such lists fails,
    /// because its element has an element too. The namespace test refuses DateTime, nullable
    /// numbers and dictionaries.
    /// </summary>
    static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || (ElementOf(type) is { } element
            ? IsPlain(element) && ElementOf(element) is null
            : !type.IsAbstract && !type.IsAssignableTo(typeof(Delegate)) && type.Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) != true);

    static Type? ElementOf(Type type) =>
        type.IsSZArray ? type.GetElementType()
        : type.IsConstructedGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0]
        : null;

    static JsonPropertyInfo Describe(JsonTypeInfo record, MemberInfo member)
    {
        var (type, get, set) = member switch
        {
            FieldInfo field => (field.FieldType, (Func<object, object?>)field.GetValue, (Action<object, object?>)field.SetValue),
            PropertyInfo property => (property.PropertyType, property.GetValue, property.SetValue),
            _ => throw new ArgumentException($"{member} keeps nothing.", nameof(member)),
        };
        var described = record.CreateJsonPropertyInfo(type, member.Name);
        // StoredMembers.Arrange and UnwantedNulls find the member behind a JSON property through
        // this.
        described.AttributeProvider = member;
        described.Get = owner => get(owner) ?? EmptyOf(type);
        described.Set = (owner, value) => set(owner, value ?? EmptyOf(type));
        return described;
    }

    /// <summary>
    /// Makes a new array or list at each call, so that records don't share one. A nested record
    /// gets null and so stays null.
    /// </summary>
    static object? EmptyOf(Type type) =>
        type == typeof(string) ? ""
        : type.IsSZArray ? Array.CreateInstance(type.GetElementType()!, 0)
        : ElementOf(type) is not null ? Activator.CreateInstance(type)
        : null;
}
