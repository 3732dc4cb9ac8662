namespace Kestova.Engine;

/// <summary>
/// Everything about a kind of particles that a designer may want to change. Lengths are canvas units; where two numbers
/// stand together, each particle gets one in between.
/// </summary>
public sealed record ParticleStyle
{
    /// <summary>Each particle shows one of them. White ones take on the colours as they are.</summary>
    public required string[] Pictures { get; init; }

    /// <summary>Each particle has one of them.</summary>
    public Color[] Colors { get; init; } = [Color.White];

    /// <summary>How many are thrown at once when it starts.</summary>
    public int Burst { get; init; }

    /// <summary>How many follow in a second.</summary>
    public float Stream { get; init; }

    /// <summary>How long the stream lasts, if nobody stops it.</summary>
    public float StreamSeconds { get; init; } = float.PositiveInfinity;

    public (float Min, float Max) Life { get; init; } = (1, 1);

    public (float Min, float Max) Size { get; init; } = (30, 30);

    public (float Min, float Max) Speed { get; init; }

    /// <summary>The middle of where they fly, in degrees: 0 is right, 90 up.</summary>
    public float Direction { get; init; } = 90;

    /// <summary>How many degrees their ways open; 360 throws them all around.</summary>
    public float Spread { get; init; } = 360;

    /// <summary>How much faster they fall in each second; below zero they rise.</summary>
    public float Gravity { get; init; }

    /// <summary>How the air holds them back: 1 takes about two thirds of the speed within a second, 5 almost all.</summary>
    public float Drag { get; init; }

    /// <summary>In degrees a second. Those that turn start at any angle, the others stand upright.</summary>
    public (float Min, float Max) Turn { get; init; }

    /// <summary>Turns over in the air as paper does.</summary>
    public bool Flutters { get; init; }

    /// <summary>What becomes of the size in the course of a life, in even steps: [0, 1, 0] grows and shrinks again.</summary>
    public float[] Growth { get; init; } = [1];

    /// <summary>What the colour is multiplied with in the course of a life, in even steps.</summary>
    public Color[] Fading { get; init; } = [Color.White];
}
