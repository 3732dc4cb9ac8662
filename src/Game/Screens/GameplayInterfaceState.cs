namespace Kestova.Game.Screens;

/// <summary>The kind of field that the gameplay screen shows.</summary>
public enum GameplayInterfaceState
{
    Main,

    /// <summary>A side job's field.</summary>
    Quest,
    Workshop,
}
