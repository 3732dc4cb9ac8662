/*
 * Checks that a picture shows its sprites in turn for the given time each, starts over while
 * rounds remain, and otherwise stays on the last one and reports that it is done.
 */
namespace Kestova.Engine.Tests;

public sealed class FramesTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly Sprite[] frames = [.. "abcd".Select(name => new Sprite($"{name}", new(10), static _ => { }))];

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(1, "abcdddd", true)]
    [InlineData(int.MaxValue, "abcdabc", false)]
    public void EachFrameStandsForItsTime(int rounds, string expected, bool isDone)
    {
        var wasDone = false;
        var picture = new Picture((Sprite?)null);
        host.Stage.Root.Add(new Node("Spark") { picture });
        picture.ShowFrames(frames, 0.1f).Loop(rounds).OnDone(() => wasDone = true);

        var shown = "";
        // Shifts the samples to 0.05, 0.15 and so on, into the middle of a sprite's time instead
        // of its change.
        host.Wait(0.05);
        foreach (var _ in expected)
        {
            shown += picture.Sprite?.Name;
            host.Wait(0.1);
        }

        Assert.Equal(expected, shown);
        Assert.Equal(isDone, wasDone);
    }
}
