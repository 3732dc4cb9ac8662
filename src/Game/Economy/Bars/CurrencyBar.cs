using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>
/// The top bar with the player's level, energy, coins and gems, shared by the village and the board. Earned currency flies to it.
/// </summary>
public sealed class CurrencyBar : Component, ITopPanel
{
    const float Margin = 36, LevelWidth = 156, Gap = 39;

    static CurrencyBar? created;

    readonly BuyExperiencesBar buyExpBar;
    readonly BuyEnergyBar buyEnergyBar;
    readonly BuyCoinsBar buyCoinsBar;
    readonly BuyGemsBar buyGemsBar;
    readonly Group group = new();
    readonly Node row;
    (Graphic Graphic, Color Tint)[]? colors;

    CurrencyBar(Action? showEnergyTopUp, Action? showPlayerLevelPopup, Action? showEnergyChoice, Action<ShopCurrencyType>? showShop)
    {
        buyCoinsBar = new(showShop is null || Shop.Shop.IsEarthquakeShop ? null : () => showShop(ShopCurrencyType.coins));
        buyGemsBar = new(showShop is null ? null : () => showShop(ShopCurrencyType.gems));
        buyExpBar = new(showPlayerLevelPopup);
        buyEnergyBar = new(showEnergyTopUp, showEnergyChoice);
        row = new("Counters", Layout.Fill(Margin, 0, 0, 0))
        {
            (Level = new("Level", Layout.At(0, 0.5f, LevelWidth, 112)) { buyExpBar }),
            new Node("Balances", Layout.Fill(LevelWidth + 50, 0, Gap / 2, 0))
            {
                (Energy = new("Energy", Third(0)) { buyEnergyBar, new EndlessEnergyBar() }),
                (Coins = new("Coins", Third(1)) { buyCoinsBar }),
                (Gems = new("Gems", Third(2)) { buyGemsBar }),
            },
        };
    }

    public Node Level { get; }

    public Node Energy { get; }

    public Node EnergyModeButton => buyEnergyBar.ModeButton;

    public Node Coins { get; }

    public Node Gems { get; }

    /// <summary>Whether there is no bar at the moment.</summary>
    public static bool IsInstanceNull => created is not { Exists: true };

    public static Node? FlyToExp => IsInstanceNull ? null : created!.buyExpBar.Target;

    public static Node? FlyToEnergy => IsInstanceNull ? null : created!.buyEnergyBar.Target;

    public static Node? FlyToCoins => IsInstanceNull ? null : created!.buyCoinsBar.Target;

    public static Node? FlyToGems => IsInstanceNull ? null : created!.buyGemsBar.Target;

    /// <summary>How bright it is, from 0 to 1.</summary>
    public static float ColorFactor { get; private set; } = 1;

    /// <summary>Whether the bar accepts input.</summary>
    public static bool RaycastTarget => !IsInstanceNull && created!.group.BlocksInput;

    float ITopPanel.Brightness => ColorFactor;

    bool ITopPanel.IsTouchable => RaycastTarget;

    bool ITopPanel.IsCovered { set => buyEnergyBar.IsCovered = value; }

    /// <summary>Builds the bar for the top of the screen, in front of everything that popups may cover.</summary>
    /// <param name="showEnergyTopUp">Opens the energy purchase popup.</param>
    /// <param name="showEnergyChoice">Opens the choice of how much energy a tap takes.</param>
    public static CurrencyBar Build(
        Action? showEnergyTopUp = null, Action? showPlayerLevelPopup = null, Action? showEnergyChoice = null, Action<ShopCurrencyType>? showShop = null)
    {
        var bar = new CurrencyBar(showEnergyTopUp, showPlayerLevelPopup, showEnergyChoice, showShop);
        _ = new Node("Currency bar", Layout.At(0.5f, 1, 0, 190)) { new MaxWidth(Theme.Width), bar.row, bar.group, bar };
        return bar;
    }

    public static void SetState(float colorFactor, bool raycastTarget)
    {
        if (IsInstanceNull) return;
        ColorFactor = colorFactor;
        created!.Dim();
        created.group.BlocksInput = raycastTarget;
    }

    /// <summary>Lets it answer to touches or not, and leaves its colours as they are.</summary>
    public static void SetActiveRaycasts(bool isActive)
    {
        if (!IsInstanceNull) created!.group.BlocksInput = isActive;
    }

    /// <summary>The counters lose their shadows while they stand in front of a popup's backdrop.</summary>
    public static void SetShadows(bool isEnabled)
    {
        if (IsInstanceNull) return;
        foreach (var bar in (BalanceBar[])[created!.buyEnergyBar, created.buyCoinsBar, created.buyGemsBar]) bar.SetShadow(isEnabled);
    }

    /// <summary>Fades the bar in or out, and enables or disables its input.</summary>
    public static void SetVisible(bool isVisible)
    {
        if (IsInstanceNull) return;
        created!.group.FadeTo(isVisible ? 1 : 0, 0.2f);
        created.group.BlocksInput = isVisible;
    }

    /// <summary>Shows or hides the board-only controls.</summary>
    public void UpdateLayout(bool isGamefield) => buyEnergyBar.UpdateLayout(isGamefield);

    void ITopPanel.SetState(float brightness, bool isTouchable) => SetState(brightness, isTouchable);

    internal static void ResetAll() => (created, ColorFactor) = (null, 1);

    protected override void Created()
    {
        created = this;
        CurrencyBarState.Panel = this;
        ColorFactor = 1;
    }

    static Layout Third(int index) => new(new(index / 3f, 0.5f), new((index + 1) / 3f, 0.5f), new(0.5f), default, new(-Gap, 90));

    void Dim()
    {
        colors ??= [.. Node.AllBelow<Graphic>().Select(static graphic => (graphic, graphic.Tint))];
        foreach (var (graphic, tint) in colors) graphic.Tint = new(tint.R * ColorFactor, tint.G * ColorFactor, tint.B * ColorFactor, graphic.Alpha);
    }
}
