/*
 * Tests how an animator chooses, queues, cuts and ends its clips, on a headless host whose time
 * moves only when a test advances it. The clips write words into a shared list, told, and most
 * tests compare that list with the expected order. Others look at the scale and position of the
 * body, which the clips move, to see whether a clip was undone.
 */
using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly LogReader log = new();
    readonly Node body = new("Body");
    readonly List<string> told = [];
    readonly Animator animator;

    public AnimatorTests()
    {
        animator = new(Rest)
        {
            Clips =
            {
                ["Party"] = () => Loop("party"),
                ["Awake"] = () => Loop("awake"),
                ["Charge"] = Charge,
                ["Hop"] = Hop,
                ["Broken"] = () => throw new InvalidOperationException("no such picture"),
            },
        };
        host.Stage.Root.Add(new Node("Animator") { animator, body });
        host.Frames();
        // The rest clip has started during these frames and has reported itself, so the list is
        // emptied for the test.
        told.Clear();
    }

    public void Dispose()
    {
        log.Dispose();
        host.Dispose();
    }

    /// <summary>
    /// Reports when the clip is built, so a loop leaves one entry for each start, however often it
    /// repeats.
    /// </summary>
    Tween Loop(string name)
    {
        told.Add(name);
        return body.ScaleTo(2, 1).Loop(backAndForth: true);
    }

    Tween Rest() => Loop("rest");

    /// <summary>
    /// Unlike the loops, this reports while it plays, after half a second and after a whole one.
    /// </summary>
    Sequence Charge() => new Sequence().Wait(0.5f).Call(() => told.Add("punch")).Wait(0.5f).Call(() => told.Add("end"));

    Sequence Hop() => new Sequence().Call(() => told.Add("hop")).Append(body.MoveBy(new(0, 100), 0.5f)).Append(body.MoveBy(new(0, -100), 0.5f));

    /// <summary>
    /// At speed 0.25 the clip of one second takes four, which still fits into the five of a run. At
    /// speed 1000 a single frame of 0.3 seconds spans 300 seconds of clip, and still neither call
    /// may be lost or doubled.
    /// </summary>
    [Theory]
    [InlineData(1, 1 / 60.0)]
    [InlineData(0.25f, 1 / 60.0)]
    [InlineData(1, 0.7)]
    [InlineData(40, 1 / 60.0)]
    [InlineData(1000, 0.3)]
    public void AClipMakesEachOfItsCallsOnceHoweverFastItRuns(float speed, double frame)
    {
        animator.Speed = speed;
        foreach (var _ in Enumerable.Range(0, 2))
        {
            animator.SetTrigger("Charge");
            for (var seconds = 0.0; seconds < 5; seconds += frame)
            {
                host.Time.Advance(TimeSpan.FromSeconds(frame));
                host.Stage.Frame();
            }
        }

        Assert.Equal(["punch", "end", "rest", "punch", "end", "rest"], told);
    }

    [Fact]
    public void ATriggerCutsTheRestAndLetsOtherClipsEnd()
    {
        host.Wait(0.4);
        Assert.NotEqual(Vector2.One, body.Scale);

        animator.SetTrigger("Hop");
        animator.SetTrigger("Charge");
        animator.SetTrigger("Party");
        // Withdraws the charge while it waits behind the hop, so neither of its words turns up
        // later.
        animator.ResetTrigger("Charge");
        host.Wait(0.5);
        Assert.Equal(["hop"], told);
        // The rest was cut in the middle of its scaling, and its change is undone while the hop is
        // at its top.
        Assert.Equal(Vector2.One, body.Scale);
        Assert.Equal(100, body.Y, 5f);

        host.Wait(0.6);
        Assert.Equal(["hop", "party"], told);
        Assert.Equal(0, body.Y, 0.1f);
    }

    [Fact]
    public void ItRestsInTheFirstClipWhoseFlagIsSet()
    {
        void Set(string flag, bool isSet)
        {
            animator.SetFlag(flag, isSet);
            host.Frames(2);
        }

        // Party stands before Awake in the clips and wins while its flag is set, so switching
        // Awake off and on beneath it adds no entry.
        Set("Awake", true);
        Set("Party", true);
        Set("Awake", false);
        Set("Awake", true);
        Set("Party", false);
        Set("Awake", false);

        Assert.Equal(["awake", "party", "awake", "rest"], told);
    }

    [Fact]
    public void AClipMaySwitchItsAnimatorOffAndOnAgain()
    {
        animator.Clips["Charge"] = () => Charge().Call(() => animator.On = false);
        for (var run = 0; run < 2; run++)
        {
            animator.On = true;
            // Set before the next frame, so the charge starts without a rest in between.
            animator.SetTrigger("Charge");
            host.Wait(1.5);
            Assert.False(animator.On);
        }

        Assert.Equal(["punch", "end", "punch", "end"], told);
    }

    [Fact]
    public void WhatIsCutShortBySwitchingOffIsUndone()
    {
        animator.SetTrigger("Hop");
        host.Wait(0.3);
        animator.Node.Active = false;
        // Holds at once, without another frame. The hop isn't resumed later either, as only the
        // rest follows it.
        Assert.Equal(0, body.Y);

        animator.Node.Active = true;
        host.Wait(2);
        Assert.Equal(["hop", "rest"], told);
    }

    [Fact]
    public void ABrokenOrMissingClipIsLoggedAndTheNextOnePlays()
    {
        animator.SetTrigger("Broken");
        animator.SetTrigger("Hopp");
        host.Wait(1);
        animator.SetTrigger("Hop");
        host.Wait(1.5);

        Assert.Equal(["hop", "rest"], told);
        // The missing clip is logged first although it was triggered second, since the broken one
        // fails only when it is built.
        Assert.Collection(log.Errors, line => Assert.Contains("'Hopp'", line), line => Assert.Contains("'Animator'", line));
    }
}
