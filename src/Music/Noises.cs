namespace Kestova.Music;

/// <summary>Synthesises ambient sounds and noise effects.</summary>
static class Noises
{
    const int Rate = Recording.Rate;

    /// <summary>A drop of water, or a cork: its pitch leaps up as it bursts.</summary>
    public static double[] Drop(Touch touch)
    {
        var sound = new double[(int)(0.16 * Rate)];
        var phase = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Rate;
            phase += touch.Pitch * (1 + 0.9 * Math.Min(1, time / 0.07)) / Rate;
            sound[i] = touch.Strength * Math.Sin(Math.Tau * phase)
                * Math.Min(1, time / 0.003) * Math.Exp(-time / 0.028)
                * Math.Min(1, (sound.Length - i) / (0.02 * Rate));
        }

        return sound;
    }

    /// <summary>Grass, paper or cloth that is brushed.</summary>
    public static double[] Brush(Touch touch)
    {
        var sound = new double[(int)(touch.Seconds * Rate)];
        var (first, second) = (Filter.Band(touch.Pitch, 0.9), Filter.Band(touch.Pitch * 1.3, 0.9));
        for (var i = 0; i < sound.Length; i++)
        {
            var progress = (double)i / sound.Length;
            sound[i] = touch.Strength * 3 * second.Next(first.Next(touch.RandomSource.NextDouble() - 0.5)) * Math.Sin(Math.PI * Math.Pow(progress, 0.45));
        }

        return sound;
    }
}
