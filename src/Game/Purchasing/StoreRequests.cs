namespace Kestova.Purchasing;

/// <summary>Waits for a store's answers on the frame hub, so that none of them reaches a game that has started over meanwhile.</summary>
static class StoreRequests
{
    /// <param name="failed">Gets the reason.</param>
    public static void Then<T>(this Task<T> request, Action<T> completed, Action<string> failed) =>
        ((Task)request).Then(() => completed(request.Result), failed);

    /// <inheritdoc cref="Then{T}"/>
    public static void Then(this Task request, Action completed, Action<string> failed)
    {
        EngineEventsHelper.StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.For(request);
            if (request.IsCompletedSuccessfully) completed();
            else failed(request.Error());
        }
    }

    public static string Error(this Task request) => request.Exception?.GetBaseException().Message ?? "Cancelled";
}
