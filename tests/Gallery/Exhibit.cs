using System.Reflection;
using Kestova.Engine;

namespace Kestova.Gallery;

/// <summary>One page of the Gallery: a view by itself, with sample data.</summary>
/// <param name="Build">Builds the view into a node that fills the screen.</param>
/// <param name="Seconds">How long it plays before its picture is taken.</param>
/// <param name="Play">What a player then does before the picture.</param>
/// <param name="Width">Of the screen, whose height is 1280.</param>
/// <param name="ShrinksTexts">It shows what happens to texts that don't fit.</param>
sealed record Exhibit(string Name, Func<Node> Build, double Seconds = 0.5, Action<HeadlessHost>? Play = null, int Width = 720, bool ShrinksTexts = false)
{
    /// <summary>The exhibits of all scenes. A scene is any class with a static property <c>Exhibits</c>.</summary>
    public static Exhibit[] All { get; } =
    [
        .. typeof(Exhibit).Assembly.GetTypes()
            .OrderBy(static type => type.Name, StringComparer.Ordinal)
            .Select(static type => type.GetProperty("Exhibits", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .SelectMany(static list => (IEnumerable<Exhibit>?)list?.GetValue(null) ?? []),
    ];
}
