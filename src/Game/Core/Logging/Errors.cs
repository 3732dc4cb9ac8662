namespace Kestova.Game.Core;

/// <summary>Describes an unexpected but recoverable state. It is logged, never thrown.</summary>
public sealed class InfoException(string message) : Exception("[INFO] " + message);

/// <summary>Saved data or configuration that can't be understood.</summary>
public class ParsingException(string message) : Exception(message)
{
    public ParsingException(Exception inner) : this(inner.Message) { }
}

/// <summary>An error whose location is supplied by the reporter.</summary>
public sealed class ExceptionCustom(string message, string stackTrace) : Exception(message)
{
    public override string StackTrace => stackTrace;
}

/// <summary>Reports a player action that should have been impossible.</summary>
public sealed class StrException(string message) : Exception(message);
