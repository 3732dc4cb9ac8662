/*
 * Changes static data one piece at a time, runs the resets and reports what doesn't come back.
 * StatesOf turns each field into State records, whose delegates change the value, test it and put
 * it back. Other supplies the changed values, and the objects and delegates it makes go into
 * standIns, where IsLike can recognise them later. The first values must be read before any reset
 * runs. Everything goes through reflection, because types in the second copy aren't the ones this
 * code is compiled against.
 */
using System.Collections;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using Kestova.Game.App;

namespace Kestova.Game.Tests;

/// <summary>
/// Changes each static field of the game in turn and runs the resets, so it doesn't matter which fields a play would have reached.
/// It works on a second copy of the game's assembly, whose fields are in their first state whatever tests have run before.
/// </summary>
public sealed class StaticSystemsTests
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly Assembly game = new AssemblyLoadContext("Untouched game").LoadFromAssemblyPath(typeof(StaticSystems).Assembly.Location);
    /// <summary>
    /// Compared by reference, since an unconstructed object's own Equals or GetHashCode could fail
    /// on its empty fields.
    /// </summary>
    readonly HashSet<object> standIns = new(ReferenceEqualityComparer.Instance);

    [Fact]
    public void TheResetsReturnEveryStaticFieldToItsFirstState()
    {
        using var host = new HeadlessHost();
        // ToArray matters here: it reads the first values now, while a lazy query would read them
        // after the resets. Open generic types have no static values to read, and names with a '<'
        // belong to types the compiler generates.
        var states = game.GetTypes()
            .Where(static type => !type.ContainsGenericParameters && !type.FullName!.Contains('<'))
            .SelectMany(static type => type.GetFields(Declared | BindingFlags.Static))
            .SelectMany(field => StatesOf(field, null, $"{field.DeclaringType!.Name}.{NameOf(field)}"))
            .ToArray();

        // The resets must run without errors on untouched state, or an error in IsReset would say
        // nothing about the change made there.
        Assert.Empty(RunResets());
        var forgotten = states.Where(state => !IsReset(state)).Select(static state => state.Name).ToArray();

        // A search that found no fields would also find none forgotten, so one known field must be
        // among them.
        Assert.Contains(states, static state => state.Name == "ApplicationLoader.initialized");
        Assert.True(forgotten.Length == 0, $"""
            These static fields would carry over into the next game or test:
              {string.Join("\n  ", forgotten)}
            Give each its first value in its class's ResetAll, before anything there that may throw, and add that to the list in
            StaticSystems (in OutlivesRestart(...) if it must survive a restart inside the program). Make a constant readonly. Mark a
            pure cache [Cache] or [field: Cache].
            """);
    }

    /// <summary>A reset that trips over the unconstructed object in a collection would have emptied it next.</summary>
    bool IsReset(State state)
    {
        state.Change();
        var hasTripped = RunResets().Length > 0;
        var isFirst = state.IsFirst();
        // A value left changed could disturb the resets run for the states that follow.
        if (!isFirst) state.Restore();
        return isFirst || (hasTripped && state.IsCollection);
    }

    /// <returns>Their errors.</returns>
    string[] RunResets()
    {
        using var faults = new Faults();
        foreach (var name in (string[])[nameof(StaticSystems.ResetAll), nameof(StaticSystems.ResetWhatOutlivesRestart)])
        {
            // The method is looked up by name in the second copy. A direct call to StaticSystems
            // would reset the copy the other tests use.
            Log.Guard(game.GetType(typeof(StaticSystems).FullName!)!.GetMethod(name)!.CreateDelegate<Action>(), name);
        }

        return faults.Check();
    }

    /// <summary>A readonly field is state if it holds a collection that begins empty, or an object with private state.</summary>
    IEnumerable<State> StatesOf(FieldInfo field, object? owner, string name)
    {
        // The mark is compared by name because an attribute type from the second copy isn't equal
        // to its namesake here.
        if (field.IsLiteral || field.CustomAttributes.Any(static mark => mark.AttributeType.Name == nameof(CacheAttribute))) return [];
        var first = field.GetValue(owner);
        if (!field.IsInitOnly)
        {
            void Set(object? value) => field.SetValue(owner, value);
            return [new(name, () => Set(Other(field.FieldType, first)), () => IsLike(field.GetValue(owner), first), () => Set(first))];
        }

        // A readonly null can't change, and a field declared as a read-only collection is taken
        // for a constant table.
        if (first is null || field.FieldType.Name.StartsWith("IReadOnly", StringComparison.Ordinal)) return [];
        var type = first.GetType();
        // Found by method name, so that lists, sets, dictionaries, queues and stacks are handled
        // alike.
        if (first is IEnumerable items && Method(type, "Clear") is { } clear && Method(type, "Add", "TryAdd", "Enqueue", "Push") is { } add)
        {
            // One argument for each parameter: a dictionary's Add gets a key and a value.
            object?[] Element() => [.. add.GetParameters().Select(parameter => Other(parameter.ParameterType, null))];
            return IsEmpty(items)
                ? [new(name, () => add.Invoke(first, Element()), () => IsEmpty(items), () => clear.Invoke(first, null), IsCollection: true)]
                : [];
        }

        // Goes one level deep: a field inside an object has an owner, so the objects it holds
        // aren't opened in turn.
        if (owner is not null || type.Assembly != game || type.IsValueType) return [];
        // A field behind a publicly settable property is left out as well.
        return type.GetFields(BindingFlags.NonPublic | BindingFlags.Instance)
            .Where(static inner => !inner.Name.EndsWith(">P", StringComparison.Ordinal)) // A captured constructor parameter.
            .Where(inner => type.GetProperty(NameOf(inner)) is not { SetMethod.IsPublic: true })
            .SelectMany(inner => StatesOf(inner, first, $"{name}.{NameOf(inner)}"));
    }

    /// <summary>Any value of the type but the given one.</summary>
    object? Other(Type type, object? value)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return Other(inner, value);
        if (type == typeof(string)) return $"{value}?";
        if (type == typeof(bool)) return value is not true;
        // A null counts as 0 and becomes 1. The result needn't be a named member.
        if (type.IsEnum) return Enum.ToObject(type, Convert.ToInt64(value) + 1);
        // Gives 7, or 8 if the value is 7 already, so 0 becomes 7.
        if (type.IsPrimitive || type == typeof(decimal)) return Convert.ChangeType(Convert.ToDouble(value) == 7 ? 8 : 7, type);
        if (type.IsArray) return Array.CreateInstanceFromArrayType(type, [.. Enumerable.Repeat(1, type.GetArrayRank())]);
        if (type.IsSubclassOf(typeof(Delegate)))
        {
            // The delegate does nothing and returns the default of its type, so a reset may call
            // it without harm.
            var call = type.GetMethod("Invoke")!;
            var parameters = call.GetParameters().Select(static parameter => Expression.Parameter(parameter.ParameterType));
            var function = Expression.Lambda(type, Expression.Default(call.ReturnType), parameters).Compile(preferInterpretation: true);
            standIns.Add(function);
            return function;
        }

        if (type.IsInterface) return DispatchProxy.Create(type, typeof(Unusable));
        if (type.IsAbstract)
        {
            var types = game.GetTypes().Concat(type.Assembly.GetTypes());
            // An abstract class can't be instantiated, even without a constructor, so a concrete
            // subclass stands in for it.
            return Other(types.First(other => other.IsSubclassOf(type) && !other.ContainsGenericParameters), null);
        }

        // Needs no constructor arguments. All fields are zero or null, so a reset that uses the
        // object may throw, which IsReset allows for in collections.
        var made = RuntimeHelpers.GetUninitializedObject(type);
#pragma warning disable CA1816 // No constructor has run, so no finalizer may.
        GC.SuppressFinalize(made);
#pragma warning restore CA1816
        // IsLike compares structs by value, so at least one field has to differ. A struct whose
        // first field is the int 3 gets 7 there and zeros elsewhere.
        if (type.IsValueType && type.GetFields(Declared | BindingFlags.Instance) is [var part, ..])
        {
            part.SetValue(made, Other(part.FieldType, value is null ? null : part.GetValue(value)));
        }

        standIns.Add(made);
        return made;
    }

    /// <summary>A reset may put a new object in place of the first one.</summary>
    bool IsLike(object? now, object? first) => (now, first) switch
    {
        (null or ValueType or string, _) or (_, null) => Equals(now, first),
        (Array array, Array firstArray) => array.Length == firstArray.Length,
        _ => now is not Unusable && !standIns.Contains(now),
    };

    static bool IsEmpty(IEnumerable items) => !items.Cast<object>().Any();

    /// <summary>
    /// Takes the first match, where GetMethod with a name would throw on overloads.
    /// </summary>
    static MethodInfo? Method(Type type, params string[] names) => type.GetMethods().FirstOrDefault(method => names.Contains(method.Name));

    /// <summary>For the field behind a property, the name of that.</summary>
    static string NameOf(FieldInfo field) => field.Name.TrimStart('<').Split('>')[0];

    sealed record State(string Name, Action Change, Func<bool> IsFirst, Action Restore, bool IsCollection = false);

    /// <summary>Stands for an interface as an unconstructed object does for a class.</summary>
    public class Unusable : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => throw new NotSupportedException();
    }
}
