using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Short messages that rise from where the player has touched.</summary>
public static class UIPoppingAlert
{
    /// <summary>Raised with the place on the screen and the message, for whatever shows it.</summary>
    public static event Action<Vector2, AlertType>? shown;

    public static Vector2 center => Stage.Current.Screen.Size / 2;

    public static void ShowMessage(Vector2 screenPos, AlertType type) => shown?.Invoke(screenPos, type);

    public static void ShowMessageForItemOnField(Vector2 worldPos, AlertType type) => ShowMessage(Stage.Current.Screen.FromWorld(worldPos), type);

    public static void ResetAll() => shown = null;
}
