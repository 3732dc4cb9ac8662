using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>
/// What the popups of all styles share. A style's constructor calls <see cref="Assemble"/> with rows made of the parts here; the
/// offer's data has passed the style's <see cref="OfferStyleRules"/> by then.
/// </summary>
public abstract class OfferViewBase : FramedPopup
{
    protected const float ContentWidth = 888, CardSpacing = 18;

    /// <summary>What the currency bar and the ribbon need above the plate.</summary>
    const float Headroom = 240;

    readonly Dictionary<int, SlotView> slotViews = [];
    AppchargeSwitchView webShopSwitch = null!;
    Node plate = null!;
    bool isPurchaseInProgress;

    protected OfferViewBase(OfferScene scene)
    {
        Scene = scene;
        Look = OfferStylesConfig.LookOf(Offer);
        if (Offer.colors is [var ribbon, ..] && Color.TryParse(ribbon, out var color)) Look = Look with { Accent = color };
        if (OfferStylesConfig.TemplateOf(Offer).Rules.RequiredColors is null && Offer.colors is [_, var sky]) Look = Look with { Sky = sky };
        Title = new(Theme.Title, Text(0));
    }

    public event Action? onHidden;

    public TriggeredOfferData Data => Scene.Data;

    /// <summary>Whether it is on its way out, or will be as soon as it can.</summary>
    public bool IsLeaving { get; private set; }

    public virtual bool closeAfterPurchase => true;
    public virtual bool CanHideOfferPopup => !isPurchaseInProgress && !AnimationInProgress;

    protected OfferScene Scene { get; }
    protected Offer Offer => Data.offer;
    protected OfferLook Look { get; }
    protected Label Title { get; }
    protected override bool IsHideBlocked => base.IsHideBlocked || !CanHideOfferPopup;

    /// <summary>What can still be bought for money.</summary>
    string[] StoreProductIds =>
        [.. Offer.slots.Where(static slot => slot is { isValidProduct: true, isWithinPurchaseLimit: true }).Select(static slot => slot.iap)];

    public override bool HandleBack()
    {
        Scene.AttemptClose();
        return false;
    }

    /// <summary>Sells nothing more, and closes as soon as no purchase or animation is in the way.</summary>
    public void Leave()
    {
        if (IsLeaving || !Exists) return;
        IsLeaving = true;
        Close();
    }

    /// <summary>Where the rewards of a slot fly out of; null for a style whose rewards come in a chest.</summary>
    public virtual Node? GetFlightStart(int slotIndex) => null;

    /// <summary>Called however the attempt has ended.</summary>
    public virtual void OnSlotPurchaseFinished()
    {
        isPurchaseInProgress = false;
        foreach (var (index, view) in slotViews) view.Refresh(Offer.IsSlotLocked(index));
        webShopSwitch.SetScreenProductIds(StoreProductIds);
    }

    protected override void Created()
    {
        base.Created();
        EngineEventsHelper.onApplicationUnpaused.Add(OnApplicationResumed);
    }

    /// <summary>An offer closes when its time is up, whether or not it shows a timer. A payment that is under way is finished first.</summary>
    protected override void Update()
    {
        if (Data.HasRunOut) Leave();
    }

    /// <summary>A tall offer, as one with the web shop's row, covers the tab bar rather than reaching under the currency bar.</summary>
    protected override void LateUpdate()
    {
        var y = Math.Min(0, (Node.Height - plate.Height) / 2 - Headroom);
        if (plate.Y != y) plate.Y = y;
    }

    protected override void Destroyed() => EngineEventsHelper.onApplicationUnpaused.Remove(OnApplicationResumed);

    protected override void Hidden() => onHidden.Raise();

    /// <param name="rows">Those that are null are left out.</param>
    protected void Assemble(params Node?[] rows)
    {
        var switchNode = AppchargeSwitchView.Build(StoreProductIds);
        webShopSwitch = switchNode.Get<AppchargeSwitchView>()!;
        Frame = PopupFrame.Column(Title, Scene.AttemptClose, [.. rows.OfType<Node>(), switchNode]);
        plate = Frame.Find("Plate")!;
        Ribbon.Paint(Frame.Find("Ribbon")!, Look.Ribbon);
        if (Offer.headerFontStyle is not { } style) return;

        // The offer's own style wins over the one that remote values give to all ribbons.
        Title.Node.Get<StylizedText>()!.Destroy();
        Title.Style = style.ApplyTo(Title.Style, style.useFaceTexture ? OfferPictures.Find(Offer, OfferPictures.HeaderTexture) : null);
    }

    /// <summary>The offer's text at that place of its list, or else the style's own.</summary>
    protected LocalizedText Text(int index, string fallback = "ui_offer_header", params object?[] args) =>
        MergeLocalization.Localized(Offer.localisation?.ElementAtOrDefault(index) is { Length: > 0 } key ? key : fallback, args);

    protected OfferBanner Banner(float height) => new(Look, height, OfferPictures.Find(Offer, OfferPictures.Art));

    protected Node? Subtitle(int element, int text, string fallback) =>
        Offer.IsOptionalOn(element) ? PopupParts.Text(Text(text, fallback)) : null;

    protected Node? Timer(int element) =>
        Offer.IsOptionalOn(element) && Data.HasEnd ? OfferTimer.Build(Data.expireTimeUtc) : null;

    /// <summary>Null when the element is off or there is no discount.</summary>
    protected LocalizedText? Discount(int element, int text, int? percent, string fallback = "ui_offer_percent_off") =>
        Offer.IsOptionalOn(element) && percent > 0 ? Text(text, fallback, percent) : (LocalizedText?)null;

    protected SlotView SlotView(int index, SlotShape shape, Layout layout, SlotOptions? options = null) =>
        slotViews[index] = new(Offer.slots[index], shape, layout, options ?? new(), Scene, Offer.IsSlotLocked(index), () => Click(index));

    /// <summary>The first slots side by side, as cards of one size.</summary>
    protected Node Cards(int count, float height, Func<int, SlotOptions> options)
    {
        var width = (ContentWidth - (count - 1) * CardSpacing) / count;
        var row = new Node("Slots", Layout.Top(height)) { new Row { Spacing = CardSpacing } };
        for (var i = 0; i < count; i++) row.Add(SlotView(i, SlotShape.Card, Layout.Size(width, height), options(i)).Node);
        return row;
    }

    void Click(int index)
    {
        if (isPurchaseInProgress || IsLeaving || !IsShown) return;
        isPurchaseInProgress = true;
        Scene.Buy(index);
    }

    /// <summary>A store that the player has left by switching windows may never answer.</summary>
    void OnApplicationResumed() => isPurchaseInProgress = false;
}
