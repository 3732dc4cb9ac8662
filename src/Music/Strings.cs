namespace Kestova.Music;

/// <summary>Plucked strings: a short noise that runs along the string and loses its edges on every round.</summary>
static class Strings
{
    const int Rate = Recording.Rate;

    /// <param name="seconds">How long the string rings around middle C.</param>
    /// <param name="softness">How much of its edge a round takes off, up to 0.5.</param>
    public static double[] Pluck(Touch touch, double seconds, double softness)
    {
        var ring = seconds * Math.Clamp(Math.Sqrt(262 / touch.Pitch), 0.5, 1.4);
        var round = Rate / touch.Pitch - softness;
        var whole = (int)(round - 0.5);
        // The rest of the round, less than a sample or two, is made by a filter that delays without dulling.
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

    /// <summary>What a soft finger makes of the string, a fifth of its length from the bridge: fewer overtones the higher they are.</summary>
    static double[] Finger(Touch touch, int length)
    {
        var wire = new double[length];
        var overtones = Math.Min(length / 2, (int)(7000 / touch.Pitch) + 1);
        for (var k = 1; k <= overtones; k++)
        {
            var loudness = 0.6 * touch.Strength * Math.Sin(Math.PI * k / 5) / k * Math.Exp(-k * touch.Pitch / (3000 * touch.Strength));
            var start = touch.Chance.NextDouble();
            for (var i = 0; i < length; i++) wire[i] += loudness * Math.Sin(Math.Tau * (k * (double)i / length + start));
        }

        return wire;
    }
}
