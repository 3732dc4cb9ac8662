namespace Kestova.Services;

/// <summary>Without this section YooKassa sells nothing, whatever the remote values say.</summary>
public sealed record YookassaSettings
{
    public required Uri Host { get; init; }

    public YookassaAccount? Kestova { get; init; }

    public YookassaAccount? Teallis { get; init; }
}

public sealed record YookassaAccount
{
    public required string ShopId { get; init; }

    public required Secret SecretKey { get; init; }
}
