namespace Kestova.Services;

/// <summary>Waits for the sake of the network: the latency that local services simulate, and the pause before a request is repeated.</summary>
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
