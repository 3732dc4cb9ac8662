using System.Collections.Concurrent;

namespace Kestova.Services;

/// <summary>Collects errors for the developers. It may be called from any thread.</summary>
public interface ICrashReporter
{
    /// <summary>While this is false, nothing is recorded.</summary>
    bool IsEnabled { get; set; }

    string? UserId { get; set; }

    void Report(string message, Exception? exception = null);

    /// <summary>Notes what is going on. The latest notes go with each report.</summary>
    void AddBreadcrumb(string text);
}

/// <summary>Writes errors to "reports/crashes.jsonl".</summary>
public sealed class LocalCrashReporter : ICrashReporter
{
    const int MaxBreadcrumbs = 10;

    readonly ConcurrentQueue<string> breadcrumbs = [];
    string? last;

    public bool IsEnabled { get; set; }

    public string? UserId { get; set; }

    public JsonLinesFile File { get; } = new("crashes", maxBytes: 500_000);

    public void Report(string message, Exception? exception = null)
    {
        // An error that comes back in every frame would push all others out of the file.
        if (!IsEnabled || Interlocked.Exchange(ref last, message) == message) return;

        File.Append(
            new("user_id", UserId), new("message", message), new("exception", exception?.ToString()), new("breadcrumbs", string.Join('\n', breadcrumbs)));
    }

    public void AddBreadcrumb(string text)
    {
        breadcrumbs.Enqueue(text);
        if (breadcrumbs.Count > MaxBreadcrumbs) breadcrumbs.TryDequeue(out _);
    }
}
