/*
 * Lays out the energy popup once in its constructor: the video pack and the gem pack side by side,
 * rows for offers below them and a mail button above the plate. Init connects the clicks to the
 * owner's actions, and the setters then fill in amounts, price, offers and letters. The view
 * grants and charges nothing itself; it reports clicks, a watched video and its own closing. The
 * video pack, the free button, the offer rows and the mail button stay hidden until a setter turns
 * them on.
 */
using System.Globalization;
using Kestova.Ads;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The popup with a pack of energy for gems, and at times a smaller one for a video beside it.</summary>
public sealed class BuyEnergyPopupView : FramedPopup
{
    const int MostIcons = 8;

    readonly Label title = new(Theme.Title);
    readonly ButtonFace gemsCost = new("", Surfaces.Paid);
    readonly Button buyForGems = new() { Role = ButtonRole.Buy };
    readonly Button buyForFree = new() { Role = ButtonRole.Continue };
    readonly DiscountBadge discountBadge = new();
    readonly Button mailEnergyBtn = new();
    readonly CountBadge mailCount = new(most: 50);
    readonly Node slots = new("Slots", Layout.Top(0)) { new Column { Spacing = 12 }, new Fit(width: false) };
    readonly Pack gemPack, videoPack;
    /// <summary>
    /// Null until Init has run, which is why EndVideo calls it conditionally.
    /// </summary>
    Action? onVideoWatched;

    public BuyEnergyPopupView()
    {
        // The button is built before Init supplies the action, so it gets EndVideo, which looks
        // the action up when the video ends.
        var buyForAd = new VideoButton(AdsPlacement.OutOfEnergy, EndVideo) { IsBlocked = () => AnimationInProgress };
        videoPack = new("Video pack", 270, new("Watch") { buyForAd });
        gemPack = new("Gem pack", 380, new("Buy")
        {
            gemsCost,
            buyForGems,
            new Node("Discount", Layout.At(1, 1, 150, 84).Move(40, 34)) { discountBadge },
        });
        // Copies the layout of the node that holds the gem button. The Pack constructor assigns
        // that layout, so this must come after gemPack is built, or the free button would land
        // elsewhere.
        ftueBuyForFreePointer = new("Free", buyForGems.Node.Layout)
        {
            new ButtonFace(MergeLocalization.Localized("ui_shop_button_text_free"), Surfaces.Go),
            buyForFree,
        };
        gemPack.Node.Add(ftueBuyForFreePointer);
        videoPack.Node.Active = ftueBuyForFreePointer.Active = false;
        Frame = PopupFrame.Column(
            title, Dismiss, new Node("Packs", Layout.Top(716)) { new Row { Spacing = 32 }, videoPack.Node, gemPack.Node }, slots);
        // The plate belongs to the frame, so the frame has to be assigned before this lookup. The
        // node sits 180 above the plate's top edge.
        Frame.Find("Plate")!.Add(new Node("Free energy", Layout.At(0.5f, 0, 600, 140).Move(0, -180))
        {
            new ButtonFace(MergeLocalization.Localized("ui_mail_free_energy"), Surfaces.Other),
            mailEnergyBtn,
            new Node("Letter", Layout.At(0, 0.5f, 130, 130).Move(-90, 6)) { new Picture("mail") { Touchable = false } },
            mailCount.Node,
        });
        // Keeps the node out of the plate's own arrangement, so that the position given above
        // counts.
        mailEnergyBtn.Node.IgnoresLayout = true;
        SetEnergyMailState(0, canAsk: false);
        SetSlots([]);
    }

    public event Action? onHide;

    public Node ftueBuyForFreePointer { get; }

    public static Node Build() => new("Buy energy", Layout.Fill()) { new BuyEnergyPopupView() };

    /// <summary>
    /// Assigns the click handlers instead of adding to them, so a second call replaces the first.
    /// Clicks during an animation are dropped, or a tap on a moving popup could start another
    /// purchase.
    /// </summary>
    public void Init(Action onBuyForGemsClicked, Action onBuyForFreeClicked, Action onVideoWatched)
    {
        this.onVideoWatched = onVideoWatched;
        buyForGems.OnClick = () =>
        {
            if (!AnimationInProgress) onBuyForGemsClicked();
        };
        buyForFree.OnClick = () =>
        {
            if (!AnimationInProgress) onBuyForFreeClicked();
        };
    }

    /// <summary>
    /// When the base class refuses to show, the title stays as it was and the caller gets false.
    /// Otherwise the title depends on the energy at this moment: 5 left gives the plain energy
    /// title, 0 the out-of-energy one. It doesn't follow later changes.
    /// </summary>
    public override bool Show()
    {
        if (!base.Show()) return false;
        title.LocalizedText = MergeLocalization.Localized(ProfileStorage.numEnergy > 0 ? "ui_chest_item_energy" : "ui_ooe_popup_header");
        return true;
    }

    /// <summary>Puts the button for a gift in the place of the one for gems.</summary>
    public void SetFree(bool isFree) => (ftueBuyForFreePointer.Active, buyForGems.Node.Active) = (isFree, !isFree);

    /// <summary>
    /// The price is shown as passed in, with no discount taken off here, while the badge looks up
    /// its percentage itself. Call this again after a discount change so that the two agree.
    /// </summary>
    public void SetOffer(int amount, int gems)
    {
        gemPack.SetAmount(amount);
        gemsCost.Text = string.Create(CultureInfo.InvariantCulture, $"{gems} <sprite name=\"💎\">");
        discountBadge.TryToShow(EnergyPrice.Place);
    }

    /// <param name="amount">None to leave the video pack out.</param>
    public void SetEnergyForAds(int? amount)
    {
        // Without an amount the pack is hidden, and the 0 written to its label isn't seen.
        videoPack.Node.Active = amount is not null;
        videoPack.SetAmount(amount ?? 0);
    }

    /// <summary>Replaces the offers for money below the packs.</summary>
    public void SetSlots(List<Node> rows)
    {
        // The old rows go first, so repeated calls don't pile up offers. An empty list switches
        // the whole area off.
        slots.Clear();
        foreach (var row in rows) slots.Add(row);
        slots.Active = rows.Count > 0;
    }

    public void SetMailButtonClick(Action click) => mailEnergyBtn.OnClick = click;

    /// <summary>The button is there only if it leads somewhere: to energy letters, or to a team that can be asked.</summary>
    public void SetEnergyMailState(int letters, bool canAsk)
    {
        // With 0 letters and a team to ask, the button still shows; with 0 letters and nobody to
        // ask, it is hidden along with its letter picture and count.
        mailCount.Count = letters;
        mailEnergyBtn.Node.Active = letters > 0 || canAsk;
    }

    /// <summary>
    /// The icons start from the pack that was used, so the flag must match how the energy was
    /// obtained.
    /// </summary>
    public void FlyEnergy(bool isFromAds, Action onLanded, EnumCurrencySourceType source) => FlyingCurrency.CreateAndFlyCanvas(
        ConsumableType.energy, (isFromAds ? videoPack : gemPack).Icon.WorldCenter, null, 0.1f, MostIcons, onLanded, source);

    protected override void Hidden() => onHide.Raise();

    /// <summary>
    /// A video that wasn't watched to its end brings nothing, and the popup stays as it is.
    /// </summary>
    void EndVideo(bool isWatched)
    {
        if (isWatched) onVideoWatched?.Invoke();
    }

    /// <summary>Energy in its glow, the amount, and the button that gets it.</summary>
    sealed class Pack
    {
        readonly Label amount = new(Theme.Title) { Touchable = false };

        /// <summary>
        /// Takes over the button node: its layout is overwritten and it becomes a child of the
        /// pack. Sizes follow the icon, so 270 gives a shift of 30 and a glow of 459.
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
                new Node("Light", Layout.Size(1.7f * iconSize, 1.7f * iconSize).Move(0, 164)) { new Picture("particles/glow.svg") { Tint = "#FFC21F", Touchable = false } },
                Icon,
                new Node("Amount", Layout.Top(110).Move(0, -394)) { amount },
                button,
            };
        }

        public Node Node { get; }

        public Node Icon { get; }

        public void SetAmount(int value) => amount.Text = string.Create(CultureInfo.InvariantCulture, $"+{value}");
    }
}
