namespace Kestova.SimulatedPlayer;

/// <summary>The game can't go on, whatever the player does.</summary>
public sealed class StuckException(string message) : Exception(message);
