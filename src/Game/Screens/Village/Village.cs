using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>
/// The village scenery. The land is anchored to the bottom of the screen and the sky fills the rest, so it fits any height.
/// </summary>
public static class Village
{
    const float LandHeight = 1760;

    /// <summary>How often the land repeats on each side; enough for the widest screens.</summary>
    const int WidestLand = 3;

    /// <summary>Up to here the land hides the sky, which needn't be drawn there.</summary>
    const float Horizon = 1100;

    static readonly PanelStyle sky = new() { Top = "#4DB8F2", Bottom = "#D8F3FF" };
    static readonly PanelStyle haze = new() { Top = "#FFF3C44D", Bottom = "#FFF3C44D" };

    /// <summary>Builds the village with its animations.</summary>
    public static Node Build() => new("Village", Layout.Fill())
    {
        new Mask(), // The land goes on at both sides, where the neighbouring pages lie.
        Sky(),
        Cloud(0.16f, 300, 190, 60),
        Cloud(0.52f, 190, 130, -50),
        Cloud(0.86f, 330, 270, -70),
        Land(),
        Smoke(461, 1296),
        Smoke(-441, 1296),
        Animal("🦆", Layout.At(0.5f, 0, 104, 104).Move(330, 712), IdleMotion.Drift(-110, 14, 7)),
        Bee(),
        Flower("🌻", -410, 330, 150),
        Flower("🌼", -510, 236, 120),
        Flower("🌷", -330, 590, 110),
        Flower("🌹", 548, 590, 110),
    };

    /// <summary>Builds the village without animations, which is much cheaper to draw.</summary>
    public static Node BuildStill() => new("Village", Layout.Fill())
    {
        new Backdrop(),
        Sky(),
        Land(),
    };

    /// <summary>Builds the static village under a haze, so that the foreground stands out.</summary>
    public static Node BuildHazy()
    {
        var village = BuildStill();
        village.Add(new Node("Haze", Layout.Fill()) { new Panel(haze) });
        return village;
    }

    static Node Sky() => new("Sky", Layout.Fill(0, 0, 0, Horizon)) { new Panel(sky) };

    /// <param name="x">The share of the screen's width.</param>
    /// <param name="down">How far below the screen's upper edge.</param>
    static Node Cloud(float x, float size, float down, float drift) => new("Cloud", Layout.At(x, 1, size, size).Move(0, size * 0.2f - down))
    {
        new Picture("☁") { Alpha = 0.92f },
        IdleMotion.Drift(drift, 0, 14),
    };

    /// <summary>On a wide screen the land goes on at both sides, mirrored in turn so that its edges meet.</summary>
    static Node Land()
    {
        var land = new Node("Land", Layout.Bottom(LandHeight));
        for (var side = -WidestLand; side <= WidestLand; side++)
        {
            land.Add(new Node("Part", Layout.Size(Theme.Width + 2, LandHeight).Move(side * Theme.Width, 0))
            {
                new Picture("village") { FitMode = FitMode.Stretch },
            });
            if (side % 2 != 0) land.Children[^1].Scale = new(-1, 1);
        }

        return land;
    }

    static Node Animal(string picture, Layout layout, IdleMotion motion) => new("Animal", layout) { new Picture(picture), motion };

    static Node Flower(string picture, float x, float y, float size) => new("Flower", Layout.At(0.5f, 0, size, size).Move(x, y))
    {
        new Node("Shadow", Layout.Bottom(size * 0.2f).Move(0, size * -0.04f)) { new Picture("shadow") { FitMode = FitMode.Stretch, Alpha = 0.7f } },
        new Node("Plant", Layout.Fill().WithPivot(0.5f, 0)) { new Picture(picture), IdleMotion.Sway(4, Stage.Current.RandomSource.Range(1.6f, 2.6f)) },
    };

    /// <summary>Builds a bee. Its horizontal and vertical motions have different periods, so that its path varies.</summary>
    static Node Bee() => new("Bee", Layout.At(0.5f, 0, 80, 80).Move(250, 900))
    {
        IdleMotion.Drift(-190, 60, 4.3f),
        new Node("Body", Layout.Fill()) { new Picture("🐝"), IdleMotion.Drift(0, 34, 0.7f) },
    };

    /// <summary>Builds chimney smoke: puffs that rise and fade in turn.</summary>
    static Node Smoke(float x, float y)
    {
        var smoke = new Node("Smoke", Layout.At(0.5f, 0, 40, 40).Move(x, y));
        for (var i = 0; i < 3; i++)
        {
            var delay = i * 1.2f;
            smoke.Add(new Node("Puff", Layout.Fill()) { new Picture("☁") { Alpha = 0 }, new IdleMotion(puff => Rise(puff, delay)) });
        }

        return smoke;
    }

    static Tween Rise(Node puff, float delay)
    {
        var picture = puff.Get<Picture>()!;
        return Motions.Steps(3.6f, progress =>
        {
            puff.Position = new(30 * progress * progress, 120 * progress);
            puff.Scale = new(0.5f + progress);
            picture.Alpha = 0.8f * MathF.Sin(progress * MathF.PI);
        }).Of(puff).Ease(Ease.Linear).Delay(delay).Loop();
    }
}
