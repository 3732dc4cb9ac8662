using System.Reflection;
using System.Runtime.CompilerServices;
using Kestova.Engine;
using Kestova.Game;

namespace Kestova.Benchmarks;

/// <summary>
/// Counts what can be reached from the stage and the game's static fields, by walking all references. So it also finds a destroyed
/// node that a forgotten handler keeps alive, and no feature has to report anything.
/// </summary>
sealed class ReachableObjects
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    readonly Stack<object> open = [];

    public ReachableObjects(Stage stage)
    {
        Reach(stage);
        var types = typeof(CobbleFord).Assembly.GetTypes().Concat(typeof(Stage).Assembly.GetTypes());

        // The compiler's own static fields only cache lambdas.
        foreach (var type in types.Where(static type => !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))))
        {
            foreach (var field in type.GetFields(Declared | BindingFlags.Static).Where(CanHoldReferences)) Reach(field.GetValue(null));
        }

        while (open.TryPop(out var next)) Visit(next);
    }

    /// <summary>How many there are of each name.</summary>
    public Dictionary<string, int> Nodes { get; } = [];

    /// <summary>How often each method is held as a handler or callback.</summary>
    public Dictionary<string, int> Subscribers { get; } = [];

    /// <summary>Sprites by name, and the pixels rendered from them.</summary>
    public Dictionary<string, int> Pictures { get; } = [];

    static bool CanHoldReferences(FieldInfo field) => field.FieldType is { IsPrimitive: false, IsEnum: false, IsPointer: false, IsFunctionPointer: false };

    static void Count(Dictionary<string, int> counts, string name) => counts[name] = counts.GetValueOrDefault(name) + 1;

    void Reach(object? value)
    {
        if (value is Delegate handlers)
        {
            foreach (var handler in handlers.GetInvocationList())
            {
                Count(Subscribers, $"{handler.Method.DeclaringType}.{handler.Method.Name}");
                Reach(handler.Target);
            }
        }
        else if (value is not (null or string or MemberInfo or Assembly or Thread or Task or Lock) && seen.Add(value))
        {
            open.Push(value);
        }
    }

    void Visit(object value)
    {
        switch (value)
        {
            case Node node: Count(Nodes, node.Name); break;
            case Sprite sprite: Count(Pictures, sprite.Name); break;
            case Rendering { IsGone: false }: Count(Pictures, "pixels"); break;
            case Array array when !array.GetType().GetElementType()!.IsPrimitive:
                foreach (var element in array) Reach(element);
                break;
        }

        for (var type = value.GetType(); type is not null; type = type.BaseType)
        {
            foreach (var field in type.GetFields(Declared | BindingFlags.Instance).Where(CanHoldReferences)) Reach(field.GetValue(value));
        }
    }
}
