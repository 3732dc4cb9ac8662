namespace Kestova.Services;

/// <summary>
/// The addresses, keys and folders of the outside services, one section a service. Without a file nothing leaves this machine.
/// <see cref="SettingsFile"/> lists the types that a section's entries can have.
/// </summary>
public sealed record ServiceSettings
{
    public NetworkSettings Network { get; init; } = new();

    public CdnSettings Cdn { get; init; } = new();

    public RemoteValuesSettings RemoteValues { get; init; } = new();

    public ReportsSettings Reports { get; init; } = new();

    public AttributionSettings Attribution { get; init; } = new();

    public LinksSettings Links { get; init; } = new();

    public ServerSettings? GameServer { get; init; }

    public ServerSettings? CloudSaves { get; init; }

    public SignInSettings SignIn { get; init; } = new();

    public AdSettings Ads { get; init; } = new();

    public OfferwallSettings Offerwalls { get; init; } = new();

    public SlackSettings? Slack { get; init; }

    public StoreSettings Store { get; init; } = new();

    public YookassaSettings? Yookassa { get; init; }

    public WebShopSettings WebShop { get; init; } = new();
}
