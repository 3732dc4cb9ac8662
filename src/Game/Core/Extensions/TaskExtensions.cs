namespace Kestova.Game.Core;

public static class TaskExtensions
{
    /// <summary>Calls back on the main thread once the task has finished, successfully or not.</summary>
    public static void ContinueWithOnMainThread<T>(this Task<T> task, Action<Task<T>> continuation) =>
        task.ContinueWith(
            ended => EngineEventsHelper.CallOnMainThread(() => continuation(ended)),
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
}
