namespace Kestova.Services;

public sealed record AttributionSettings
{
    /// <summary>The tokens that the service has issued, by the event's name, such as "purchase".</summary>
    public Dictionary<string, string> EventTokens { get; init; } = [];

    /// <summary>An event without a token goes by its name.</summary>
    public string TokenOf(string eventName) => EventTokens.GetValueOrDefault(eventName, eventName);
}
