/*
 * Checks how often the pacer lets a picture be drawn, with no real waiting. The field now is a
 * simulated time that Run moves on, either to the next frame that is due or by the cost of a
 * picture. Successive calls of Run therefore continue one timeline, and an earlier one can let the
 * pacer settle before a later one counts.
 */
namespace Kestova.Engine.Tests;

public class FramePacerTests
{
    readonly FramePacer pacer = new();
    TimeSpan now;

    [Theory]
    [InlineData(15, true, false, 1, 10, 20)]
    [InlineData(15, false, false, 1, 1, 5)]
    [InlineData(15, true, true, 1, 10, 20)] // A motion that never stops restarting is an idle one.
    [InlineData(15, true, false, 50, 3, 6)] // This machine reaches only 20 pictures a second.
    [InlineData(31, true, false, 1, 3, 5)]
    public void DrawsFewPicturesWhenLeftAlone(int seconds, bool isFocused, bool hasMotion, int costMilliseconds, int least, int most)
    {
        pacer.IsFocused = isFocused;
        pacer.Wake(now);
        Run(seconds, hasMotion, cost: costMilliseconds);
        Assert.InRange(Run(10, hasMotion, cost: costMilliseconds), least, most);
    }

    [Fact]
    public void GivesInputAndMotionsTheFullRate()
    {
        Run(30);
        now += TimeSpan.FromMilliseconds(1);
        pacer.Wake(now);
        // After 30 idle seconds the next frame could be far off; waking must make it due at once.
        Assert.True(pacer.NextFrame <= now);
        Assert.InRange(Run(1), 59, 62);
        Assert.InRange(Run(20, isPointerDown: true), 59, 61);
        Run(30);
        Assert.InRange(Run(5, hasMotion: true), 57, 61);
    }

    [Fact]
    public void OnlyVisibleTweensThatEndAreMotions()
    {
        var node = new Node("Thing", Layout.Size(10, 10));
        using var host = Screenshots.Show(node);
        node.RotateBy(90, 1).Loop();
        // Neither a turn that loops for ever nor a mere delay may keep the full rate going.
        Motions.After(5, static () => { });
        host.Frames(2);
        Assert.False(host.Stage.HasMotion);
        node.ScaleTo(2, 1);
        host.Frames(2);
        Assert.True(host.Stage.HasMotion);
    }

    /// <summary>Returns the frames drawn per second. No frame may be so long that the clock would clamp it.</summary>
    double Run(double seconds, bool hasMotion = false, bool isPointerDown = false, int cost = 1)
    {
        var pictures = 0;
        for (var end = now + TimeSpan.FromSeconds(seconds); now < end;)
        {
            Assert.True(pacer.NextFrame - now < TimeSpan.FromSeconds(1 / 3d));
            // This jump stands in for sleeping. Without it only pictures would take time, so a
            // frame that draws nothing relies on the pacer to name a later one.
            if (pacer.NextFrame > now) now = pacer.NextFrame;
            if (pacer.BeginFrame(now))
            {
                pictures++;
                // Arguments are evaluated from left to right, so the pacer gets the start of the
                // drawing first and then its end.
                pacer.Drew(now, now += TimeSpan.FromMilliseconds(cost));
            }

            pacer.EndFrame(now, hasMotion, isPointerDown);
        }

        return pictures / seconds;
    }
}
