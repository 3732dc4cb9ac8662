namespace Kestova.Services;

/// <summary>The chat channel to which testers send their reports.</summary>
public sealed record SlackSettings
{
    public required Uri Url { get; init; }

    public required Secret BotToken { get; init; }

    public required string Channel { get; init; }
}
