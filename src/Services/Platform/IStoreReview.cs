namespace Kestova.Services;

/// <summary>The store's own dialog that asks for a review.</summary>
public interface IStoreReview
{
    /// <returns>The name of the error; null when the dialog has run its course.</returns>
    Task<string?> Ask();
}

/// <summary>For a game that came from no store: it asks nobody, and says so.</summary>
public sealed class LocalStoreReview : IStoreReview
{
    public Task<string?> Ask() => Task.FromResult<string?>("NoStore");
}
