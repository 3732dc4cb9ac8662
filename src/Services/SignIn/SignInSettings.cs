namespace Kestova.Services;

public sealed record SignInSettings
{
    /// <summary>The account that the stand-in signs in. Games that name the same one share their cloud save.</summary>
    public Secret? Google { get; init; }

    /// <inheritdoc cref="Google"/>
    public Secret? Facebook { get; init; }

    public VkIdSettings? Vk { get; init; }
}

/// <summary>What VK ID has issued for the game.</summary>
public sealed record VkIdSettings
{
    public required string ClientId { get; init; }

    /// <summary>The host of the authorization and token endpoints.</summary>
    public required Uri Address { get; init; }

    public required string RedirectHost { get; init; }
}
