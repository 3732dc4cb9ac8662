/*
 * Checks that work posted to the main thread waits for a frame, runs there in the order it was
 * posted, and that an awaited task resumes there too. The tests note results in one list and step
 * the host's frames by hand.
 */
namespace Kestova.Engine.Tests;

public sealed class MainThreadTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly LogReader log = new();
    readonly List<string> told = [];

    MainThread MainThread => host.Stage.MainThread;

    public void Dispose()
    {
        log.Dispose();
        host.Dispose();
    }

    [Fact]
    public void WorkOfAnyThreadRunsInOrderOnALaterStep()
    {
        var other = new Thread(() => MainThread.Post(() => Tell("from afar")));
        other.Start();
        other.Join();
        // Stands between two posts that tell something, so a failure must be logged once without
        // keeping the later one from running.
        MainThread.Post(() => throw new InvalidOperationException());
        MainThread.Post(() =>
        {
            Tell("near");
            MainThread.Post(() => Tell("next time"));
        });
        Assert.Empty(told);

        host.Frames();
        Assert.Equal(["from afar", "near"], told);
        Assert.Single(log.Errors);
        host.Frames();
        Assert.Equal(["from afar", "near", "next time"], told);
    }

    [Fact]
    public void AnAwaitedTaskGoesOnOnTheMainThread()
    {
        var answer = new TaskCompletionSource<string>();
        var work = Work();
        var other = new Thread(() => answer.SetResult("answer"));
        other.Start();
        other.Join();
        Assert.Empty(told);

        host.Frames();

        Assert.Equal(["answer"], told);
        Assert.True(work.IsCompletedSuccessfully);

        async Task Work() => Tell(await answer.Task);
    }

    /// <summary>
    /// Notes a different text when run on another thread, so comparing the list also checks the
    /// thread.
    /// </summary>
    void Tell(string what) => told.Add(MainThread.IsCurrent ? what : "on the wrong thread");
}
