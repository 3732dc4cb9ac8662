namespace Kestova.Engine.Tests;

public sealed class LifecycleTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> story = [];

    Node Root => host.Stage.Root;

    public void Dispose() => host.Dispose();

    [Fact]
    public void EverythingOfATreeIsCreatedBeforeAnyOfItStarts()
    {
        Root.Add(new Node("Parent") { new CallbackRecorder("parent", story), new Node("Child") { new CallbackRecorder("child", story) } });
        Assert.Equal(["parent created", "parent enabled", "child created", "child enabled"], Retell());

        host.Frames();
        Assert.Equal(["parent started", "child started", "parent update", "child update", "parent late", "child late"], Retell());

        host.Frames();
        Assert.Equal(["parent update", "child update", "parent late", "child late"], Retell());
    }

    [Fact]
    public void WhatComesInTheMiddleOfAFrameStartsBeforeItsFirstStep()
    {
        Motions.After(0, () => Root.Add(new Node("Late") { new CallbackRecorder("late one", story) }));
        host.Frames();
        Assert.Equal(["late one created", "late one enabled", "late one started", "late one late"], Retell());
    }

    [Fact]
    public void AnInactiveTreeIsCreatedWhenItIsFirstSwitchedOn()
    {
        var popup = new Node("Popup") { new Node("Content") { new CallbackRecorder("content", story) } };
        popup.Active = false;
        Root.Add(popup);
        host.Frames();
        Assert.Empty(Retell());

        popup.Active = true;
        popup.Active = false;
        popup.Active = true;
        Assert.Equal(["content created", "content enabled", "content disabled", "content enabled"], Retell());
    }

    [Fact]
    public void ADestroyedNodeIsGoneAtOnceAndLeavesAtTheEndOfTheFrame()
    {
        var list = new Node("List") { new Node("Old") { new CallbackRecorder("old", story) } };
        Root.Add(list);
        var old = list.Get<CallbackRecorder>() ?? list.GetBelow<CallbackRecorder>()!;
        Retell();

        list.Clear();
        list.Add(new Node("New") { new CallbackRecorder("new", story) });

        Assert.Equal(["old disabled", "new created", "new enabled"], Retell());
        Assert.False(old.Exists);
        Assert.Null(list.Find("Old"));
        Assert.Single(list.AllBelow<CallbackRecorder>());
        Assert.Equal(2, list.Children.Count);

        host.Frames();
        Assert.Equal("old destroyed", Retell()[^1]);
        Assert.Equal("New", Assert.Single(list.Children).Name);

        old.Node.Active = false;
        old.Node.MoveToFront();
        old.Node.Destroy();
        Assert.Single(list.Children);
    }

    public static TheoryData<string> Interferences =>
    [
        "switch off", "destroy", "move away", "move to the front", "switch off and on",
        "add a sibling", "add a child", "remove itself", "throw",
    ];

    /// <summary>
    /// Whatever a component does to its node during activation, its siblings are activated once, and it runs only if still active.
    /// </summary>
    [Theory]
    [MemberData(nameof(Interferences))]
    public void CallbacksMayChangeTheTreeThatWakes(string what)
    {
        using var errors = new LogReader();
        var asleep = new Node("Asleep") { Active = false };
        Root.Add(asleep);
        var first = new Node("First");
        var parent = new Node("Parent")
        {
            first,
            new Node("Second") { new CallbackRecorder("second", story) },
            new Node("Third") { new CallbackRecorder("third", story) },
        };
        var meddler = first.With(new CallbackRecorder("first", story) { WhenCreated = () => Interfere(what, first, parent, asleep) });

        Root.Add(parent);
        host.Frames();

        var isStill = what is not ("switch off" or "destroy" or "move away" or "remove itself");
        Assert.Equal(isStill, meddler.IsRunning);
        Assert.Equal(isStill ? 1 : 0, story.Count(line => line == "first update"));
        foreach (var sibling in (string[])["second", "third"])
        {
            Assert.Equal(
                [$"{sibling} created", $"{sibling} enabled", $"{sibling} started", $"{sibling} update", $"{sibling} late"],
                story.Where(line => line.StartsWith(sibling, StringComparison.Ordinal)));
        }

        Assert.Equal(what == "add a sibling" || what == "add a child" ? 1 : 0, story.Count(line => line == "newcomer update"));
        Assert.Equal(what == "throw" ? ["Created of CallbackRecorder on 'Parent/First' failed"] : [], errors.Errors);
    }

    [Fact]
    public void WhatIsTakenOutOfATreeWhileItFallsAsleepGoesOn()
    {
        var shelter = new Node("Shelter");
        var saved = new Node("Saved") { new CallbackRecorder("saved", story) };
        var parent = new Node("Parent") { new Node("Saver") { new CallbackRecorder("saver", story) { WhenDisabled = () => shelter.Add(saved) } }, saved };
        Root.Add(shelter);
        Root.Add(parent);

        parent.Destroy();
        host.Frames();

        Assert.True(saved.IsLive);
        Assert.Contains("saved update", Retell());
    }

    [Fact]
    public void ARoutineEndsWithItsNodeAndDoesNotStartOnASleepingOne()
    {
        var node = new Node("Host");
        Root.Add(node);
        var routine = node.Run(Tick());
        host.Frames(2);
        node.Active = false;
        Assert.False(routine.IsRunning);
        Assert.False(node.Run(Tick()).IsRunning);
        host.Frames(2);
        Assert.Equal(["tick", "tick", "tick"], Retell());

        IEnumerator<Wait> Tick()
        {
            while (true)
            {
                story.Add("tick");
                yield return Wait.NextFrame;
            }
        }
    }

    [Fact]
    public void AComponentBelongsToOneNodeAndANodeNeverToItself()
    {
        var component = new CallbackRecorder("one", story);
        var (outer, inner, gone) = (new Node("Outer") { component }, new Node("Inner"), new Node("Gone"));
        outer.Add(inner);
        gone.Destroy();
        Assert.Throws<InvalidOperationException>(() => inner.Add(component));
        Assert.Throws<InvalidOperationException>(() => inner.Add(outer));
        Assert.Throws<InvalidOperationException>(() => gone.Add(inner));
        Assert.Equal(outer, inner.Parent);
    }

    void Interfere(string what, Node node, Node parent, Node asleep)
    {
        switch (what)
        {
            case "switch off": node.Active = false; break;
            case "destroy": node.Destroy(); break;
            case "move away": asleep.Add(node); break;
            case "move to the front": node.MoveToFront(); break;
            case "switch off and on": (node.Active, node.Active) = (false, true); break;
            case "add a sibling": parent.Add(new Node("Newcomer") { new CallbackRecorder("newcomer", story) }); break;
            case "add a child": node.Add(new Node("Newcomer") { new CallbackRecorder("newcomer", story) }); break;
            case "remove itself": node.Get<CallbackRecorder>()!.Destroy(); break;
            case "throw": throw new InvalidOperationException("as asked");
        }
    }

    /// <summary>Returns the events recorded since the last call.</summary>
    List<string> Retell()
    {
        var news = story.ToList();
        story.Clear();
        return news;
    }
}
