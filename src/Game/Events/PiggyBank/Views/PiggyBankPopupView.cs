/*
 * Builds the popup's whole layout once in the constructor and afterwards only pushes new state
 * into it. Fill takes a PiggyBankFill, a store product and an end time, and sets the pictures,
 * texts, effects, bar, countdown and button from them. The price comes separately: Fill hands the
 * product to the price text, which reports through the ShowPrice callback. Clicks and closing
 * leave the view as the events PurchaseClicked and onHide. Conceal and Fill share the opacity and
 * interactivity of the frame's Group: the one switches them off, the other on again.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Events;

/// <summary>The piggy bank on granny's shelf, with what it holds and what it costs to break it.</summary>
public sealed class PiggyBankPopupView : FramedPopup
{
    const string UnknownPrice = "-1";

    static readonly PanelStyle wallpaper = new() { Top = "#5FCFC4", Bottom = "#C9F4DF", Corner = 40 };

    readonly Picture pig = new((Sprite?)null) { Touchable = false };
    readonly Picture drop = new((Sprite?)null) { Touchable = false };
    readonly Label gold = new(Theme.Heading) { Touchable = false };
    readonly Label description = new(Theme.Body);
    readonly Label hint = new(Theme.Faint);
    readonly Node rays = Sunburst.Build(Layout.Size(1150, 1150).Move(110, -30), seconds: 40, alpha: 0.7f);
    readonly Particles sparkles = new(Effects.Glitter);
    readonly PiggyBankProgressBar progressBar = new();
    readonly Countdown countdown = new();
    readonly PricedButton purchaseButton;
    readonly AppchargeUpdatablePriceText price;
    readonly Node webShopSwitch = AppchargeSwitchView.Build();

    public PiggyBankPopupView()
    {
        // The lambda looks up PurchaseClicked at each click, so handlers may subscribe after
        // construction. The button must exist before ShowPrice can run, which writes to it.
        purchaseButton = new(Surfaces.Go) { OnClick = () => PurchaseClicked?.Invoke() };
        var buy = PopupParts.Buy(purchaseButton);
        price = buy.With(new AppchargeUpdatablePriceText(ShowPrice));
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_piggy_header"),
            Dismiss,
            BuildShelf(),
            PopupParts.Text(description),
            new Node("Progress", Layout.Top(PiggyBankProgressBar.Height, 70)) { progressBar },
            PopupParts.Text(hint),
            PopupParts.Countdown(countdown),
            webShopSwitch,
            buy);
    }

    public event Action? PurchaseClicked, onHide;

    public void Fill(PiggyBankFill fill, IProduct product, DateTime endUtc)
    {
        // Undoes Conceal, which leaves the group at opacity 0 and not interactable; without this a
        // view filled again would stay invisible.
        Frame.GetOrAdd<Group>().Opacity = 1;
        Frame.GetOrAdd<Group>().Interactable = true;
        (pig.Sprite, drop.Sprite, drop.On) = (fill.Pig, Stage.Pictures[fill.Icon], !fill.IsFull);
        gold.Text = $"{fill.Gold}{fill.IconTag}";
        // Energy has a text of its own; any other currency gets the gems one. A full bank
        // overrides both.
        var saving = fill.Currency is RewardType.Energy ? "ui_piggy_popup_energy" : "ui_piggy_popup_gems";
        description.LocalizedText = MergeLocalization.Localized(fill.IsFull ? "ui_piggy_popup_full" : saving);
        hint.LocalizedText =
            MergeLocalization.Localized(fill.CanPurchase ? "ui_piggy_popup_ready" : "ui_piggy_popup_minimum", fill.Milestone);
        rays.Active = fill.CanPurchase;
        // Plays at exactly the milestone or when full. With a milestone of 100, an amount of 100
        // plays and 150 stops until the bank is full, while the rays stay on as long as
        // CanPurchase holds.
        if (fill.Gold == fill.Milestone || fill.IsFull) sparkles.Play();
        else sparkles.Stop();

        progressBar.UpdateBar(fill);
        countdown.CountTo(endUtc);
        // Only the surface changes here; OnClick stays attached whether or not CanPurchase holds.
        purchaseButton.Cost = Cost.Store("") with { Surface = fill.CanPurchase ? Surfaces.Go : Surfaces.Idle };
        price.Show(product);
        webShopSwitch.GetBelow<AppchargeSwitchView>()!.SetScreenProductIds([product.storeProductId]);
    }

    /// <summary>Takes a bought piggy bank out of sight, behind the screen on which it breaks.</summary>
    public void Conceal()
    {
        // Input goes off first, so that nothing in the frame can be clicked during the quarter
        // second of fading.
        Frame.GetOrAdd<Group>().Interactable = false;
        Frame.GetOrAdd<Group>().FadeTo(0, 0.25f);
    }

    protected override void Hidden() => onHide?.Invoke();

    /// <summary>A piece of the currency falls into the slot again and again.</summary>
    static Tween Drop(Node node) => new Sequence(node)
        .Append(node.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
        .Wait(0.7f)
        .Append(node.MoveBy(new(0, -130), 0.35f).Ease(Ease.InQuad))
        .Append(node.ScaleTo(0, 0.01f))
        .Wait(0.6f)
        .Loop();

    Node BuildShelf()
    {
        var falling = new Node("Drop", Layout.Size(80, 80).Move(100, 170)) { drop, new IdleMotion(Drop) };
        // Starts at scale zero, as each round of Drop begins by growing to 1 and ends by shrinking
        // to 0.
        falling.Scale = default;
        return new("Shelf", Layout.Top(500, 10))
        {
            new Panel(wallpaper) { Touchable = false },
            new Node("Scene", Layout.Fill())
            {
                new Mask(wallpaper.Corner),
                rays,
                new Node("Host", Layout.At(0.5f, 0, 330, 330).Move(-270, 50)) { new Picture("granny") { Touchable = false } },
                new Node("Board", Layout.Bottom(70, -20).Move(0, -10)) { new Panel(Surfaces.Shelf) { Touchable = false } },
                falling,
                new Node("Pig", Layout.At(0.5f, 0, 440, 440).Move(110, 0)) { pig, IdleMotion.Breathe(0.02f, 0.03f) },
                new Node("Sparkles", Layout.Size(480, 380).Move(110, 0)) { sparkles },
            },
            new Node("Gold", Layout.At(0, 1, 290, 104).Move(24, -22))
            {
                new Panel(Surfaces.Pill) { Touchable = false },
                new Node("Amount", Layout.Fill(20, 6, 20, 14)) { gold },
            },
        };
    }

    void ShowPrice(string text)
    {
        // The text "-1" is only logged, and the button keeps the price it had.
        if (text == UnknownPrice) Log.Error("Price not found");
        else purchaseButton.Price = text;
    }
}
