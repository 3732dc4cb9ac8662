namespace Kestova.Music;

/// <summary>A biquad filter.</summary>
sealed class Filter(double now, double before, double beforeThat, double back, double backThat)
{
    double first, second;

    /// <summary>A band-pass filter; a higher sharpness narrows it.</summary>
    public static Filter Band(double pitch, double sharpness)
    {
        var turn = Math.Tau * pitch / Recording.Rate;
        var width = Math.Sin(turn) / (2 * sharpness);
        return new(width / (1 + width), 0, -width / (1 + width), -2 * Math.Cos(turn) / (1 + width), (1 - width) / (1 + width));
    }

    public double Next(double sample)
    {
        var result = now * sample + first;
        first = before * sample - back * result + second;
        second = beforeThat * sample - backThat * result;
        return result;
    }
}
