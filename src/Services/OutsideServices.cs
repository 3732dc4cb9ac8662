namespace Kestova.Services;

/// <summary>
/// Everything beyond the game that it talks to. A service is made at its first use, from its section of the settings, and is
/// local unless that section says otherwise. A test sets the property to hand in its own.
/// </summary>
public sealed record OutsideServices
{
    public ServiceSettings Settings { get; init; } = new();

    public ICloudPlatform Cloud { get => field ??= Settings.RemoteValues.CreatePlatform(); init; }

    public ICloudAnalytics Analytics { get => field ??= new LocalCloudAnalytics(); init; }

    public IAttribution Attribution { get => field ??= new LocalAttribution(); init; }

    public ICrashReporter Crashes { get => field ??= new LocalCrashReporter(); init; }

    public ISocialNetwork? SocialNetwork { get => field ??= Settings.Reports.SocialNetwork ? new LocalSocialNetwork() : null; init; }

    public IGamesService Games { get => field ??= new LocalGamesService(); init; }

    public IStoreReview Review { get => field ??= new LocalStoreReview(); init; }

    /// <summary>A desktop has none.</summary>
    public IVibration? Vibration { get; init; }

    /// <summary>Without one, the game's own popup asks for consent.</summary>
    public IConsentForm? ConsentForm { get; init; }

    /// <summary>Stands in for the game server and the cloud saves, whichever has no address.</summary>
    public InProcessServer LocalServer { get => field ??= new(); init; }

    public IServerLink GameServer { get => field ??= Settings.GameServer?.CreateLink() ?? LocalServer.GameLink; init; }

    public IServerLink CloudSaves { get => field ??= Settings.CloudSaves?.CreateLink() ?? LocalServer.CloudLink; init; }

    public ISignInService PlayGames { get => field ??= new LocalSignIn(Settings.SignIn.Google?.Value); init; }

    public ISignInService Facebook { get => field ??= new LocalSignIn(Settings.SignIn.Facebook?.Value); init; }

    public IAdMediation AdMediation { get => field ??= new LocalAdMediation(); init; }

    public IOfferwallSdk? Offerwall { get => field ??= Settings.Offerwalls.TestWall ? new LocalOfferwall() : null; init; }

    public IPartnerLink? Partner { get => field ??= Settings.Offerwalls.TestPartner ? new LocalPartnerLink(LocalServer) : null; init; }

    public IReportUploader ReportUploader { get => field ??= Settings.Slack is { } slack ? new SlackFileUploader(slack) : new LocalReportUploader(); init; }

    public IPlatformStore Store { get => field ??= Settings.Store.CreateStore(); init; }

    public IPaymentLinksClient PaymentLinks { get => field ??= new LocalPaymentLinks(LocalServer); init; }
}
