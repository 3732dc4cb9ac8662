namespace Kestova.Music;

/// <summary>Synthesises struck instruments (wood, metal, thick strings) as a few sine partials, each with its own decay.</summary>
static class StruckInstruments
{
    const int Rate = Recording.Rate;

    /// <param name="attack">The attack time in seconds; longer for a softer mallet.</param>
    /// <param name="knock">The level of the mallet's impact noise.</param>
    /// <param name="tones">The partials: frequency ratio, level, and decay time in seconds around middle C.</param>
    public static double[] Strike(Touch touch, double attack, double knock, params (double Multiple, double Loudness, double Seconds)[] tones)
    {
        var slowness = Math.Clamp(Math.Sqrt(262 / touch.Pitch), 0.4, 1.5);
        var sound = new double[(int)(tones.Max(static tone => tone.Seconds) * 1.2 * slowness * Rate)];
        foreach (var (multiple, loudness, seconds) in tones)
        {
            var pitch = touch.Pitch * multiple;
            if (pitch > 16_000) continue;
            // A harder blow is brighter, not only louder.
            var strength = loudness * touch.Strength * (multiple > 1 ? touch.Strength : 1);
            var fall = Math.Pow(10, -3 / (seconds * slowness * Rate));
            for (var i = 0; i < sound.Length; i++, strength *= fall) sound[i] += strength * Math.Sin(Math.Tau * pitch * i / Rate);
        }

        var mallet = Filter.Band(Math.Min(touch.Pitch * 4, 5000), 0.8);
        for (var i = 0; i < sound.Length; i++)
        {
            if (i < Rate / 50) sound[i] += knock * touch.Strength * 4 * mallet.Next(touch.RandomSource.NextDouble() - 0.5) * Math.Exp(-i / (0.003 * Rate));
            sound[i] *= Math.Min(1, i / (attack * Rate)) * Math.Min(1, (sound.Length - i) / (0.02 * Rate));
        }

        return sound;
    }
}
