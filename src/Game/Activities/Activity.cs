namespace Kestova.Game.Activities;

/// <summary>A side job, workshop or treasure hunt that is offered to the player for some days.</summary>
/// <param name="Variant">Which of several balances it has; reports name it.</param>
public readonly record struct Activity(string Variant);
