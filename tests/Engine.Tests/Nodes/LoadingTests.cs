namespace Kestova.Engine.Tests;

public sealed class LoadingTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> story = [];

    Stage Stage => host.Stage;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AViewComesOnTheNextFrameToAllWhoAskedInTheirOrder()
    {
        var parent = new Node("Parent");
        Stage.Root.Add(parent);

        Stage.Root.With(new CallbackRecorder("asker", []) { WhenStarted = () => Load(load => story.Add($"first {load.View?.Parent?.Name}")) });
        var second = Load(_ => story.Add("second"));
        Load(_ => story.Add("released")).Release();
        host.Frames();
        Assert.Equal(["popup created", "popup enabled", "second"], story.Take(3));
        Assert.DoesNotContain("first Parent", story);

        host.Frames();
        Assert.Contains("first Parent", story);
        Assert.DoesNotContain("released", story);

        second.Release();
        Assert.Equal(1, parent.Children.Count(view => view.Exists));

        ViewLoad Load(Action<ViewLoad> done) =>
            Stage.Views.Load("popup", () => new Node("Popup") { new CallbackRecorder("popup", story) }, parent, done);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AViewThatFailsStillAnswers(bool hasParent)
    {
        using var errors = new LogReader();
        var parent = new Node("Parent");
        Stage.Root.Add(parent);
        if (!hasParent) parent.Destroy();

        ViewLoad? answer = null;
        Stage.Views.Load("popup", () => hasParent ? throw new InvalidOperationException("as asked") : new Node("Popup"), parent, load => answer = load);
        host.Frames();

        Assert.True(answer is { IsDone: true, View: null });
        Assert.Equal(["The view 'popup' can't be shown"], errors.Errors);
    }

    [Fact]
    public void TheNextSceneWaitsUntilItMayComeAndTakesAllButWhatStandsOnTheStageItself()
    {
        Stage.Root.Add(new Node("Hub"));
        Stage.Scenes.Add("start", () => new Node("Start") { new CallbackRecorder("start", story) });
        Stage.Scenes.Add("main", () => new Node("Main") { new CallbackRecorder("main", story) });
        Stage.Scenes.Load("start");
        host.Frames(3);
        story.Clear();

        var load = Stage.Scenes.Load("main", mayActivate: false);
        host.Frames(5);
        Assert.Equal((SceneLoad.Ready, false), (load.Progress, load.IsDone));
        Assert.DoesNotContain("main created", story);

        story.Clear();
        load.MayActivate = true;
        host.Frames();
        Assert.True(load.IsDone);
        Assert.Equal(["start update", "start disabled", "main created", "main enabled", "main started", "main late", "start destroyed"], story);
        Assert.Equal(["Hub", "Main"], Stage.Root.Children.Select(node => node.Name));
        Assert.Throws<ArgumentException>(() => Stage.Scenes.Load("nowhere"));
    }
}
