/*
 * Builds each sound by adding sine waves at whole multiples of the pitch, then shapes it with
 * Swell. Both instruments make their buffer longer than the note by at least the fall time they
 * give to Swell, so that the release reaches zero before the buffer ends. Random draws come from
 * the touch's generator, which Studio shares among all notes, so another number of draws here
 * would alter later notes too.
 */
namespace Kestova.Music;

/// <summary>Synthesises sustained instruments.</summary>
static class SustainedInstruments
{
    const int Rate = Recording.Rate;

    static readonly double[] flute = [1, 0.28, 0.09, 0.03, 0.012];
    static readonly double[] bowed = [1, 0.45, 0.28, 0.15, 0.09, 0.05, 0.03];

    /// <summary>A wooden flute, with some breath in it and a vibrato that comes late.</summary>
    public static double[] Flute(Touch touch)
    {
        var sound = new double[(int)((touch.Seconds + 0.12) * Rate)];
        var breath = Filter.Band(touch.Pitch * 2, 1.5);
        // The phase, in turns, is summed sample by sample because the pitch keeps changing.
        var (phase, sway, speed) = (0.0, touch.RandomSource.NextDouble(), 4.7 + 0.5 * touch.RandomSource.NextDouble());
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Rate;
            // The vibrato is absent until 0.25 s and full from 0.75 s.
            var vibrato = Math.Clamp((time - 0.25) / 0.5, 0, 1) * Math.Sin(Math.Tau * (speed * time + sway));
            // The pitch slides up to the note from slightly below.
            phase += touch.Pitch * (1 + 0.0035 * vibrato - 0.012 * Math.Exp(-time / 0.025)) / Rate;
            var tone = 0.0;
            for (var k = 0; k < flute.Length; k++)
                tone += flute[k] * (k == 0 ? 1 : touch.Strength * (1 + 0.3 * vibrato)) * Math.Sin(Math.Tau * (k + 1) * phase);
            var air = breath.Next(touch.RandomSource.NextDouble() - 0.5) * (0.16 + 0.5 * Math.Exp(-time / 0.03));
            sound[i] = (tone * (1 + 0.08 * vibrato) + air) * 0.6 * touch.Strength * Swell(time, touch.Seconds, 0.045, 0.1);
        }

        return sound;
    }

    /// <summary>Three soft violins, slightly detuned from each other.</summary>
    public static double[] Strings(Touch touch)
    {
        var sound = new double[(int)((touch.Seconds + 0.8) * Rate)];
        foreach (var detune in (double[])[0.9975, 1, 1.0028])
        {
            // Each violin starts at its own phase. At 440 Hz the outer two play about 438.9 and
            // 441.2 Hz.
            var start = touch.RandomSource.NextDouble();
            for (var k = 0; k < bowed.Length; k++)
                for (var i = 0; i < sound.Length; i++)
                    sound[i] += bowed[k] / 3 * Math.Sin(Math.Tau * (k + 1) * (start + touch.Pitch * detune * i / Rate));
        }

        for (var i = 0; i < sound.Length; i++) sound[i] *= 0.4 * touch.Strength * Swell((double)i / Rate, touch.Seconds, 0.35, 0.8);
        return sound;
    }

    /// <summary>
    /// Takes the lower of a rising and a falling ramp, so a note shorter than the rise never
    /// reaches full level. The cubic rounds the corners: 0.25 becomes about 0.16.
    /// </summary>
    static double Swell(double time, double seconds, double rise, double fall)
    {
        var part = Math.Min(Math.Min(1, time / rise), Math.Clamp((seconds + fall - time) / fall, 0, 1));
        return part * part * (3 - 2 * part);
    }
}
