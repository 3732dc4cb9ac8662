/*
 * Counts how many pictures the stage draws while the application is loading, by stepping simulated
 * frames of a sixtieth of a second and asking for a redraw in each.
 */
namespace Kestova.Engine.Tests;

public sealed class LoadingFramesTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void ALoadingGameIsSeldomDrawnUntilItEndsOrGoesOnForTooLong()
    {
        var application = host.Stage.Application;
        application.BeginLoading();
        Assert.InRange(PicturesIn(seconds: 1), 4, 5);
        application.EndLoading();
        Assert.Equal(60, PicturesIn(seconds: 1));

        application.BeginLoading();
        // These two seconds go uncounted. In the third, loading is still on, yet the full 60
        // pictures are expected again.
        PicturesIn(seconds: 2);
        Assert.Equal(60, PicturesIn(seconds: 1));
    }

    /// <summary>Every frame has something new to show.</summary>
    int PicturesIn(int seconds)
    {
        var pictures = 0;
        for (var frame = 0; frame < 60 * seconds; frame++)
        {
            host.Time.Advance(TimeSpan.FromSeconds(1 / 60d));
            host.Stage.Redraw();
            host.Stage.Frame(_ => pictures++);
        }

        return pictures;
    }
}
