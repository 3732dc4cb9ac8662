using System.Reflection;
using Kestova.Engine;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>One page of the Gallery: a view by itself with sample data, or the real game (<see cref="InGame"/>).</summary>
/// <param name="Build">Builds the view into a node that fills the screen. Content, texts, currencies and values are loaded by then.</param>
/// <param name="Seconds">How long it plays before its picture is taken.</param>
/// <param name="Play">Input to simulate before the picture is taken.</param>
/// <param name="Width">Of the window, whose height is 1280.</param>
/// <param name="ShrinksTexts">Whether the scene deliberately shows texts that don't fit.</param>
sealed record Exhibit(
    string Name, Func<Node>? Build, double Seconds = 0.5, Action<HeadlessHost>? Play = null, int Width = 720, bool ShrinksTexts = false)
{
    /// <summary>The exhibits of all scenes. A scene is any class with a static property <c>Exhibits</c>.</summary>
    public static Exhibit[] All { get; } =
    [
        .. typeof(Exhibit).Assembly.GetTypes()
            .OrderBy(static type => type.Name, StringComparer.Ordinal)
            .Select(static type => type.GetProperty("Exhibits", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .SelectMany(static list => (IEnumerable<Exhibit>?)list?.GetValue(null) ?? []),
    ];

    /// <summary>The player and the remote values that it is shown with.</summary>
    public GameSetup Setup { get; init; } = new();

    /// <summary>Part of the error or missing content that it provokes on purpose. Any other fails it.</summary>
    public string? ExpectedFault { get; init; }

    /// <summary>The real game, some seconds after its start, and after what the player then does.</summary>
    public static Exhibit InGame(string name, GameSetup setup, Action<HeadlessHost>? play = null, double seconds = 1, int width = 720) =>
        new(name, null, seconds, play, width) { Setup = setup };

    /// <summary>The view on a canvas of its own; nothing for the real game.</summary>
    public Node? BuildView() => Build is null ? null : new("Canvas") { new Canvas(new(Theme.Width, Theme.Height)), Build() };

    /// <summary>A popup by itself, which opens over the village.</summary>
    public static Node OverVillage(UIPopup popup)
    {
        Motions.After(0.05f, () => popup.Show());
        return new("Screen", Layout.Fill()) { Village.Build(), new Node("Popup", Layout.Fill()) { popup } };
    }
}
