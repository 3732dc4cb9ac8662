namespace Kestova.Engine;

/// <summary>The settings of a particle effect. Lengths are in canvas units; each particle gets a random value from each range.</summary>
public sealed record ParticleStyle
{
    /// <summary>Each particle shows a random one. White pictures take the particle's colour exactly.</summary>
    public required string[] Pictures { get; init; }

    /// <summary>Each particle gets one of these colours.</summary>
    public Color[] Colors { get; init; } = [Color.White];

    /// <summary>The number of particles emitted at the start.</summary>
    public int Burst { get; init; }

    /// <summary>Particles emitted per second after the burst.</summary>
    public float Stream { get; init; }

    /// <summary>How long particles are emitted, unless the emitter is stopped earlier.</summary>
    public float StreamSeconds { get; init; } = float.PositiveInfinity;

    public (float Min, float Max) Life { get; init; } = (1, 1);

    public (float Min, float Max) Size { get; init; } = (30, 30);

    public (float Min, float Max) Speed { get; init; }

    /// <summary>The mean direction in degrees: 0 is right, 90 up.</summary>
    public float Direction { get; init; } = 90;

    /// <summary>The angle of the emission cone in degrees; 360 emits in all directions.</summary>
    public float Spread { get; init; } = 360;

    /// <summary>Downward acceleration; negative values make particles rise.</summary>
    public float Gravity { get; init; }

    /// <summary>Air resistance: 1 removes about two thirds of the speed per second, 5 almost all.</summary>
    public float Drag { get; init; }

    /// <summary>Rotation speed in degrees a second. Rotating particles start at a random angle, the others upright.</summary>
    public (float Min, float Max) Turn { get; init; }

    /// <summary>Whether particles flip as they fall, like confetti.</summary>
    public bool Flutters { get; init; }

    /// <summary>Size over lifetime, as evenly spaced keys: [0, 1, 0] grows and shrinks again.</summary>
    public float[] Growth { get; init; } = [1];

    /// <summary>Colour multiplier over lifetime, as evenly spaced keys.</summary>
    public Color[] Fading { get; init; } = [Color.White];
}
