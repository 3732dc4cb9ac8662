using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Knows which screens the player has open, the last one on top.</summary>
public static class ScreensTracker
{
    static readonly List<Component> uiList = [];

    public static Component? Top => uiList.LastOrDefault();

    /// <summary>The name by which reports know the screen.</summary>
    public static string interactionsScreen => Top switch { null => "Unknown", HomeTab => "home_screen", _ => "game_field" };

    public static void Activate(Component screen)
    {
        uiList.Remove(screen);
        uiList.Add(screen);
    }

    public static void Deactivate(Component screen) => uiList.Remove(screen);

    public static void ResetAll() => uiList.Clear();
}
