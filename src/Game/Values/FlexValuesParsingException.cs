namespace Kestova.Game.Values;

/// <summary>A value exists but can't be parsed as the required type.</summary>
public sealed class FlexValuesParsingException(string key) : ParsingException("Wrong value, switch to default for key: " + key);
