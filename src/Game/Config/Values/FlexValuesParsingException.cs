namespace Kestova.Game.Config;

/// <summary>A value that is there but can't be read as what the game needs.</summary>
public sealed class FlexValuesParsingException(string key) : ParsingException("Wrong value, switch to default for key: " + key);
