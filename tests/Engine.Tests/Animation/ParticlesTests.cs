/*
 * Tests particles mostly by counting how many frames the stage really draws, since it skips
 * drawing when nothing has changed. Show puts the particles on a fresh canvas, and DrawnFrames
 * advances the time by a sixtieth of a second a frame and counts the calls to draw. Other tests
 * compare pixels and allocated bytes.
 */
using SkiaSharp;

namespace Kestova.Engine.Tests;

public sealed class ParticlesTests : IDisposable
{
    static readonly ParticleStyle sparks = new()
    {
        Pictures = ["✨", "⭐"],
        Colors = ["#FF0000", "#00FF00"],
        Burst = 20,
        Life = (0.5f, 1),
        Size = (20, 60),
        Speed = (100, 900),
        Drag = 2,
        Turn = (-90, 90),
        Growth = [1, 0],
    };

    static readonly ParticleStyle glow = sparks with { Burst = 0, Stream = 30, Gravity = -100 };

    readonly HeadlessHost host = new();
    readonly SKSurface screen = SKSurface.Create(new SKImageInfo(720, 1280));

    public void Dispose()
    {
        screen.Dispose();
        host.Dispose();
    }

    [Fact]
    public void ABurstIsDrawnUntilTheLastSparkIsGone()
    {
        var particles = Show(sparks);
        Assert.Equal(0, DrawnFrames(30));

        particles.Play();
        Assert.Equal(20, DrawnFrames(20));
        Assert.True(particles.IsPlaying);

        // Sparks live for 0.5 to 1 second, or 30 to 60 frames. With the 20 frames drawn above, the
        // range allows 31 to 61 in all.
        Assert.InRange(DrawnFrames(60), 11, 41);
        Assert.False(particles.IsPlaying);
        Assert.Equal(0, DrawnFrames(30));
    }

    [Fact]
    public void AStreamFlowsWhileItIsOnAndThinsOutWhenStopped()
    {
        var particles = Show(glow);
        particles.Play();
        host.Wait(5);
        Assert.True(particles.IsPlaying);

        particles.On = false;
        // One frame is drawn to take the sparks off the screen, and then nothing changes any more.
        Assert.Equal(1, DrawnFrames(30));
        particles.On = true;
        Assert.Equal(30, DrawnFrames(30));

        particles.Stop();
        host.Wait(0.1);
        // Sparks already thrown live on for up to a second after the stream has stopped, whereas
        // Clear below removes them at once.
        Assert.True(particles.IsPlaying);
        host.Wait(1);
        Assert.False(particles.IsPlaying);

        particles.Play();
        host.Wait(1);
        particles.Stop();
        particles.Clear();
        Assert.False(particles.IsPlaying);
    }

    [Fact]
    public void TheSameSeedThrowsTheSameSparksAndLeavesTheGamesChanceAlone()
    {
        byte[] Play(int frames, out int chance)
        {
            host.Stage.Root.Clear();
            host.Stage.RandomSource = new(7);
            Show(sparks).Play();
            host.Frames(frames);
            chance = host.Stage.RandomSource.Range(0, 1000);
            using var picture = host.Draw();
            return picture.PeekPixels().GetPixelSpan().ToArray();
        }

        var first = Play(12, out var early);
        // Some bytes must lie between the extremes, or two pictures without any sparks would pass
        // as equal.
        Assert.Contains(first, value => value is not (0 or 255));
        Assert.Equal(first, Play(12, out _));
        Assert.NotEqual(first, Play(14, out var late));
        // Both runs start from the same seed, so equal numbers after 12 and 14 frames show that
        // the extra frames took none from the stage's source.
        Assert.Equal(early, late);
    }

    [Fact]
    public void AHundredOfThemFlyWithoutAByteForEach()
    {
        // A life of nine seconds outlasts the whole test, so the hundred sparks are all still
        // there while the bytes are counted.
        var particles = Show(glow with { Burst = 100, Life = (9, 9) });
        particles.Play();
        host.Frames(60);
        // Draws before the count starts, so that what the first drawing allocates is left out.
        DrawnFrames(2);

        var before = GC.GetAllocatedBytesForCurrentThread();
        var frames = DrawnFrames(30);

        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / frames, 0, 99);
    }

    Particles Show(ParticleStyle style)
    {
        var particles = new Particles(style);
        host.Stage.Root.Add(new Node("Screen") { new Canvas(new(720, 1280)), new Node("Particles") { particles } });
        // Uses up the frame that the new nodes need, so a test starts counting from a still
        // screen.
        DrawnFrames(1);
        return particles;
    }

    int DrawnFrames(int frames)
    {
        var drawn = 0;
        Action<Action<SKCanvas>> draw = paint =>
        {
            drawn++;
            paint(screen.Canvas);
        };
        for (; frames > 0; frames--)
        {
            host.Time.Advance(TimeSpan.FromSeconds(1 / 60.0));
            host.Stage.Frame(draw);
        }

        return drawn;
    }
}
