namespace Kestova.Engine;

/// <summary>
/// Lets a row of things follow the language: where it is read from right to left, everything in the node changes sides,
/// as in a mirror that leaves pictures and letters as they are. Nothing else notices; positions stay what they were.
/// </summary>
public sealed class ReadingOrder : Component;
