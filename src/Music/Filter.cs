namespace Kestova.Music;

/// <summary>A biquad filter, whose coefficients have their usual names.</summary>
sealed class Filter(double b0, double b1, double b2, double a1, double a2)
{
    double delay1, delay2;

    /// <summary>A band-pass filter; a higher sharpness narrows it.</summary>
    public static Filter Band(double pitch, double sharpness)
    {
        var omega = Math.Tau * pitch / Recording.Rate;
        var alpha = Math.Sin(omega) / (2 * sharpness);
        return new(alpha / (1 + alpha), 0, -alpha / (1 + alpha), -2 * Math.Cos(omega) / (1 + alpha), (1 - alpha) / (1 + alpha));
    }

    public double Next(double sample)
    {
        var result = b0 * sample + delay1;
        delay1 = b1 * sample - a1 * result + delay2;
        delay2 = b2 * sample - a2 * result;
        return result;
    }
}
