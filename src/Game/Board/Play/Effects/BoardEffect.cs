/*
 * Describes short effects as data and builds nodes that play them. Each preset sets its sparks
 * and, optionally, a wave or a falling picture. Build makes a new node per call, so a shared
 * preset can play several times at once. The wave and the picture are timed as fractions of the
 * given seconds, so they end when the node is destroyed.
 */
namespace Kestova.Game.Board;

/// <summary>A short board effect: a vanishing picture, an expanding wave and particles.</summary>
sealed record BoardEffect
{
    const float Side = GameBoardConstructor.CELL_SIZE_INITIAL;

    /// <summary>The effect of a lock opening.</summary>
    public static readonly BoardEffect Unlock = new()
    {
        Picture = "lock",
        Sparks = Flying("#FFD84A", "#FFF3B8", "#C98446") with { Speed = (300, 800), Gravity = 900 },
    };

    /// <summary>The effect of an item being used up.</summary>
    public static readonly BoardEffect Puff = new()
    {
        Wave = "#FFE9B0",
        Sparks = Flying("#FFFFFF", "#FFE9B0", "#FFC95C") with { Burst = 22, Size = (30, 80) },
    };

    /// <summary>
    /// Replaces the default pictures with dots alone, and uses smaller sizes than the other
    /// presets.
    /// </summary>
    public static readonly BoardEffect Pop = new()
    {
        Wave = "#BDE8FF",
        Sparks = Flying("#FFFFFF", "#BDE8FF", "#7CCBFF") with { Pictures = ["particles/dot.svg"], Burst = 18, Size = (12, 34), Gravity = 800 },
    };

    /// <summary>
    /// Null leaves out the falling picture.
    /// </summary>
    string? Picture { get; init; }

    Color? Wave { get; init; }

    public required ParticleStyle Sparks { get; init; }

    /// <summary>Builds a node that plays the effect when it is added and then destroys itself.</summary>
    public Node Build(float seconds)
    {
        // The group lets input through, so the effect doesn't block the cells under it.
        var effect = new Node("Effect", Layout.Size(Side, Side)) { new Group { BlocksInput = false } };
        if (Wave is { } color) effect.Add(Opening(color, seconds));
        if (Picture is { } picture) effect.Add(Falling(picture, seconds));
        var sparks = new Particles(Sparks);
        effect.Add(new Node("Sparks", Layout.Size(Side / 4, Side / 4)) { sparks });
        sparks.Play();
        // Sparks live up to 0.6 seconds whatever the duration, so a shorter effect cuts the last
        // ones off.
        Motions.After(seconds, effect.Destroy).Of(effect);
        return effect;
    }

    /// <summary>
    /// Shared defaults; the presets override single values on a copy.
    /// </summary>
    static ParticleStyle Flying(params Color[] colors) => new()
    {
        Pictures = ["particles/spark.svg", "particles/dot.svg"],
        Colors = colors,
        Burst = 14,
        Life = (0.3f, 0.6f),
        Size = (18, 48),
        Speed = (300, 1000),
        Drag = 5,
        Turn = (-300, 300),
        Growth = [0.5f, 1, 0.7f, 0],
    };

    static Node Opening(Color color, float seconds)
    {
        var picture = new Picture("particles/wave.svg") { Tint = color };
        // The negative margin extends the wave by 40 on each side, from 160 to 240.
        var wave = new Node("Wave", Layout.Fill(-Side / 4)) { picture };
        // Starts at scale zero, so the wave grows out of the center.
        wave.Scale = default;
        wave.ScaleTo(1, seconds).Ease(Ease.OutExpo);
        // Delay and fade add up to the full duration: 0.3 and 0.7 of it.
        picture.FadeTo(0, 0.7f * seconds).Ease(Ease.InCirc).Delay(0.3f * seconds);
        return wave;
    }

    static Node Falling(string name, float seconds)
    {
        var picture = new Picture(name);
        var thing = new Node("Thing", Layout.Size(Side / 2, Side / 2)) { picture };
        thing.RotateBy(40, seconds);
        // Hops up by 50, then drops by 140, ending 90 below its start.
        new Sequence(thing)
            .Append(thing.MoveBy(new(0, 50), 0.3f * seconds).Ease(Ease.OutCubic))
            .Append(thing.MoveBy(new(0, -140), 0.7f * seconds).Ease(Ease.InCubic));
        picture.FadeTo(0, 0.5f * seconds).Delay(0.5f * seconds);
        return thing;
    }
}
