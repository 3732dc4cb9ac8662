/*
 * Compares the device's memory with a remote limit at Init and again after each update of the
 * remote values. At or below the limit it lowers frame rate and picture resolution and turns crash
 * reports off. The frame rate doubles as the flag for the mode, and no later update lifts it here.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>Takes less of a machine with little memory: half the frame rate, coarser pictures and no crash reports.</summary>
public static class PerformanceController
{
    const int LowFrameRate = 30;
    const float LowResolution = 0.75f;

    public static bool lowPerformanceMode => Stage.Current.Application.TargetFrameRate == LowFrameRate;

    public static void Init()
    {
        Evaluate();
        FlexValues.onUpdated += Evaluate;
    }

    static void Evaluate()
    {
        var application = Stage.Current.Application;
        var (memory, threshold) = (application.Device.MemoryMegabytes, FlexValues.GetDouble("low_performance_ram", 3072));
        // Only memory above the limit returns here, so exactly 3072 MB still counts as low under
        // the default.
        if (lowPerformanceMode || memory > threshold) return;

        (application.TargetFrameRate, Stage.Current.Screen.PictureResolution) = (LowFrameRate, LowResolution);
        Outside.Services.Crashes.IsEnabled = false;
        Log.Info($"[PerformanceController] Low performance mode is enabled. System memory size: {memory} MB, Min RAM: {threshold} MB");
    }
}
