using Kestova.Game.Values;
using Kestova.Services;

namespace Kestova.Game.Social;

/// <summary>Which game server the player is on: that of the settings, else that of the remote values, else the one inside the process.</summary>
static class GameServerChoice
{
    public static IServerLink Link
    {
        get
        {
            var (configured, host) = (Outside.Services.GameServer, FlexValues.GetString("nakama_url"));
            if (!configured.IsLocal || host is "" or "local") return configured;
            var text = host.Contains("://", StringComparison.Ordinal) ? host : "https://" + host;
            if (Uri.TryCreate(text, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https")
            {
                return new NetworkServerLink(uri, FlexValues.GetString("nakama_key"));
            }

            Log.Error($"\"{host}\" is no address of a game server; the local one is used.");
            return configured;
        }
    }
}
