/*
 * Steps a headless stage frame by frame to check how routines start, wait, fail and stop. Small
 * iterators such as Tell and Chain write words into the shared list told, and the tests compare
 * that list, or IsRunning, with what should have happened by a given frame. Start runs a routine
 * up to its first wait before it returns, so words can be told before a frame has passed.
 */
namespace Kestova.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly LogReader log = new();
    readonly List<string> told = [];

    Stage Stage => host.Stage;

    public void Dispose()
    {
        log.Dispose();
        host.Dispose();
    }

    /// <summary>
    /// The number is the frame in which the wait ends, at 60 frames a second. Game time runs at
    /// half speed, so 0.1 seconds of it take 12 frames, while real time takes 6. The task is
    /// completed after frame 1 and noticed in frame 2.
    /// </summary>
    [Theory]
    [InlineData("next frame", 1)]
    [InlineData("end of frame", 1)]
    [InlineData("no time", 1)]
    [InlineData("game time", 12)]
    [InlineData("real time", 6)]
    [InlineData("condition", 4)]
    [InlineData("routine", 3)]
    [InlineData("steps", 3)]
    [InlineData("task", 2)]
    public void ARoutineRunsAtOnceToItsFirstWaitAndGoesOnWhenThatIsOver(string kind, int frames)
    {
        Stage.Clock.Scale = 0.5f;
        var task = new TaskCompletionSource();
        var wait = kind switch
        {
            "next frame" => Wait.NextFrame,
            "end of frame" => Wait.EndOfFrame,
            "no time" => Wait.Seconds(0),
            "game time" => Wait.Seconds(0.1),
            "real time" => Wait.RealSeconds(0.1),
            "condition" => Wait.Until(() => Stage.Clock.Frame == 4),
            "routine" => Wait.For(Stage.Routines.Start(Frames(3))),
            "steps" => Wait.For(Frames(3)),
            _ => Wait.For(task.Task),
        };

        var routine = Stage.Routines.Start(Tell(wait));

        Assert.Equal(["begins"], told);
        host.Frames();
        task.SetResult();
        // With the frame above, this stops one short of the end: for 12 it steps 10 more, and the
        // last comes after the check. A one-frame wait is over already.
        host.Frames(frames - 2);
        if (frames > 1) Assert.True(routine.IsRunning);
        host.Frames(frames > 1 ? 1 : 0);
        Assert.Equal(["begins", "ends"], told);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void ARoutineThatWaitsAsLongAsATweenTakesFindsItDone()
    {
        var node = new Node("Chest");
        Stage.Root.Add(node);
        Stage.Routines.Start(Steps());

        host.Wait(2);

        Assert.Equal(["done", "done", "done"], told);

        IEnumerator<Wait> Steps()
        {
            // These last exactly 6, 21 and 30 frames, so tween and wait are due in the same frame.
            // A routine resumed before the tween was moved on would tell "late".
            foreach (var seconds in (float[])[0.1f, 0.35f, 0.5f])
            {
                var tween = node.ScaleTo(0, seconds);
                yield return Wait.Seconds(seconds);
                told.Add(tween.IsActive ? "late" : "done");
            }
        }
    }

    [Fact]
    public void ARoutineThatIsStoppedFromInsideNeverResumes()
    {
        Routine? first = null;
        first = Stage.Routines.Start(Steps());

        host.Frames(5);

        Assert.Equal(["begins", "stops", "left", "ends"], told);
        first.Stop();

        IEnumerator<Wait> Steps()
        {
            try
            {
                yield return Wait.For(Inner());
                told.Add("never");
            }
            finally
            {
                told.Add("left");
            }
        }

        IEnumerator<Wait> Inner()
        {
            // Start runs steps before first is assigned, so without this wait the variable could
            // still be null below.
            yield return Wait.NextFrame;
            // This stops a routine whose steps are running right now. They go on to the next
            // yield, so "stops" is told before the finally block of the outer steps tells "left".
            first!.Stop();
            Stage.Routines.Start(Tell(Wait.Seconds(0)));
            told.Add("stops");
            yield return Wait.NextFrame;
            told.Add("never");
        }
    }

    [Theory]
    [InlineData("at once")]
    [InlineData("later")]
    [InlineData("in its steps")]
    [InlineData("in its condition")]
    public void AFailureEndsOnlyItsRoutineAndNamesIt(string when)
    {
        var broken = Stage.Routines.Start(Breaks(when));
        Stage.Routines.Start(Tell(Wait.Seconds(0.1)));

        host.Wait(0.2);

        Assert.Equal(["begins", "ends"], told);
        Assert.False(broken.IsRunning);
        Assert.Equal("The routine RoutineTests.Breaks failed and has ended", Assert.Single(log.Errors));
    }

    [Fact]
    public void ANodeEndsItsRoutinesWhenItIsSwitchedOffOrDestroyed()
    {
        var (panel, badge) = (new Node("Panel"), new Node("Badge"));
        panel.Add(badge);
        Stage.Root.Add(panel);
        var (off, gone, free) = (badge.Run(Frames(9)), panel.Run(Frames(9)), Stage.Routines.Start(Frames(9)));

        badge.Active = false;
        badge.Active = true;
        Assert.Equal((false, true, true), (off.IsRunning, gone.IsRunning, free.IsRunning));

        panel.Destroy();
        host.Frames();
        Assert.Equal((false, true), (gone.IsRunning, free.IsRunning));

        Stage.Routines.StopAll();
        Assert.False(free.IsRunning);
    }

    [Fact]
    public void ARoutineThatAnotherStartsWaitsForTheNextFrame()
    {
        Stage.Routines.Start(Chain(1));

        // Chain 1 resumes and starts chain 2, which tells "2" at once. A "3" here would mean that
        // a new routine is resumed in the frame that started it.
        host.Frames();
        Assert.Equal(["1", "2"], told);
        host.Frames(2);
        Assert.Equal(["1", "2", "3", "4"], told);

        IEnumerator<Wait> Chain(int number)
        {
            told.Add($"{number}");
            yield return Wait.NextFrame;
            Stage.Routines.Start(Chain(number + 1));
        }
    }

    static IEnumerator<Wait> Frames(int count)
    {
        for (; count > 0; count--) yield return Wait.NextFrame;
    }

    IEnumerator<Wait> Tell(Wait wait)
    {
        told.Add("begins");
        yield return wait;
        told.Add("ends");
    }

    static IEnumerator<Wait> Breaks(string when)
    {
        // An iterator's body runs when it is first stepped, not when it is called, so even this is
        // thrown inside the routine and not while the argument of Start is made.
        if (when == "at once") throw new InvalidOperationException();
        yield return Wait.NextFrame;
        if (when == "in its steps") yield return Wait.For(Breaks("at once"));
        if (when == "in its condition") yield return Wait.Until(() => throw new InvalidOperationException());
        throw new InvalidOperationException();
    }
}
