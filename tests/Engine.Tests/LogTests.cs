namespace Kestova.Engine.Tests;

public sealed class LogTests
{
    [Fact]
    public void AFailingReaderKeepsNoLineFromTheOthers()
    {
        var thread = Environment.CurrentManagedThreadId;
        Log.Written += Break;
        using var log = new LogReader();

        Log.Guard(() => throw new InvalidOperationException(), "The test");
        Log.Written -= Break;

        Assert.Equal(["The test failed"], log.Errors);

        void Break(LogLine line)
        {
            if (Environment.CurrentManagedThreadId == thread) throw new InvalidOperationException("as the test wants it");
        }
    }
}
