/*
 * Checks how a sequence lays tweens and calls along one timeline, and how it behaves when looped,
 * nested, eased, stopped, finished or restarted. The tests build sequences on a single node, step
 * the headless host through time, and compare the node's position and the list of told names. Most
 * of them share a pair of linear moves whose position at a given time can be worked out by hand.
 */
namespace Kestova.Engine.Tests;

public sealed class SequenceTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly Node node = new("Chest");
    readonly List<string> told = [];

    public SequenceTests() => Stage.Root.Add(node);

    Stage Stage => host.Stage;

    public void Dispose() => host.Dispose();

    [Fact]
    public void PartsStandWhereTheyWerePut()
    {
        // The wait puts a and b at 0.1, so b ends at 0.2 and a at 0.3, where the call follows. The
        // delay of c counts towards its length: it moves from 0.4 to 0.5. Insert and CallAt take
        // times from the start, so d ends at 0.1 however late it is added.
        new Sequence()
            .Wait(0.1f)
            .Append(Part("a", 0.2f)).Join(Part("b", 0.1f))
            .Call(Tell("call"))
            .Append(Part("c", 0.1f).Delay(0.1f))
            .Insert(0, Part("d", 0.1f))
            .CallAt(0.45, Tell("late"))
            .OnDone(Tell("done"));

        var times = new List<string>();
        for (var frame = 1; frame <= 60; frame++)
        {
            host.Frames();
            times.AddRange(told.Select(name => $"{name} {frame / 60.0:0.00}"));
            told.Clear();
        }

        Assert.Equal(["d 0.10", "b 0.20", "a 0.30", "call 0.30", "late 0.45", "c 0.50", "done 0.50"], times);
    }

    /// <summary>0 to 100 in the first 0.2 seconds, from there to 150 in the next, each linear.</summary>
    [Theory]
    [InlineData(1, false, 0.1, 50, "")]
    [InlineData(1, false, 0.3, 125, "half")]
    [InlineData(1, false, 0.5, 150, "half end")]
    [InlineData(2, false, 0.5, 50, "half end")]
    [InlineData(3, false, 0.9, 50, "half end half end")]
    [InlineData(2, true, 0.5, 125, "half end")]
    [InlineData(2, true, 0.7, 50, "half end")]
    [InlineData(2, true, 0.9, 0, "half end")]
    [InlineData(3, true, 1.1, 125, "half end half")]
    public void PartsBeginWithWhatTheyFindAndRepeatThat(int rounds, bool backAndForth, double seconds, float x, string calls)
    {
        // One round lasts 0.4 seconds. At 0.5 a second round has run for 0.1: starting over that
        // gives 50, but going backwards it stands at 0.3 on the line, which is 125. Calls are
        // silent on the way back, so "half" is told again only in the third round.
        TwoMoves().Loop(rounds, backAndForth);

        host.Wait(seconds);

        Assert.Equal(x, node.X, 0.01f);
        Assert.Equal(calls, string.Join(' ', told));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASequenceInASequenceRunsAsItWouldAlone(bool backAndForth)
    {
        // The inner sequence runs from 0.1 to 0.9 and the move in Y until 1.0. After 0.6 seconds
        // it is therefore 0.5 into its own two rounds.
        new Sequence().Wait(0.1f).Append(TwoMoves().Loop(2, backAndForth)).Append(node.MoveYTo(100, 0.1f)).Call(Tell("outer"));

        host.Wait(0.6);
        Assert.Equal(backAndForth ? 125 : 50, node.X, 0.01f);
        Assert.Equal(0, node.Y);
        host.Wait(0.4);
        Assert.Equal(new(backAndForth ? 0 : 150, 100), node.Position);
        Assert.Equal(backAndForth ? "half end outer" : "half end half end outer", string.Join(' ', told));
    }

    [Fact]
    public void AnEaseBendsTheWholeLineAndCallsOnlyOnceWhereItSwingsBack()
    {
        TwoMoves().Ease(Ease.OutBounce);

        host.Wait(0.2);
        // Halfway through, the ease gives 0.765625 of the 0.4 seconds, or 0.30625. That is 0.53125
        // of the second move, so X is about 126.6.
        Assert.Equal(100 + 50 * (2 * 0.765625f - 1), node.X, 0.05f);
        host.Wait(0.2);

        Assert.Equal(150, node.X);
        Assert.Equal(["half", "end"], told);
    }

    [Fact]
    public void AKeptSequenceCanBeStoppedAndRestartedManyTimes()
    {
        var fall = TwoMoves().OnDone(Tell("done"));
        fall.Stop();
        host.Wait(1);
        Assert.Equal(0, node.X);

        for (var i = 0; i < 3; i++)
        {
            fall.Restart();
            host.Wait(0.3);
            fall.Stop();
            host.Wait(1);
            Assert.Equal(125, node.X, 0.01f);
            fall.Restart();
            // Restarting puts the start value back at once, before another frame runs.
            Assert.Equal(0, node.X);
            host.Wait(0.5);
            Assert.Equal(150, node.X);
        }

        Assert.Equal(string.Join(' ', Enumerable.Repeat("half half end done", 3)), string.Join(' ', told));
    }

    [Fact]
    public void ADelayPassesInPeaceInEveryRun()
    {
        // The delay comes before the first call in each run, so the second run leaves X alone and
        // tells nothing for 0.2 seconds.
        var sequence = new Sequence().Call(Tell("begins")).Append(node.MoveXTo(100, 0.1f)).Delay(0.2f);
        host.Wait(0.3);
        sequence.Restart();
        host.Wait(0.1);
        node.X = 30;
        host.Frames();
        Assert.Equal((30, 1), (node.X, told.Count));

        host.Wait(0.2);
        Assert.Equal((100, 2), (node.X, told.Count));
    }

    [Fact]
    public void AStoppedSequenceCallsNobodyUntilItIsRestarted()
    {
        var sequence = TwoMoves();
        Stage.Tweens.StopAll();
        host.Wait(1);
        Assert.Empty(told);

        sequence.Restart();
        // No frame passes between restarting and finishing, so Finish itself has to make both
        // moves and both calls.
        sequence.Finish();
        Assert.Equal(150, node.X);
        Assert.Equal(["half", "end"], told);
    }

    [Theory]
    [InlineData("stop", 100, "first")]
    [InlineData("finish", 200, "first second done")]
    [InlineData("restart", 200, "first first second done")]
    public void ACallMayMoveItsOwnSequence(string what, float x, string calls)
    {
        Tween? whole = null;
        var inner = new Sequence().Append(node.MoveXTo(100, 0.1f)).Call(Act).Call(Tell("second")).Append(node.MoveXTo(200, 0.1f));
        whole = new Sequence().Wait(0.1f).Append(inner).OnDone(Tell("done"));

        host.Wait(1);

        Assert.Equal(x, node.X);
        Assert.Equal(calls, string.Join(' ', told));

        void Act()
        {
            told.Add("first");
            // Keeps the second run from acting again; otherwise "restart" would start over without
            // end.
            if (told.Count > 1) return;
            if (what == "stop") whole!.Stop();
            if (what == "finish") whole!.Finish();
            if (what == "restart") whole!.Restart();
        }
    }

    [Fact]
    public void WhatCannotBePartOfASequenceRunsOnByItself()
    {
        var endless = node.MoveXTo(100, 1).Loop();
        var sequence = new Sequence().Append(node.MoveYTo(100, 1));

        Assert.Throws<ArgumentException>(() => sequence.Append(endless));
        host.Wait(0.5);

        Assert.True(node.X > 0 && node.Y > 0);
    }

    /// <summary>
    /// Lasts 0.4 seconds. The second move has no start of its own and goes on from where the first
    /// one ends.
    /// </summary>
    Sequence TwoMoves() => new Sequence()
        .Append(node.MoveXTo(100, 0.2f).Ease(Ease.Linear)).Call(Tell("half"))
        .Append(node.MoveXTo(150, 0.2f).Ease(Ease.Linear)).Call(Tell("end"));

    /// <summary>
    /// Moves nothing and only tells when it ends.
    /// </summary>
    Tween Part(string name, float seconds) => Motions.Steps(seconds, _ => { }).OnDone(Tell(name));

    Action Tell(string name) => () => told.Add(name);
}
