namespace Kestova.Music;

/// <summary>A buffer of stereo samples.</summary>
public sealed class Recording(int length)
{
    public const int Rate = 48_000;

    public double[] Left { get; private set; } = new double[length];

    public double[] Right { get; private set; } = new double[length];

    public int Length => Left.Length;

    public double Seconds => (double)Length / Rate;

    public double Peak => Math.Max(Left.Max(Math.Abs), Right.Max(Math.Abs));

    public void Scale(double factor)
    {
        foreach (var side in (double[][])[Left, Right])
            for (var i = 0; i < side.Length; i++) side[i] *= factor;
    }

    /// <summary>Truncates the recording and fades out its new end.</summary>
    public void Cut(int length, int fade)
    {
        (Left, Right) = (Left[..length], Right[..length]);
        for (var i = 0; i < fade; i++)
        {
            var rest = 0.5 - 0.5 * Math.Cos(Math.PI * i / fade);
            Left[^(i + 1)] *= rest;
            Right[^(i + 1)] *= rest;
        }
    }

    /// <summary>Mixes the tail beyond the length into the start, so that the loop is seamless.</summary>
    public void Wrap(int length)
    {
        for (var i = length; i < Length; i++)
        {
            Left[i % length] += Left[i];
            Right[i % length] += Right[i];
        }

        (Left, Right) = (Left[..length], Right[..length]);
    }
}
