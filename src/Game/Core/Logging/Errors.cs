namespace Kestova.Game.Core;

/// <summary>An unexpected state that the game goes on from. It is logged, never thrown.</summary>
public sealed class InfoException(string message) : Exception("[INFO] " + message);

/// <summary>Saved data or configuration that can't be understood.</summary>
public class ParsingException(string message) : Exception(message)
{
    public ParsingException(Exception inner) : this(inner.Message) { }
}

/// <summary>An error whose place is told by whoever reports it.</summary>
public sealed class ExceptionCustom(string message, string stackTrace) : Exception(message)
{
    public override string StackTrace => stackTrace;
}

/// <summary>Something that a player's hand can't do but did.</summary>
public sealed class StrException(string message) : Exception(message);
