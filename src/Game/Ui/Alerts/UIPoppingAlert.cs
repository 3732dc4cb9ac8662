using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Short messages that rise from where the player has touched.</summary>
public static class UIPoppingAlert
{
    /// <summary>Raised with the place on the screen and the message, for whatever shows it.</summary>
    public static event Action<Vector2, AlertType>? shown;

    /// <summary>Raised with a custom text.</summary>
    public static event Action<Vector2, string>? told;

    /// <summary>The level that <see cref="AlertType.socialIsLocked"/> names.</summary>
    public static int socialUnlockLevel { get; set; }

    public static Vector2 center => Stage.Current.Screen.Size / 2;

    public static void ShowMessage(Vector2 screenPos, AlertType type) => shown?.Invoke(screenPos, type);

    /// <summary>Shows a custom text.</summary>
    public static void ShowText(Vector2 screenPos, string text) => told?.Invoke(screenPos, text);

    public static void ShowMessageForItemOnField(Vector2 worldPos, AlertType type) => ShowMessage(Stage.Current.Screen.FromWorld(worldPos), type);

    public static void ResetAll() => (shown, told, socialUnlockLevel) = (null, null, 0);
}
