namespace Kestova.Engine.Tests;

/// <summary>The errors that the test's own thread logs; other tests run beside it.</summary>
sealed class LoggedErrors : IDisposable
{
    readonly int thread = Environment.CurrentManagedThreadId;

    public LoggedErrors() => Log.Written += Hear;

    public List<string> Texts { get; } = [];

    public void Dispose() => Log.Written -= Hear;

    void Hear(LogLine line)
    {
        if (line.Level == LogLevel.Error && Environment.CurrentManagedThreadId == thread) Texts.Add(line.Text);
    }
}
