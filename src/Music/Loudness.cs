namespace Kestova.Music;

/// <summary>Measures perceived loudness (ITU-R BS.1770): high frequencies weigh more than low ones, and silence is ignored.</summary>
static class Loudness
{
    const int Rate = Recording.Rate;

    public static double Decibels(double value) => 20 * Math.Log10(value);

    /// <summary>Returns the loudness in LUFS. A short effect is measured at its loudest moment, which is how it is perceived.</summary>
    public static double Of(Recording recording)
    {
        var isEffect = recording.Seconds < 5;
        var window = isEffect ? Rate * 3 / 20 : Rate * 2 / 5;
        var (left, right) = (Weigh(recording.Left), Weigh(recording.Right));
        var powers = new List<double>();
        for (var start = 0; start == 0 || start + window <= left.Length; start += window / 4)
            powers.Add((Power(left, start, window) + Power(right, start, window)) / window);
        if (isEffect) return Level(powers.Max());
        var audible = powers.Where(static power => Level(power) > -70).DefaultIfEmpty(1e-9).ToList();
        return Level(audible.Where(power => power > audible.Average() / 10).Average());
    }

    static double Level(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    static double Power(double[] samples, int start, int length) => samples.Skip(start).Take(length).Sum(static sample => sample * sample);

    static double[] Weigh(double[] samples)
    {
        var head = new Filter(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
        var low = new Filter(1, -2, 1, -1.99004745483398, 0.99007225036621);
        return [.. samples.Select(sample => low.Next(head.Next(sample)))];
    }
}
