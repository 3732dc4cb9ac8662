/*
 * Checks the hooks by which the engine calls the game: lists of handlers, work passed to the main
 * thread, routines, and the overlay that explains a pause. Nearly everything happens when the test
 * moves the host on by frames or pauses the application. Handlers write to calls, whose order and
 * length are then compared. Handlers may fail, leave or add others while a list is being run, and
 * the tests fix what happens then.
 */
namespace Kestova.Game.Tests;

public sealed class EngineEventsHelperTests : GameFixture
{
    readonly List<string> calls = [];

    [Fact]
    public void TheNewestHandlerIsCalledFirstAndTheSaveLast()
    {
        var list = EngineEventsHelper.onApplicationPaused;
        list.Add(First);
        list.Add(Break);
        list.Add(null);
        list.Add(Newest);
        // A second Add of the same handler is ignored. Otherwise First would come before Newest.
        // The null above is ignored as well.
        list.Add(First);
        list.Add(Save, addLast: true);

        Stage.Application.Pause(true);
        Assert.Equal(["newest", "first", "save"], calls);
        // The handler that throws is reported with the name of its list, and those after it are
        // still called.
        Assert.Contains(Errors, static line => line.Contains("onApplicationPaused", StringComparison.Ordinal));

        list.Remove(First);
        list.Remove(null);
        // The array is in calling order, newest first, with Save behind the others because of
        // addLast.
        Assert.Equal([Newest, Break, Save], list.ToArray());

        void First() => calls.Add("first");
        void Break() => throw new InvalidOperationException("as the test wants it");
        void Newest() => calls.Add("newest");
        void Save() => calls.Add("save");
    }

    [Fact]
    public void WhatAHandlerChangesCountsFromTheNextFrame()
    {
        var list = EngineEventsHelper.onUpdate;
        list.Add(Last);
        list.Add(Once);

        // Last is removed during the first frame but still runs in it, and Added waits for the
        // second. A list is thus run as it was when the frame began.
        Host.Frames(2);
        Assert.Equal(["once", "last", "added"], calls);

        void Once()
        {
            calls.Add("once");
            list.Remove(Once);
            list.Remove(Last);
            list.Add(Added);
        }

        void Last() => calls.Add("last");
        void Added() => calls.Add("added");
    }

    [Fact]
    public void OtherThreadsReachTheMainOne()
    {
        ExpectFaults("as the test wants it");
        const int each = 500;
        var sum = 0;
        var threads = Enumerable.Range(0, 4).Select(_ => new Thread(() =>
        {
            for (var i = 0; i < each; i++) EngineEventsHelper.CallOnMainThread(() => sum++);
        })).ToList();
        threads.ForEach(static thread => thread.Start());
        threads.ForEach(static thread => thread.Join());
        // The threads have ended, yet nothing has run: the actions wait for a frame. They then run
        // one after another on the main thread, so sum needs no lock.
        Assert.Equal(0, sum);

        EngineEventsHelper.CallOnMainThread(static () => throw new InvalidOperationException("as the test wants it"));
        // The inner action is handed over while the outer one runs, and still counts within the
        // same frame. That makes 4 * 500 + 1 = 2001, in spite of the failing action before it.
        EngineEventsHelper.CallOnMainThread(() => EngineEventsHelper.CallOnMainThread(() => sum += JsonUtil.IsMainThread ? 1 : 0));
        Host.Frames();
        Assert.Equal(4 * each + 1, sum);
    }

    [Fact]
    public void AWorkerThatOutlastsItsGameCallsNobodyInTheNext()
    {
        var work = new TaskCompletionSource<int>();
        // The continuation belongs to the game that Restart ends. Its result comes later, and the
        // call must be dropped rather than reach the new game.
        work.Task.ContinueWithOnMainThread(_ => calls.Add("late"));
        Restart();
        work.SetResult(1);
        Host.Frames(2);
        Assert.Empty(calls);
    }

    [Fact]
    public void AResetLeavesNothingRunning()
    {
        EngineEventsHelper.onUpdate.Add(Call);
        EngineEventsHelper.CallOnMainThread(Call);
        EngineEventsHelper.StartRoutine(Tick());
        InterruptiveOverlay.Begin();
        // The one call is the routine's first step, which StartRoutine runs at once. The handler
        // and the queued action still wait for a frame, and the reset must discard them.
        Assert.Single(calls);

        EngineEventsHelper.ResetAll();
        Host.Frames(3);
        Assert.Single(calls);
        Assert.False(InterruptiveOverlay.isActive);

        var routine = EngineEventsHelper.StartRoutine(Tick());
        Host.Frames();
        EngineEventsHelper.StopRoutine(routine);
        EngineEventsHelper.StopRoutine(null);
        Host.Frames(3);
        // One call from before the reset, one at the new start and one from the single frame
        // before the stop.
        Assert.Equal(3, calls.Count);

        void Call() => calls.Add("call");

        IEnumerator<Wait> Tick()
        {
            for (; ; )
            {
                Call();
                yield return default;
            }
        }
    }

    [Fact]
    public void APauseKnowsWhetherAnAdStoodInFront()
    {
        // An End without a Begin must not count below zero. Otherwise the four calls here would
        // cancel out, and the pause would seem to have no overlay in front.
        InterruptiveOverlay.End();
        InterruptiveOverlay.Begin();
        InterruptiveOverlay.Begin();
        InterruptiveOverlay.End();
        Pause();
        Assert.True(InterruptiveOverlay.lastPauseWasOverlay);

        InterruptiveOverlay.End();
        Pause();
        Assert.False(InterruptiveOverlay.lastPauseWasOverlay);

        // Resumes as well, so the tests read lastPauseWasOverlay after the pause is over.
        void Pause()
        {
            Stage.Application.Pause(true);
            Stage.Application.Pause(false);
        }
    }
}
