namespace Kestova.Services;

/// <summary>Simulates network latency in local services.</summary>
static class NetworkDelay
{
    /// <summary>Returns a task that completes after the delay, on the main thread, in the next frame at the earliest.</summary>
    public static Task For(double seconds)
    {
        var end = new TaskCompletionSource();
        Stage.Current.Routines.Start(Steps());
        return end.Task;

        IEnumerator<Wait> Steps()
        {
            yield return Wait.RealSeconds(seconds);
            end.SetResult();
        }
    }
}
