/*
 * Checks single tweens through their whole life: where they start, how rounds and delays count,
 * which calls they make when they end, and what happens when those calls fail or change tweens
 * themselves. The tests create tweens on one node, step the headless host, and read the node, the
 * list of told names and the error log. Others cover stopping by target, unscaled time, punches,
 * shakes, turns and flights, and one measures that running tweens and routines allocate no memory.
 */
using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly LogReader log = new();
    readonly Node node = new("Item");
    readonly List<string> told = [];

    public TweenTests() => Stage.Root.Add(node);

    Stage Stage => host.Stage;

    public void Dispose()
    {
        log.Dispose();
        host.Dispose();
    }

    [Theory]
    [InlineData(0, 1, false, 0.5, 50, true)]
    [InlineData(0, 1, false, 1, 100, false)]
    [InlineData(0.5f, 1, false, 0.5, 0, true)]
    [InlineData(0.5f, 1, false, 0.75, 25, true)]
    [InlineData(0, 2, false, 1.25, 25, true)]
    [InlineData(0, 2, true, 1.25, 75, true)]
    [InlineData(0, 2, true, 2, 0, false)]
    [InlineData(0, 3, true, 3, 100, false)]
    [InlineData(0.5f, int.MaxValue, true, 10, 50, true)]
    public void ATweenLeadsFromWhatItFindsThroughItsRounds(float delay, int rounds, bool backAndForth, double seconds, float x, bool isActive)
    {
        // The node is moved to 10 only after the tween exists, so the tween has to read its start
        // when it begins, not when it is made. The way is then 100 long: with a delay of 0.5,
        // after 0.75 seconds a quarter of it is done and X is 35.
        var tween = node.MoveXTo(110, 1).Ease(Ease.Linear).Delay(delay).Loop(rounds, backAndForth);
        node.X = 10;

        host.Wait(seconds);

        Assert.Equal(10 + x, node.X, 0.01f);
        Assert.Equal(isActive, tween.IsActive);
    }

    [Theory]
    [InlineData("let it run", "round round done stop")]
    [InlineData("finish", "round round done stop")]
    [InlineData("stop", "stop")]
    [InlineData("destroy the target", "stop")]
    public void ATweenTellsHowItEnded(string what, string calls)
    {
        // The two rounds last 0.4 seconds, so what happens after 0.1 falls into the first. Finish
        // has to tell both rounds, while stopping or destroying the node tells neither.
        var tween = Told(node.MoveXTo(100, 0.2f).Loop(2));
        host.Wait(0.1);

        if (what == "finish") tween.Finish();
        if (what == "destroy the target") node.Destroy();
        if (what == "stop") tween.Stop();
        host.Wait(1);
        // The tween has ended by now in each case, so these two calls must add nothing to the
        // list.
        tween.Stop();
        tween.Finish();

        Assert.Equal(calls, string.Join(' ', told));
        Assert.Equal(calls != "stop", node.X == 100);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void ATweenWithoutLengthIsDoneInTheNextFrame()
    {
        // Even without length both rounds are told, and all within one frame. The repeating call
        // with an interval of 0 comes once a frame, hence twice in two frames.
        Told(node.MoveXTo(100, 0).Loop(2));
        Motions.After(0, () => told.Add("after"));
        var every = Motions.Every(0, () => told.Add("every"));

        host.Frames(2);

        Assert.Equal("round round done stop after every every", string.Join(' ', told));
        Assert.Equal(100, node.X);
        every.Finish();
        Assert.False(every.IsActive);
    }

    [Fact]
    public void ATweenCanBeRestartedAtAnyTime()
    {
        var tween = Told(node.MoveXTo(100, 0.2f).Delay(0.1f));
        node.X = 50;
        // The waits are 0.2, 0.3 and 0.4 seconds, while delay and move take 0.3 together. The
        // first restart thus interrupts the tween and the other two follow its end, which is why
        // the list holds two endings.
        for (var time = 0.2; time < 0.5; time += 0.1)
        {
            host.Wait(time);
            tween.Restart();
            Assert.Equal(50, node.X);
        }

        Assert.Equal("round done stop round done stop", string.Join(' ', told));
        // Without the delay, 0.2 seconds are enough to arrive.
        tween.Restart(withDelay: false);
        host.Wait(0.2);
        Assert.Equal(100, node.X);
    }

    [Theory]
    [InlineData("step", "stop", "stop")]
    [InlineData("round", "stop", "round stop")]
    [InlineData("done", "stop", "round round done stop")]
    [InlineData("step", "finish", "round round done stop")]
    [InlineData("round", "finish", "round round done stop")]
    [InlineData("step", "restart", "round round done stop")]
    [InlineData("round", "restart", "round round round done stop")]
    [InlineData("done", "restart", "round round done round round done stop")]
    public void ATweenMayBeStoppedFinishedOrRestartedByItsOwnCalls(string call, string what, string calls)
    {
        // Only the first matching call acts. A restart would otherwise bring the same call round
        // again and again.
        var isFirst = true;
        // Declared before it is filled because the step callback captures the variable.
        Tween tween = null!;
        tween = Told(Motions.Steps(0.1f, _ => Act("step")).Loop(2));
        tween.OnRound(() => Tell("round")).OnDone(() => Tell("done"));

        host.Wait(1);

        Assert.Equal(calls, string.Join(' ', told));

        void Tell(string name)
        {
            told.Add(name);
            Act(name);
        }

        void Act(string name)
        {
            if (!isFirst || name != call) return;
            isFirst = false;
            if (what == "stop") tween.Stop();
            if (what == "finish") tween.Finish();
            if (what == "restart") tween.Restart();
        }
    }

    [Fact]
    public void AFailingCallIsLoggedAndTheRestGoesOn()
    {
        // These calls take the place of the ones set by Told, so only "stop" is left to be told.
        Told(node.MoveXTo(100, 0.1f)).OnRound(Break).OnDone(Break);
        Motions.Steps(1, _ => Break());
        node.MoveYTo(100, 0.1f);

        host.Wait(0.2);

        Assert.Equal(["stop"], told);
        Assert.Equal(new(100), node.Position);
        // The first error belongs to the tween of steps, which has no target to name and ends with
        // its failure. The other two come from the round and done calls of the move, which still
        // reaches its goal.
        Assert.Equal(["A tween failed and has ended", "A tween of 'Item' failed", "A tween of 'Item' failed"], log.Errors);

        static void Break() => throw new InvalidOperationException();
    }

    [Fact]
    public void AllTweensOfATargetStopOrFinishTogether()
    {
        var other = new Node("Other");
        Stage.Root.Add(other);
        node.MoveXTo(100, 1);
        // Tying the timer to the node lets StopAll find it there, and finishing makes its call at
        // once.
        Motions.After(1, () => told.Add("called")).Of(node);
        other.MoveXTo(100, 1);
        // A move inside a sequence does not count as the node's own: StopAll passes it by,
        // IsMoving ignores it, and Y goes on growing afterwards.
        new Sequence().Append(node.MoveYTo(100, 1));
        Assert.True(Stage.Tweens.IsMoving(node));

        Stage.Tweens.StopAll(node, finish: true);

        Assert.Equal((100, 0, 0), (node.X, node.Y, other.X));
        Assert.Equal(["called"], told);
        Assert.False(Stage.Tweens.IsMoving(node));
        host.Wait(0.5);
        Assert.True(node.Y > 0 && other.X > 0);
        Stage.Tweens.StopAll(other);
        Assert.False(Stage.Tweens.IsMoving(other));
    }

    [Fact]
    public void OnlyUnscaledTimePassesWhileTheGameStands()
    {
        Stage.Clock.Scale = 0;
        node.MoveXTo(100, 0.5f);
        node.MoveYTo(100, 0.5f).Unscaled();
        // Timers run on although the scale is 0 and nobody called Unscaled on them. At 0.5 seconds
        // both are due, and the one created first is called first.
        Motions.After(0.5f, () => told.Add("after"));
        var ticks = Motions.Every(0.1f, () => told.Add("tick"));

        host.Wait(0.5);

        Assert.Equal(new(0, 100), node.Position);
        Assert.Equal("tick tick tick tick after tick", string.Join(' ', told));
        Stage.Tweens.StopAll();
        Assert.False(ticks.IsActive);
    }

    [Fact]
    public void TweensThatChangeEachOtherAreNeitherSkippedNorRepeated()
    {
        // A fixed seed makes a failure repeat in the same way.
        var chance = new RandomSource(5);
        var tweens = new List<Tween>();
        var (steps, restarted) = (new List<Tween>(), new List<Tween>());
        // Set while one tween restarts another, so that a step made by the restart itself is
        // neither counted nor allowed to meddle further.
        var isRestarting = false;
        for (var i = 0; i < 50; i++) Add();

        for (var frame = 0; frame < 100; frame++)
        {
            var running = tweens.FindAll(tween => tween.IsActive);
            host.Frames();
            // No tween may step twice in a frame, whatever was added, stopped or restarted
            // meanwhile.
            Assert.Distinct(steps);
            // What was active before the frame and still is must have made a step, unless it was
            // restarted.
            Assert.Empty(running.FindAll(tween => tween.IsActive).Except(steps).Except(restarted));
            steps.Clear();
            restarted.Clear();
        }

        void Add()
        {
            Tween tween = null!;
            // Ten seconds outlast the 100 frames of this test, so a tween ends only when another
            // step or its own stops it.
            tween = Motions.Steps(10, _ => Meddle(tween));
            tweens.Add(tween);
        }

        void Meddle(Tween tween)
        {
            if (isRestarting) return;
            steps.Add(tween);
            var other = tweens[chance.Range(0, tweens.Count)];
            switch (chance.Range(0, 20))
            {
                case 0:
                    other.Stop();
                    break;
                case 1:
                    tween.Stop();
                    break;
                case 2:
                    Add();
                    break;
                case 3:
                    new Sequence().Append(Motions.After(1, () => { }));
                    break;
                case 4:
                    restarted.Add(other);
                    isRestarting = true;
                    other.Restart();
                    isRestarting = false;
                    break;
            }
        }
    }

    [Theory]
    [InlineData("punch scale")]
    [InlineData("punch position")]
    [InlineData("punch rotation")]
    [InlineData("shake position")]
    [InlineData("shake scale")]
    public void APunchOrShakeEndsExactlyWhereItBegan(string kind)
    {
        (node.Position, node.Scale, node.Rotation) = (new(0.1f, 77.7f), new(1.1f, 0.9f), 33.3f);
        // The comparison at the end is exact. Fractions such as 0.1 and 77.7 have no exact binary
        // form, so adding offsets and taking them away again could leave a small difference.
        var rest = (node.Position, node.Scale, node.Rotation);
        var strength = new Vector2(0.3f, 0.2f);
        _ = kind switch
        {
            "punch scale" => node.PunchScale(strength, 0.5f).Ease(Ease.OutExpo),
            "punch position" => node.PunchPosition(strength, 0.5f, elasticity: 0),
            "punch rotation" => node.PunchRotation(10, 0.5f),
            "shake position" => node.ShakePosition(strength, 0.5f, randomness: 0),
            _ => node.ShakeScale(strength, 0.5f, fade: false),
        };

        host.Frames(5);
        Assert.NotEqual(rest, (node.Position, node.Scale, node.Rotation));
        host.Wait(0.5);
        Assert.Equal(rest, (node.Position, node.Scale, node.Rotation));
    }

    [Theory]
    [InlineData(350, 10, 0)]
    [InlineData(10, 350, 0)]
    [InlineData(-90, -180, -135)]
    public void ATurnTakesTheShorterWayAndEndsExactly(float from, float to, float half)
    {
        node.Rotation = from;
        node.RotateTo(to, 1).Ease(Ease.Linear);

        host.Wait(0.5);
        // The remainder ignores whole turns: halfway from 350 to 10 the node may stand at 360 or
        // at 0.
        Assert.Equal(0, MathF.IEEERemainder(node.Rotation - half, 360), 0.01f);
        host.Wait(0.5);
        // The last value is the one asked for, so the way from 350 ends at 10 and not at 370.
        Assert.Equal(to, node.Rotation);
    }

    [Fact]
    public void AFlightFollowsItsGoal()
    {
        var goal = new Node("Goal") { X = 100 };
        Stage.Root.Add(goal);
        node.MoveOnto(goal, 1);

        host.Wait(0.5);
        // The goal moves when half the time is over, so a flight towards the position read at the
        // start would end at 100.
        goal.X = 300;
        host.Wait(0.5);

        Assert.Equal(goal.WorldPosition, node.WorldPosition);
    }

    [Fact]
    public void RunningTweensAndWaitingRoutinesAllocateNothing()
    {
        node.MoveTo(new(100), 9).Ease(Ease.OutBack).Loop(backAndForth: true);
        node.PunchScale(new(0.1f), 9);
        Motions.Every(0.1f, static () => { });
        new Sequence().Append(node.RotateTo(90, 0.1f)).Call(static () => { }).Append(node.RotateBy(90, 0.1f)).Loop(backAndForth: true);
        Stage.Routines.Start(Wait());
        Stage.Routines.Start(Poll());
        // One second of running first lets one-time allocations happen before the measurement. The
        // long moves last 9 seconds and the rest repeats or waits, so everything is still busy
        // while it is measured.
        host.Wait(1);

        var before = GC.GetAllocatedBytesForCurrentThread();
        host.Wait(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static IEnumerator<Wait> Wait()
        {
            while (true) yield return Engine.Wait.Seconds(0.1);
        }

        static IEnumerator<Wait> Poll()
        {
            // Never becomes true, so the condition is still being waited on during the
            // measurement.
            yield return Engine.Wait.Until(static () => false);
        }
    }

    Tween Told(Tween tween) =>
        tween.OnRound(() => told.Add("round")).OnDone(() => told.Add("done")).OnStop(() => told.Add("stop"));
}
