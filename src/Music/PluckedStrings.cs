namespace Kestova.Music;

/// <summary>Synthesises plucked strings: a noise burst circulates in a delay line and is low-pass filtered on each pass.</summary>
static class PluckedStrings
{
    const int Rate = Recording.Rate;

    /// <param name="seconds">How long the string rings around middle C.</param>
    /// <param name="softness">The strength of the low-pass filter on each pass, up to 0.5.</param>
    public static double[] Pluck(Touch touch, double seconds, double softness)
    {
        var ring = seconds * Math.Clamp(Math.Sqrt(262 / touch.Pitch), 0.5, 1.4);
        var round = Rate / touch.Pitch - softness;
        var whole = (int)(round - 0.5);
        // An all-pass filter supplies the fractional part of the delay without damping the tone.
        var rest = round - whole;
        var delay = (1 - rest) / (1 + rest);
        var kept = Math.Pow(10, -3 / (touch.Pitch * ring));
        var wire = Finger(touch, whole);
        var sound = new double[(int)(ring * Rate)];
        var (low, high) = (Filter.Band(115, 2), Filter.Band(235, 3));
        var (last, lastIn, lastOut) = (0.0, 0.0, 0.0);
        for (var i = 0; i < sound.Length; i++)
        {
            var here = wire[i % whole];
            var soft = kept * ((1 - softness) * here + softness * last);
            last = here;
            lastOut = delay * (soft - lastOut) + lastIn;
            lastIn = soft;
            wire[i % whole] = lastOut;
            var body = 0.5 * low.Next(here) + 0.4 * high.Next(here);
            sound[i] = (here + body) * Math.Min(1, i / (0.001 * Rate)) * Math.Min(1, (sound.Length - i) / (0.1 * Rate));
        }

        return sound;
    }

    /// <summary>The initial waveform of a soft pluck at a fifth of the string's length: higher harmonics are weaker.</summary>
    static double[] Finger(Touch touch, int length)
    {
        var wire = new double[length];
        var overtones = Math.Min(length / 2, (int)(7000 / touch.Pitch) + 1);
        for (var k = 1; k <= overtones; k++)
        {
            var loudness = 0.6 * touch.Strength * Math.Sin(Math.PI * k / 5) / k * Math.Exp(-k * touch.Pitch / (3000 * touch.Strength));
            var start = touch.RandomSource.NextDouble();
            for (var i = 0; i < length; i++) wire[i] += loudness * Math.Sin(Math.Tau * (k * (double)i / length + start));
        }

        return wire;
    }
}
