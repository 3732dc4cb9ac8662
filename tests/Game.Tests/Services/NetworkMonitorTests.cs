/*
 * Starts the monitor on a system that reports no network. Only an address on another machine, or
 * the offline setting, may then make the game count as unreachable.
 */
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class NetworkMonitorTests : GameFixture
{
    [Theory]
    [InlineData(null, false, Reachability.LocalNetwork)]
    [InlineData("http://127.0.0.1:1/", false, Reachability.LocalNetwork)]
    [InlineData("https://cdn.example/", false, Reachability.None)]
    [InlineData(null, true, Reachability.None)]
    public void ASystemWithoutANetworkMattersOnlyForServicesElsewhere(string? cdn, bool isOffline, Reachability expected)
    {
        var settings = new ServiceSettings { Cdn = new() { Address = cdn is null ? null : new(cdn) }, Network = new() { Offline = isOffline } };
        NetworkMonitor.Start(Stage, settings, isAvailable: static () => false);
        SpinWait.SpinUntil(() =>
        {
            Host.Frames();
            return Stage.Web.Reachability == Reachability.None;
        }, TimeSpan.FromSeconds(expected == Reachability.None ? 20 : 0.1));
        Assert.Equal(expected, Stage.Web.Reachability);
    }
}
