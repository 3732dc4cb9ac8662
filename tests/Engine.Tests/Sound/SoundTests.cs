/*
 * Plays recordings on a headless host and compares the samples that host.Listen returns with
 * computed sine waves, at 48,000 samples a second. Other tests follow the position of the source,
 * read a decoding buffer directly, or count log lines when a recording or the loudspeakers are
 * missing. Time passes only when a test listens, waits or steps frames, except for decoding and
 * the audio device, which are polled with a time limit.
 */
using System.Numerics;

namespace Kestova.Engine.Tests;

/// <summary>
/// Listens to three recordings: "tone" is a sine of 480 Hz at 48 kHz, "left" one of 440 Hz at 44.1 kHz in the left
/// channel alone; both last 0.1 seconds. "long" is one of 437.5 Hz at 44.1 kHz that lasts 4 seconds, too long to be kept
/// whole. All are half as loud as can be and end with a whole wave.
/// </summary>
public sealed class SoundTests : IDisposable
{
    readonly HeadlessHost host = new(content: Path.Combine(AppContext.BaseDirectory, "Sound"));
    readonly SoundSource source = new();

    Sounds Sounds => host.Stage.Sounds;

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The durations make each recording repeat: 0.55 seconds are five and a half rounds of 0.1,
    /// and 13 are more than three rounds of 4. As a round holds whole waves, 48, 44 or 1750, one
    /// unbroken sine describes the loop, and a gap at a seam would shift all that follows.
    /// </summary>
    [Theory]
    [InlineData("tone", 480, 0.5f, 0.55)]
    [InlineData("left", 440, 0, 0.55)]
    [InlineData("long", 437.5, 0.5f, 13)]
    public void ALoopSoundsLikeOneLongRecording(string clip, double pitch, float right, double seconds)
    {
        source.Play(Sounds[clip], loop: true);

        var heard = host.Listen(seconds);

        Assert.Equal(seconds * 48_000, heard.Length, 3.0);
        for (var i = 0; i < heard.Length; i++)
        {
            var wave = (float)Math.Sin(Math.Tau * pitch * i / 48_000);
            Assert.Equal(0.5f * wave, heard[i].X, 0.02f);
            Assert.Equal(right * wave, heard[i].Y, 0.02f);
        }
    }

    /// <summary>A real audio device never waits, so decoding must start and continue by itself.</summary>
    [Fact]
    public void ALongSoundIsDecodedAheadOfItsListener()
    {
        var buffer = Sounds["long"].OpenBuffer();

        // Positions count the recording's own samples and run on past its end: 9 seconds are more
        // than two rounds of 4. The half added below falls between two samples, so At must
        // interpolate.
        for (var position = 0; position < 9 * 44_100; position += 1000)
        {
            Assert.True(SpinWait.SpinUntil(() => buffer.IsReady(position, position + 1000), TimeSpan.FromSeconds(10)));
            Assert.Equal(0.5 * Math.Sin(Math.Tau * 437.5 * (position + 0.5) / 44_100), buffer.At(position + 0.5).X, 0.02);
        }

        buffer.Close();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASoundGoesOnWithTheClockWhetherAnyoneListensOrNot(bool isHeard)
    {
        var clip = Sounds["left"];
        source.Volume = 0;
        source.Play(clip);

        Pass(0.05);
        // The position counts samples of the recording, not of the output: 0.05 seconds at 44,100
        // a second are 2205, half of the clip.
        Assert.Equal(2205, source.Position, 1.0);
        source.Pause();
        Pass(0.05);
        // Read one pass after Pause, so that a short fade-out may still move the position.
        var held = source.Position;
        Pass(0.05);
        Assert.Equal(held, source.Position);
        host.Stage.Application.Pause(true);
        source.Resume();
        Pass(0.05);
        Assert.Equal(held, source.Position);
        Assert.True(source.IsPlaying);
        host.Stage.Application.Pause(false);
        // At most 0.05 seconds of the clip are left, so 0.06 surely reach its end.
        Pass(0.06);
        Assert.False(source.IsPlaying);
        Assert.Equal(clip.Length, source.Position);

        void Pass(double seconds)
        {
            if (isHeard) Assert.All(host.Listen(seconds), static sample => Assert.Equal(Vector2.Zero, sample));
            else host.Wait(seconds);
        }
    }

    /// <summary>
    /// The last value is the peak that should remain: the recording's 0.5 times the volume. The
    /// actions take the test as an argument because this static list is made without one.
    /// </summary>
    public static TheoryData<string, Action<SoundTests>, float> Changes => new()
    {
        { "stop", static test => test.source.Stop(), 0 },
        { "pause", static test => test.source.Pause(), 0 },
        { "pause everything", static test => test.host.Stage.Application.Pause(true), 0 },
        { "mute", static test => test.source.Volume = 0, 0 },
        { "quieter", static test => test.source.Volume = 0.5f, 0.25f },
        { "fade", static test => test.source.FadeTo(0.5f, 0.1f), 0.25f },
        { "again", static test => test.source.Play(test.Sounds["left"], loop: true), 0.5f },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void NothingClicks(string change, Action<SoundTests> make, float loudness)
    {
        source.Play(Sounds["left"], loop: true);
        // Stop a third of the way into a wave, far from a zero crossing.
        var before = host.Listen(22 / 60.0);
        make(this);
        var after = host.Listen(0.35);

        Vector2[] heard = [.. before, .. after];
        // Joining both parts includes the step at the change itself. The sine moves by at most 0.5
        // * 2π * 440 / 48,000, about 0.029 a sample, whereas cutting it off here would jump by
        // about 0.43.
        var steepest = heard.Zip(heard.Skip(1), static (one, next) => Math.Abs(next.X - one.X)).Max();
        Assert.True(steepest < 0.07f, $"'{change}' jumps by {steepest}.");
        // Only the last 0.1 seconds count, when the fade is long over.
        Assert.Equal(loudness, after[^4800..].Max(static sample => sample.X), 0.02f);
    }

    [Fact]
    public void ManyLoudSoundsTogetherStayWithinBounds()
    {
        // Eight equal waves of 0.5 add up to peaks of 4, which must be brought down to 1 without
        // becoming much quieter than that.
        for (var i = 0; i < 8; i++) new SoundSource().Play(Sounds["tone"], loop: true);

        var loudest = host.Listen(0.1).Max(static sample => Math.Abs(sample.X));

        Assert.InRange(loudest, 0.95f, 1);
    }

    [Theory]
    [InlineData("nowhere")]
    [InlineData("broken")]
    public void WhatCannotBeReadIsSilentAndSaidOnce(string name)
    {
        using var log = new LogReader(name);

        source.Play(Sounds[name], loop: true);
        source.Play(Sounds[name]);
        host.Frames();

        Assert.False(source.IsPlaying);
        Assert.Equal(0, Sounds[name].Seconds);
        Assert.Single(log.Lines);
    }

    [Fact]
    public void WithoutLoudspeakersEverythingElseGoesOn()
    {
        using var log = new LogReader("loudspeakers");
        Sounds.IsAudible = true;

        source.Play(Sounds["tone"], loop: true);
        Assert.True(SpinWait.SpinUntil(() => log.Lines.Count > 0, TimeSpan.FromSeconds(10)));
        // Frames are stepped inside the condition because the position can't move without them.
        Assert.True(SpinWait.SpinUntil(() => { host.Frames(); return source.Position > 0; }, TimeSpan.FromSeconds(10)));
        source.Play(Sounds["tone"]);
        host.Wait(0.05);

        Assert.Equal(2400, source.Position, 1.0);
        Assert.Single(log.Lines);
    }

    /// <summary>Keeps the lines of the log with a word in them; other tests write to it at the same time.</summary>
    sealed class LogReader : IDisposable
    {
        readonly string word;

        public LogReader(string word)
        {
            this.word = word;
            // The event belongs to the whole process, so Dispose has to take the handler off
            // again.
            Log.Written += Read;
        }

        public List<string> Lines { get; } = [];

        public void Dispose() => Log.Written -= Read;

        void Read(LogLine line)
        {
            if (line.Text.Contains(word, StringComparison.Ordinal)) Lines.Add(line.Text);
        }
    }
}
