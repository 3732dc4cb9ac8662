using System.Reflection;
using System.Text.Json.Serialization.Metadata;

namespace Kestova.Game.Core;

/// <summary>Lists a record's stored members in declaration order, which is their order in JSON.</summary>
static class StoredMembers
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The fields, those of the base type first; an automatic property stands for the field behind it.</summary>
    public static IEnumerable<MemberInfo> Of(Type type)
    {
        var inherited = type.BaseType is { } parent ? Of(parent) : [];
        return inherited.Concat(type.GetFields(Declared).Select(field => PropertyBefore(field) ?? (MemberInfo)field));
    }

    /// <summary>Sorts fields and properties into declaration order, and omits members that hold the serializer mode.</summary>
    public static void Arrange(JsonTypeInfo record)
    {
        if (record.Kind is not JsonTypeInfoKind.Object) return;
        var order = Of(record.Type).ToList();
        foreach (var member in record.Properties.ToList())
        {
            var index = order.FindIndex(stored => member.AttributeProvider is MemberInfo info && info.HasSameMetadataDefinitionAs(stored));
            member.Order = index < 0 ? order.Count : index;
            if (member.PropertyType == typeof(JsonUtil.SerializerMode)) record.Properties.Remove(member);
        }
    }

    static PropertyInfo? PropertyBefore(FieldInfo field) =>
        field.Name.Split('<', '>') is ["", var name, "k__BackingField"] ? field.DeclaringType!.GetProperty(name, Declared) : null;
}
