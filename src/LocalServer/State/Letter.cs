namespace Kestova.LocalServer;

public sealed record Letter(LetterKind Kind)
{
    public string Id { get; init; } = World.NewId();

    /// <summary>The sender's id, or the title of the activity whose rewards these are.</summary>
    public string From { get; init; } = "";

    public string SenderName { get; init; } = "";

    public string Text { get; init; } = "";

    public int Energy { get; init; }

    public int Coins { get; init; }

    public int Gems { get; init; }

    public List<LetterItem> Items { get; init; } = [];

    public DateTimeOffset Time { get; init; }

    public DateTimeOffset Expiry { get; set; }

    public bool IsRead { get; set; }
}

public sealed record LetterItem(string Code, int Amount);

/// <summary>The kinds that the server sends, with the numbers by which the game knows them.</summary>
public enum LetterKind
{
    Energy = 1,
    Rewards = 3,
    Support = 9,
    Purchase = 10,
}
