namespace Kestova.Engine;

/// <summary>
/// Mirrors the placement of its node's content in right-to-left languages. Pictures, text and stored positions are unchanged.
/// </summary>
public sealed class ReadingOrder : Component;
