namespace Kestova.Engine.Tests;

/// <summary>Keeps the errors that are logged on a test's own thread, since other tests run beside it.</summary>
sealed class LogReader : IDisposable
{
    readonly int thread = Environment.CurrentManagedThreadId;

    public LogReader() => Log.Written += Read;

    public List<string> Errors { get; } = [];

    public void Dispose() => Log.Written -= Read;

    void Read(LogLine line)
    {
        if (line.Level == LogLevel.Error && Environment.CurrentManagedThreadId == thread) Errors.Add(line.Text);
    }
}
