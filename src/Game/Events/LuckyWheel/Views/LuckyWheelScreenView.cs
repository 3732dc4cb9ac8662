/*
 * Lays out the screen of the wheel and turns taps into events, without spending tokens or changing
 * the record itself. The constructor builds the nodes once, and Fill then sets all the parts that
 * depend on the record, the end time and the token amount. Later changes go through the smaller
 * update methods, or straight to Roulette and ProgressBar. The flag spinInProgress ties the spin
 * button to the closing of the screen: while it is true, both are blocked.
 */
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The fairground tent with the wheel, its milestones and its host.</summary>
public sealed class LuckyWheelScreenView : FramedPopup
{
    const string SPIN_LEFT_TO_UPGRADE_LOC_KEY = "ui_lucky_wheel_main_screen_description";
    const float LIGHT_WIDTH = 89, DARK_WIDTH = 82;

    readonly Countdown countdown = new();
    readonly Counter tokens;
    readonly Button spin;
    readonly ButtonFace spinFace;
    readonly Label spinsToUpgrade = new(Theme.Hint) { Touchable = false };
    readonly Node bestPrizes = new("Best prizes", Layout.Size(760, 64).Move(0, -784)) { new Label(Theme.Hint, "⭐ ⭐ ⭐") { Touchable = false } };
    readonly Particles confetti = new(Effects.Confetti);
    readonly Node host = new("Host", Layout.Size(230, 230).Move(430, -955))
    {
        new CustomerFace(Stage.Pictures[LuckyWheelLook.Host]),
    };

    public LuckyWheelScreenView()
    {
        // Read once, so that the counter and the caption of the spin button show the same token
        // even if the skin changes while the screen exists.
        var token = LuckyWheelLook.Token;
        tokens = new(token, () => MoreTokensClicked?.Invoke());
        spin = new(() => SpinClicked?.Invoke());
        spinFace = new(new(() => $"{MergeLocalization.GetLocalization("ui_lucky_wheel_spin")} <sprite name=\"{token}\">"), Surfaces.Go);
        SpinButton = new("Spin", Layout.Size(500, 180).Move(0, -960)) { spinFace, spin };
        InfoButton = Buttons.Text("?", Surfaces.Other, Layout.Size(108, 112).Move(-530, 830), () => InfoClicked?.Invoke(), ButtonRole.Other);
        var tent = new Group();
        var plate = new Node("Plate", Layout.Size(Theme.Width, Theme.Height))
        {
            new Node("Roulette", Layout.Size(Roulette.Size, Roulette.Size).Move(0, -240)) { Roulette },
            Ribbon.Build(MergeLocalization.Localized("ui_lucky_wheel_header"), Layout.Size(760, 170).Move(0, 830)),
            new Node("Time", Layout.Size(400, 92).Move(0, 694))
            {
                new Panel(Surfaces.Pill),
                new Node("Countdown", Layout.Fill(20, 6, 0, 14)) { countdown },
            },
            new Node("Milestones", Layout.Size(1130, 284).Move(0, 484)) { ProgressBar },
            host,
            new Node("Next upgrade", Layout.Size(760, 64).Move(0, -784)) { spinsToUpgrade },
            bestPrizes,
            new Node("Tokens", Layout.Size(250, 96).Move(-420, -955)) { tokens },
            SpinButton,
            InfoButton,
            Buttons.Close(Layout.Size(108, 112).Move(530, 830), Dismiss),
        };
        // The order of the children is the order of depth: the tent lies behind the plate, and the
        // confetti falls in front of both.
        Frame = new("Lucky wheel", Layout.Fill())
        {
            BuildTent(tent),
            plate,
            new Node("Confetti", Layout.Top(0)) { confetti },
            new PresenterPopup(tent, plate),
        };
    }

    public event Action? SpinClicked, MoreTokensClicked, InfoClicked, onShown, onHide;

    public Roulette Roulette { get; } = new();

    public LuckyWheelProgressBarView ProgressBar { get; } = new();

    public Node SpinButton { get; }

    public Node InfoButton { get; }

    /// <summary>From the tap until the reward is paid and a refill has been shown. The screen can't be closed meanwhile.</summary>
    public bool spinInProgress
    {
        get;
        set
        {
            // The button and its face are separate parts, so both are set: one stops the taps, the
            // other shows it. Whoever sets this to true must set it back to false on each path, or
            // the screen stays blocked.
            field = value;
            spin.Interactable = !value;
            spinFace.Surface = value ? Surfaces.Idle : Surfaces.Go;
        }
    }

    /// <summary>
    /// Keeps the base class's own reasons to block and adds the running spin to them.
    /// </summary>
    protected override bool IsHideBlocked => spinInProgress || base.IsHideBlocked;

    /// <summary>
    /// The token amount is a parameter of its own because the record holds the tokens spent but not
    /// the present balance.
    /// </summary>
    public void Fill(LuckyWheelSaveData data, DateTime endUtc, int tokenAmount)
    {
        Roulette.Show(data);
        ProgressBar.Initialize(data);
        countdown.CountTo(endUtc);
        UpdateCurrencyAmount(tokenAmount);
        UpdateSpinToUpgradeText(data);
    }

    public void UpdateCurrencyAmount(int amount)
    {
        tokens.Amount = amount;
        // At 0 tokens only the role changes. The button stays tappable and still raises
        // SpinClicked, so the handler has to deal with an empty balance.
        spin.Role = amount > 0 ? ButtonRole.Continue : ButtonRole.Buy;
    }

    public void UpdateSpinToUpgradeText(LuckyWheelSaveData data)
    {
        // With the current milestone at 15 spins and 9 used, spinsLeft is 6. At the last milestone
        // no better pool follows, so the text is emptied and the stars appear. Both nodes have the
        // same place, so only one of them may show something at a time.
        var (spinsLeft, isLastMilestone) = data.GetSpinsData();
        spinsToUpgrade.LocalizedText = isLastMilestone ? "" : MergeLocalization.Localized(SPIN_LEFT_TO_UPGRADE_LOC_KEY, spinsLeft);
        bestPrizes.Active = isLastMilestone;
    }

    public void ShowConfetti()
    {
        confetti.Play();
        SoundController.PlaySound(Tracks.Fanfare);
        host.MoveBy(new(0, 60), 0.2f).Ease(Ease.OutQuad).Loop(6, backAndForth: true);
    }

    /// <summary>The counters stay bright, because rewards fly to them.</summary>
    protected override void SetInactiveTopPanel() => CurrencyBarState.SetCustomTopPanel(Node, 1);

    protected override void Shown() => onShown?.Invoke();

    protected override void Hidden() => onHide?.Invoke();

    static Node BuildTent(Group group)
    {
        // Enough for the margins of a window that is four times as wide as it is high.
        const int StripesPerSide = 26;
        var tent = new Node("Tent", Layout.Fill()) { new Panel(LuckyWheelLook.Tent), group };
        var stripe = new PanelStyle { Top = LuckyWheelLook.Stripe, Bottom = LuckyWheelLook.Stripe };
        for (var i = -StripesPerSide; i <= StripesPerSide; i++)
        {
            // The anchors stretch a stripe over the full height and place it from the middle.
            // Neighbours are 89 + 82 = 171 apart, so a gap of 82 between them shows the tent's own
            // colour. With 26 on each side, the outermost centres lie 26 * 171 = 4446 from the
            // middle.
            var layout = new Layout(new(0.5f, 0), new(0.5f, 1), new(0.5f), new(i * (LIGHT_WIDTH + DARK_WIDTH), 0), new(LIGHT_WIDTH, 0));
            tent.Add(new Node("Stripe", layout) { new Panel(stripe) { Touchable = false } });
        }

        // Anchored to both sides, so the bunting spans any width, while its height stays 200 and
        // its offset from the middle 700. Cover lets the picture fill that changing shape.
        var across = new Layout(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(0, 700), new(0, 200));
        tent.Add(new Node("Bunting", across) { new Picture("fair bunting") { FitMode = FitMode.Cover, Touchable = false } });
        return tent;
    }
}
