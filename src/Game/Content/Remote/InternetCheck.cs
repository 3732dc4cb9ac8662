using System.Net;
using System.Net.NetworkInformation;

namespace Kestova.Game.Content;

/// <summary>Finds out whether servers can really be reached, where the system's word that there is a network isn't enough.</summary>
public static class InternetCheck
{
    /// <summary>In seconds, for the request and for each ping.</summary>
    const int Timeout = 2;

    const int MaxRetries = 3;

    /// <summary>Answers once: at once when there is no network or nobody to ask, else after a request and, if that fails, pings.</summary>
    public static void CheckInternet(Action<bool> onComplete)
    {
        var settings = Outside.Services.Settings.Network;
        var address = settings.CheckAddress?.AbsoluteUri ?? RemoteAsset.FallbackServerURL;
        if (!ApplicationValues.internetAvailable) onComplete(false);
        else if (address is null && settings.PingAddresses.Count == 0) onComplete(true);
        else EngineEventsHelper.StartRoutine(Check(address, settings.PingAddresses, onComplete));
    }

    static IEnumerator<Wait> Check(string? address, IReadOnlyList<IPAddress> pingAddresses, Action<bool> onComplete)
    {
        var isOnline = false;
        if (address is not null)
        {
            DebugEx.Log(LogModule.InternetChecker, $"Sending GET request to {address}");
            var call = Stage.Current.Web.Send(new(address) { TimeLimit = Timeout });
            yield return Wait.Until(() => call.IsDone);
            isOnline = Judge(call.Reply!);
        }

        foreach (var target in pingAddresses.SelectMany(static target => Enumerable.Repeat(target, MaxRetries)))
        {
            if (isOnline) break;
            var ping = Task.Run(() => Ping(target));
            yield return Wait.For(ping);
            isOnline = ping.Result;
        }

        onComplete(isOnline);
    }

    /// <summary>A CDN usually refuses to list its base folder, but its refusal shows that it can be reached.</summary>
    static bool Judge(WebReply reply)
    {
        var isReached = reply.IsSuccess || reply.Status is 403 or 404;
        if (isReached) DebugEx.Log(LogModule.InternetChecker, $"GET request successful: {reply.Status}");
        else DebugEx.LogWarning(LogModule.InternetChecker, $"GET request failed: {reply.Status} {reply.Error}");
        return isReached;
    }

    static async Task<bool> Ping(IPAddress target)
    {
        try
        {
            using var ping = new Ping();
            var reply = await ping.SendPingAsync(target, Timeout * 1000);
            if (reply.Status == IPStatus.Success) DebugEx.Log(LogModule.InternetChecker, $"Ping successful! {target} Time: {reply.RoundtripTime} ms");
            else DebugEx.LogWarning(LogModule.InternetChecker, $"No response from {target}");
            return reply.Status == IPStatus.Success;
        }
        catch (Exception exception) when (exception is PingException or PlatformNotSupportedException)
        {
            DebugEx.LogWarning(LogModule.InternetChecker, $"{target} can't be pinged: {exception.GetBaseException().Message}");
            return false;
        }
    }
}
