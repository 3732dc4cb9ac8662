namespace Kestova.Game.Ui;

/// <summary>The game's particle styles.</summary>
public static class Effects
{
    /// <summary>Confetti that falls from the upper edge of its node.</summary>
    public static readonly ParticleStyle Confetti = new()
    {
        Pictures = ["particles/paper.svg", "particles/paper.svg", "particles/curl.svg"],
        Colors = ["#FF6B4A", "#FFC21F", "#72D53C", "#3FAEFF", "#B57BFF", "#FF7DB8"],
        Burst = 40,
        Stream = 60,
        StreamSeconds = 2.5f,
        Life = (2.6f, 4),
        Size = (30, 52),
        Speed = (100, 900),
        Direction = -90,
        Spread = 120,
        Gravity = 620,
        Drag = 1.6f,
        Turn = (-240, 240),
        Flutters = true,
        Fading = [Color.White, Color.White, Color.White, Color.Clear],
    };

    /// <summary>Particles that rise from a container that is ready.</summary>
    public static readonly ParticleStyle Ready = new()
    {
        Pictures = ["particles/glow.svg", "particles/glow.svg", "particles/spark.svg"],
        Colors = ["#FFB300", "#FFCB2E", "#FFF3B8"],
        Stream = 24,
        Life = (1, 1.9f),
        Size = (28, 76),
        Speed = (40, 110),
        Spread = 40,
        Gravity = -30,
        Turn = (-60, 60),
        Growth = [0, 1, 0.8f, 0],
        Fading = [Color.Clear, Color.White, Color.White, Color.Clear],
    };

    /// <summary>Shown over a happy customer.</summary>
    public static readonly ParticleStyle Cheer = new()
    {
        Pictures = ["particles/spark.svg", "particles/dot.svg"],
        Colors = ["#FFC21F", "#FF7DB8", "#FFF3B8", "#FF8A4A"],
        Burst = 5,
        Life = (0.5f, 0.9f),
        Size = (24, 52),
        Speed = (260, 620),
        Spread = 150,
        Gravity = 700,
        Drag = 1.5f,
        Turn = (-240, 240),
        Growth = [0.4f, 1, 0.9f, 0],
    };

    /// <summary>Particles that burst from an opening chest.</summary>
    public static readonly ParticleStyle Treasure = new()
    {
        Pictures = ["particles/spark.svg", "particles/spark.svg", "particles/dot.svg", "particles/curl.svg"],
        Colors = ["#FFC21F", "#FFE98A", "#FFFFFF", "#FF8A4A", "#7CE0FF"],
        Burst = 90,
        Life = (0.7f, 1.7f),
        Size = (26, 84),
        Speed = (500, 2100),
        Direction = 90,
        Spread = 170,
        Gravity = 1500,
        Drag = 2.2f,
        Turn = (-300, 300),
        Growth = [0.5f, 1, 0.8f, 0],
    };

    /// <summary>Glitter around a valuable item.</summary>
    public static readonly ParticleStyle Glitter = new()
    {
        Pictures = ["particles/spark.svg"],
        Colors = ["#FFF3B8", "#FFD84A", "#FFFFFF"],
        Stream = 14,
        Life = (0.5f, 1.1f),
        Size = (20, 60),
        Turn = (-90, 90),
        Growth = [0, 1, 0],
    };

    /// <summary>The burst of a merge, in the colour of the chain.</summary>
    public static ParticleStyle Merge(Color chain) => new()
    {
        Pictures = ["particles/spark.svg", "particles/spark.svg", "particles/dot.svg"],
        Colors = [chain, chain, Color.Lerp(chain, Color.White, 0.45f), "#FFD84A"],
        Burst = 30,
        Life = (0.35f, 0.8f),
        Size = (20, 62),
        Speed = (500, 1500),
        Gravity = 500,
        Drag = 6,
        Turn = (-300, 300),
        Growth = [0.5f, 1, 0.7f, 0],
    };

    /// <summary>The wave of light that runs ahead of the sparks, behind the new item.</summary>
    public static ParticleStyle MergeWave(Color chain) => new()
    {
        Pictures = ["particles/wave.svg"],
        Colors = [Color.Lerp(chain, Color.White, 0.35f)],
        Burst = 1,
        Life = (0.45f, 0.45f),
        Size = (400, 400),
        Growth = [0.25f, 0.75f, 0.93f, 1],
        Fading = [Color.White, Color.White.WithAlpha(0.8f), Color.Clear],
    };
}
