/*
 * Adds reverb to a recording in place, in one pass over its samples. Each delay line is read and
 * rewritten at the same slot, so a value returns after exactly that line's length. It is then
 * damped, mixed with the other lines and stored again together with new input.
 */
namespace Kestova.Music;

/// <summary>A small-room reverb: a feedback network of eight delay lines.</summary>
static class Reverb
{
    const int Rate = Recording.Rate;

    /// <summary>The delay lengths in samples; coprime, to avoid resonances.</summary>
    static readonly int[] delays = [1423, 1709, 1997, 2311, 2617, 2909, 3203, 3571];

    public static void Add(Recording recording, ReverbSettings settings)
    {
        var lines = delays.Select(static delay => new double[delay]).ToArray();
        // A line loses 60 dB in Echo seconds: with Echo = 0.5, the 1423-sample line keeps about
        // 0.664 on each pass.
        var kept = delays.Select(delay => Math.Pow(10, -3.0 * delay / Rate / settings.Echo)).ToArray();
        var dull = new double[delays.Length];
        var back = new double[delays.Length];
        // Low frequencies are filtered out, since they make the reverb rumble.
        var (lowLeft, lowRight) = (0.0, 0.0);
        var low = Math.Tau * 220 / Rate;
        for (var i = 0; i < recording.Length; i++)
        {
            lowLeft += (recording.Left[i] - lowLeft) * low;
            lowRight += (recording.Right[i] - lowRight) * low;
            for (var line = 0; line < delays.Length; line++)
            {
                dull[line] += (lines[line][i % delays[line]] - dull[line]) * 0.45;
                back[line] = dull[line] * kept[line];
            }

            // This is twice the mean; subtracting it from each line mixes the lines without
            // changing their total energy.
            var mean = back.Sum() * 2 / delays.Length;
            for (var line = 0; line < delays.Length; line++)
                lines[line][i % delays[line]] = back[line] - mean + (line % 2 == 0 ? recording.Left[i] - lowLeft : recording.Right[i] - lowRight) * 0.5;
            // The output is added last because the loop above needs the dry input.
            recording.Left[i] += settings.Share * (back[0] + back[2] - back[4] + back[6]);
            recording.Right[i] += settings.Share * (back[1] - back[3] + back[5] + back[7]);
        }
    }
}
