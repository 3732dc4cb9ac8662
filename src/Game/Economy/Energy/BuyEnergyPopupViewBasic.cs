/*
 * Holds the layout and behaviour shared by the styles of the energy popup that BuyEnergyPopup can
 * build. The owner calls Init once the view exists, then Show, and fills in the packs with
 * SetOffer and SetEnergyForAds. Derived styles extend the virtual methods and reach the layout
 * through the protected members. Clicks and watched videos go back to the owner, which charges,
 * grants the energy and then calls FlyEnergy.
 */
using System.Globalization;
using Kestova.Ads;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>What both styles of the energy popup have: a pack for gems, and at times a smaller one for a video beside it.</summary>
public abstract class BuyEnergyPopupViewBasic : FramedPopup
{
    const int MaxIcons = 8;

    readonly Label title = new(Theme.Title);
    readonly ButtonFace gemsCost = new("", Surfaces.Paid);
    readonly Pack gemPack, videoPack;
    Action? onVideoWatched;

    /// <summary>
    /// Property initializers run before this body, so BuyForGems and Extras already exist when the
    /// packs and the frame take them in.
    /// </summary>
    protected BuyEnergyPopupViewBasic()
    {
        var buyForAd = new VideoButton(AdsPlacement.OutOfEnergy, EndVideo) { IsBlocked = () => AnimationInProgress };
        videoPack = new("Video pack", 270, new("Watch") { buyForAd });
        gemPack = new("Gem pack", 380, new("Buy") { gemsCost, BuyForGems });
        // Stays hidden until SetEnergyForAds gets an amount.
        videoPack.Node.Active = false;
        Frame = PopupFrame.Column(
            title, Dismiss, new Node("Packs", Layout.Top(716)) { new Row { Spacing = 32 }, videoPack.Node, gemPack.Node }, Extras);
    }

    public event Action? onHide;

    protected Button BuyForGems { get; } = new() { Role = ButtonRole.Buy };

    /// <summary>The rows below the packs.</summary>
    protected Node Extras { get; } = new("Slots", Layout.Top(0)) { new Column { Spacing = 12 }, new Fit(width: false) };

    /// <summary>
    /// Pack is private to this class, so derived styles get its node instead.
    /// </summary>
    protected Node GemPack => gemPack.Node;

    protected Label VideoText => videoPack.Text;

    /// <summary>
    /// The action for the free button isn't used here. A style with such a button has to override
    /// this, connect it and still call the base method, or the gem and video buttons would do
    /// nothing.
    /// </summary>
    public virtual void Init(Action onBuyForGemsClicked, Action onBuyForFreeClicked, Action onVideoWatched)
    {
        this.onVideoWatched = onVideoWatched;
        BuyForGems.OnClick = () =>
        {
            if (!AnimationInProgress) onBuyForGemsClicked();
        };
    }

    /// <summary>
    /// BuyEnergyPopup stops when this returns false, leaving its callback and the contents
    /// untouched. The title is picked from the energy left at the time of showing.
    /// </summary>
    public override bool Show()
    {
        if (!base.Show()) return false;
        title.LocalizedText = MergeLocalization.Localized(ProfileStorage.numEnergy > 0 ? "ui_chest_item_energy" : "ui_ooe_popup_header");
        return true;
    }

    /// <summary>
    /// Also called while the popup exists whenever the discount changes, so an override must bear
    /// repeated calls. An amount of 100 reads "+100".
    /// </summary>
    public virtual void SetOffer(int amount, int gems)
    {
        gemPack.Text.Text = string.Create(CultureInfo.InvariantCulture, $"+{amount}");
        gemsCost.Text = string.Create(CultureInfo.InvariantCulture, $"{gems} <sprite name=\"💎\">");
    }

    /// <param name="amount">None to leave the video pack out.</param>
    public virtual void SetEnergyForAds(int? amount)
    {
        videoPack.Node.Active = amount is not null;
        // A null amount leaves a bare plus sign, which isn't seen because the pack is hidden.
        VideoText.Text = string.Create(CultureInfo.InvariantCulture, $"+{amount}");
    }

    /// <summary>
    /// The energy has already been added silently when BuyEnergyPopup calls this; onLanded then
    /// updates the counter. It is called before hiding, while the pack whose icon marks the start
    /// is still in place.
    /// </summary>
    public void FlyEnergy(bool isFromAds, Action onLanded, EnumCurrencySourceType source) => FlyingCurrency.CreateAndFlyCanvas(
        ConsumableType.energy, (isFromAds ? videoPack : gemPack).Icon.WorldCenter, null, 0.1f, MaxIcons, onLanded, source);

    /// <summary>
    /// BuyEnergyPopup uses this event to tell its own caller whether energy was obtained.
    /// </summary>
    protected override void Hidden() => onHide.Raise();

    /// <summary>
    /// BuyEnergyPopup grants the video energy in this action, so it must not run for a video that
    /// was broken off.
    /// </summary>
    void EndVideo(bool isWatched)
    {
        if (isWatched) onVideoWatched?.Invoke();
    }

    /// <summary>Energy in its glow, the amount, and the button that gets it.</summary>
    sealed class Pack
    {
        /// <summary>
        /// The button node passed in is given a new layout and becomes part of this pack. For an
        /// icon of 380 the glow measures 646.
        /// </summary>
        public Pack(string name, float iconSize, Node button)
        {
            // The bolt stands left of its picture's middle.
            Icon = new("Energy", Layout.Size(iconSize, iconSize).Move(iconSize / 9, 172))
            {
                new Picture("energy") { Touchable = false },
                IdleMotion.Breathe(0.05f, 0.05f),
            };
            button.Layout = Layout.Bottom(178).Move(0, 10);
            Node = new(name, Layout.Size(400, 736))
            {
                new Node("Light", Layout.Size(1.7f * iconSize, 1.7f * iconSize).Move(0, 164))
                {
                    new Picture("particles/glow.svg") { Tint = "#FFC21F", Touchable = false },
                },
                Icon,
                new Node("Amount", Layout.Top(110).Move(0, -394)) { Text },
                button,
            };
        }

        public Node Node { get; }

        public Node Icon { get; }

        public Label Text { get; } = new(Theme.Title) { Touchable = false };
    }
}
