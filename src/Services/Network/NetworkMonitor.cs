using System.Net.NetworkInformation;

namespace Kestova.Services;

/// <summary>Keeps the stage's reachability up to date. While every service is on this machine, the network counts as there.</summary>
public static class NetworkMonitor
{
    const double Interval = 2;

    /// <param name="isAvailable">Stands in for the system's answer.</param>
    public static void Start(Stage stage, ServiceSettings settings, Func<bool>? isAvailable = null)
    {
        if (settings.Network.Offline) stage.Web.Reachability = Reachability.None;
        else if (AddressesIn(settings).Any(static address => !address.IsLoopback)) stage.Routines.Start(Watch(stage.Web, isAvailable));
    }

    /// <summary>Looks into every section, so that a new service with an address needs no line here.</summary>
    static IEnumerable<Uri> AddressesIn(object? entry) => entry switch
    {
        Uri address => [address],
        IEnumerable<object> list => list.SelectMany(AddressesIn),
        not (null or Enum) when entry.GetType().Assembly == typeof(ServiceSettings).Assembly => entry.GetType().GetProperties()
            .Where(static property => property.CanWrite)
            .SelectMany(property => AddressesIn(property.GetValue(entry))),
        _ => [],
    };

    static IEnumerator<Wait> Watch(Web web, Func<bool>? isAvailable)
    {
        while (true)
        {
            // Listing the interfaces can take longer than a frame.
            var question = Task.Run(isAvailable ?? NetworkInterface.GetIsNetworkAvailable);
            yield return Wait.For(question);

            // A system that can't tell leaves it to the requests to find out.
            web.Reachability = question is { IsCompletedSuccessfully: true, Result: false } ? Reachability.None : Reachability.LocalNetwork;
            yield return Wait.RealSeconds(Interval);
        }
    }
}
