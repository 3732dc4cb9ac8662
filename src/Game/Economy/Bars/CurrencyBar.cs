using System.Numerics;

namespace Kestova.Game.Economy;

/// <summary>
/// The player's level, energy, coins and gems along the upper edge of the screen, the same in the village and at the
/// board. What the player earns flies here.
/// </summary>
public sealed class CurrencyBar : Component
{
    const float Margin = 36, LevelWidth = 156, Gap = 39;

    static CurrencyBar? created;

    readonly BuyExperiencesBar buyExpBar;
    readonly BuyEnergyBar buyEnergyBar;
    readonly BuyCoinsBar buyCoinsBar = new(null);
    readonly BuyGemsBar buyGemsBar = new(null);
    readonly Group group = new();
    readonly Node row;
    (Graphic Graphic, Color Tint)[]? colors;

    CurrencyBar(Action? showEnergyTopUp, Action? showPlayerLevelPopup)
    {
        buyExpBar = new(showPlayerLevelPopup);
        buyEnergyBar = new(showEnergyTopUp);
        row = new("Counters", Layout.Fill(Margin, 0, 0, 0))
        {
            new Node("Level", Layout.At(0, 0.5f, LevelWidth, 112)) { buyExpBar },
            new Node("Balances", Layout.Fill(LevelWidth + 50, 0, Gap / 2, 0))
            {
                new Node("Energy", Third(0)) { buyEnergyBar, new EndlessEnergyBar() },
                new Node("Coins", Third(1)) { buyCoinsBar },
                new Node("Gems", Third(2)) { buyGemsBar },
            },
        };
    }

    /// <summary>Nothing has to be dimmed, and nothing can fly anywhere.</summary>
    public static bool IsInstanceNull => created is not { Exists: true };

    public static Node? FlyToExp => IsInstanceNull ? null : created!.buyExpBar.Target;

    public static Node? FlyToEnergy => IsInstanceNull ? null : created!.buyEnergyBar.Target;

    public static Node? FlyToCoins => IsInstanceNull ? null : created!.buyCoinsBar.Target;

    public static Node? FlyToGems => IsInstanceNull ? null : created!.buyGemsBar.Target;

    /// <summary>How bright it is, from 0 to 1.</summary>
    public static float ColorFactor { get; private set; } = 1;

    /// <summary>Whether it answers to touches.</summary>
    public static bool RaycastTarget => !IsInstanceNull && created!.group.BlocksInput;

    /// <summary>Builds it for the upper edge of the screen, in front of all that popups may cover.</summary>
    /// <param name="showEnergyTopUp">Opens what gives more energy.</param>
    public static CurrencyBar Build(Action? showEnergyTopUp = null, Action? showPlayerLevelPopup = null)
    {
        var bar = new CurrencyBar(showEnergyTopUp, showPlayerLevelPopup);
        _ = new Node("Currency bar", Layout.Top(190)) { bar.row, bar.group, bar };
        return bar;
    }

    public static void SetState(float colorFactor, bool raycastTarget)
    {
        if (IsInstanceNull) return;
        ColorFactor = colorFactor;
        created!.Dim();
        created.group.BlocksInput = raycastTarget;
    }

    /// <summary>Leaves room at the left end for a button of the screen below.</summary>
    public void MakeRoom(float width) => Motions.Lead(row, static node => node.Layout, static (node, layout) => node.Layout = layout, Layout.Fill(Margin + width, 0, 0, 0), 0.3f, Mix);

    protected override void Created()
    {
        created = this;
        ColorFactor = 1;
    }

    static Layout Third(int place) => new(new(place / 3f, 0.5f), new((place + 1) / 3f, 0.5f), new(0.5f), default, new(-Gap, 90));

    static Layout Mix(Layout from, Layout to, float share) => to with
    {
        Position = Vector2.Lerp(from.Position, to.Position, share),
        SizeDelta = Vector2.Lerp(from.SizeDelta, to.SizeDelta, share),
    };

    void Dim()
    {
        colors ??= [.. Node.AllBelow<Graphic>().Select(static graphic => (graphic, graphic.Tint))];
        foreach (var (graphic, tint) in colors) graphic.Tint = new(tint.R * ColorFactor, tint.G * ColorFactor, tint.B * ColorFactor, graphic.Alpha);
    }
}
