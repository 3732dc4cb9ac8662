namespace Kestova.Game.Core;

public static class TaskExtensions
{
    /// <summary>
    /// Calls back on the main thread once the task has finished, successfully or not. Call it there, too. A task that outlasts its stage
    /// calls nobody, so that it can't disturb the next game in the process.
    /// </summary>
    public static void ContinueWithOnMainThread<T>(this Task<T> task, Action<Task<T>> continuation)
    {
        var stage = Stage.Current;
        task.ContinueWith(
            ended => EngineEventsHelper.CallOnMainThread(() =>
            {
                if (stage == Stage.Current) continuation(ended);
            }),
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }
}
