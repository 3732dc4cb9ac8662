using Kestova.Services;

namespace Kestova.Game.Core;

/// <summary>Notifies subscribers when the cloud platform is ready or has failed to start.</summary>
public static class CloudPlatformHelper
{
    /// <summary>Raised once, when the platform becomes ready.</summary>
    public static event Action<ICloudPlatform>? onReady;

    /// <summary>The platform; null until it is ready.</summary>
    public static ICloudPlatform? platformApp { get; private set; }

    public static bool isReady => platformApp is not null;

    public static bool isUnavailable { get; private set; }

    /// <summary>Starts initializing the platform. Called once at start-up.</summary>
    public static async void Start(ICloudPlatform platform)
    {
        try
        {
            await platform.Prepare();
        }
        catch (Exception exception)
        {
            isUnavailable = true;
            Log.Warning($"The cloud platform is unavailable: {exception.Message}");
            return;
        }

        platformApp = platform;
        onReady.Raise(platform);
    }

    public static void UnsubscribeAll() => onReady = null;

    internal static void ResetAll()
    {
        UnsubscribeAll();
        platformApp = null;
        isUnavailable = false;
    }
}
