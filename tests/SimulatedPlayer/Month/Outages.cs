using Kestova.Services;

namespace Kestova.SimulatedPlayer;

/// <summary>The ways in which the local stand-ins of the outside services can be told to fail.</summary>
static class Outages
{
    public static IReadOnlyList<Outage> All { get; } =
    [
        new("full disk", static (_, fails) => FullDisk.Set(Stage.Current, fails)),
        new("server offline", static (services, fails) => services.LocalServer.IsOffline = fails),
        new("store", static (services, fails) => ((LocalStore)services.Store).IsFailing = fails),
        new("remote values", static (services, fails) => ((LocalRemoteConfiguration)services.Cloud.RemoteConfiguration).IsFailing = fails),
        new("server stopped", static (services, fails) => services.LocalServer.IsStopped = fails),
        new("no ads to show", static (services, fails) => Videos(services).HasNoFill = fails),
        new("web shop", static (services, fails) => ((LocalPaymentLinks)services.PaymentLinks).IsFailing = fails),
        new("broken ads", static (services, fails) => Videos(services).FailsToDisplay = fails),
        new("offerwall", static (services, fails) => ((LocalOfferwall)services.Offerwall!).IsFailing = fails),
        new("achievements", static (services, fails) => ((LocalGamesService)services.Games).IsFailing = fails),
    ];

    /// <summary>What the errors say that these failures are meant to cause.</summary>
    public static IReadOnlyList<string> ProvokedErrors { get; } = ["was told to", "OnServiceInitialize Failed", "settings can't be saved"];

    static LocalAdUnit Videos(OutsideServices services) => ((LocalAdMediation)services.AdMediation).Rewarded[services.Settings.Ads.RewardedUnit];

    /// <param name="Set">Lets the service fail, or work again.</param>
    public sealed record Outage(string Name, Action<OutsideServices, bool> Set);
}
