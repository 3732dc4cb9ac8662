/*
 * Decodes the Ogg Vorbis file of each entry in Tracks.tracks and checks its loudness, its silences
 * and its length, then checks the table's numbering and the length of the intro.
 */
using Kestova.Game.Audio;
using NVorbis;

namespace Kestova.Game.Tests;

/// <summary>Checks every shipped sound.</summary>
public sealed class TracksTests : GameFixture
{
    /// <summary>One decibel below full scale.</summary>
    const float Clipping = 0.89f;

    public static TheoryData<string> Names => [.. Tracks.tracks.Select(static track => track.name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void EveryTrackIsWorthHearing(string name)
    {
        using var reader = new VorbisReader(Path.Combine(Stage.Folders.Content, "sounds", $"{name}.ogg"));
        // TotalSamples counts per channel, while the buffer holds the samples of all channels
        // interleaved.
        var samples = new float[reader.TotalSamples * reader.Channels];
        var count = 0;
        while (reader.ReadSamples(samples, count, samples.Length - count) is > 0 and var more) count += more;
        var second = reader.SampleRate * reader.Channels;

        Assert.Equal(samples.Length, count);
        Assert.InRange(samples.Max(), 0.05f, Clipping);
        Assert.InRange(samples.Min(), -Clipping, -0.05f);
        // Something must be heard within the first hundredth of a second, so that a sound doesn't
        // seem late.
        Assert.Contains(samples.Take(second / 100), static sample => Math.Abs(sample) > 0.005f);
        // The last part may be shorter than a second and may fade out.
        Assert.All(samples.Chunk(second).SkipLast(1), static part => Assert.True(part.Max() > 0.005f));
    }

    /// <summary>
    /// A track's id equals its index, from 0 to 31.
    /// </summary>
    [Fact]
    public void TheNumbersFollowTheTable() => Assert.Equal(Enumerable.Range(0, 32), Tracks.tracks.Select(static track => track.id));

    [Fact]
    public void TheIntroLastsUntilTheLoopTakesOver() => Assert.InRange(SoundController.GetTrackLength(Tracks.CobbleFordIntro), 31.5f, 32.5f);
}
