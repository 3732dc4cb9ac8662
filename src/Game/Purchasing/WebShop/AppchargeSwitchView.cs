/*
 * Builds a row with a picture, a title, a bonus line and a switch, and keeps it in step with the
 * player's choice. Build assembles the nodes and adds the view to them as a component. Flipping
 * the checkbox writes to the shared AppchargeUserSwitch, whose Changed event leads back to
 * UpdateState, where visibility, colour and bonus are worked out afresh.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Purchasing;

/// <summary>The row in a selling popup with which the player chooses the web shop. It switches its node off while there is no choice.</summary>
public sealed class AppchargeSwitchView : Component
{
    public const float Height = 132;

    readonly AppchargeUserSwitch? choice = PurchaserInitializer.WebShopSwitch;
    readonly Panel background = new(Surfaces.LightCell);
    readonly Label bonusText = new(Theme.SmallGood) { Align = new(0, 0.5f), Touchable = false };
    readonly Node bonus;
    readonly Switch checkbox;
    string[]? screenProductIds;

    AppchargeSwitchView()
    {
        // The row is shown only when choice isn't null, so the player can't flip the switch
        // without one.
        checkbox = new(isOn => choice!.AppchargeEnabledByUser = isOn);
        bonus = new("Bonus", Layout.Top(44)) { bonusText };
    }

    /// <summary>For a layout that has to make room for the row.</summary>
    public event Action<bool>? onVisibilityChanged;

    public bool IsVisible { get; private set; }

    /// <param name="storeProductIds">What the screen sells; null for anything.</param>
    public static Node Build(string[]? storeProductIds = null)
    {
        // The ids are set before the view is put into the node, so the first UpdateState in
        // Created already respects them.
        var view = new AppchargeSwitchView { screenProductIds = storeProductIds };
        var title = new Label(Theme.Number, MergeLocalization.Localized("ui_web_shop_switch")) { Align = new(0, 0.5f), Touchable = false };
        return new("Web shop switch", Layout.Top(Height))
        {
            new ReadingOrder(),
            view.background,
            new Node("Picture", Layout.At(0, 0.5f, 84, 84).Move(28, 2)) { new Picture(AppchargeUpdatablePriceText.Mark) },
            new Node("Texts", Layout.Fill(132, 8, 240, 12)) { new Column(), new Node("Title", Layout.Top(58)) { title }, view.bonus },
            new Node("Switch", Layout.At(1, 0.5f, 196, 92).Move(-24, 2)) { view.checkbox },
            view,
        };
    }

    /// <summary>The row is hidden when the web shop sells none of these.</summary>
    public void SetScreenProductIds(string[] storeProductIds)
    {
        screenProductIds = storeProductIds;
        UpdateState();
    }

    protected override void Created()
    {
        // The subscriptions last from Created to Destroyed, not just while the node is enabled,
        // because UpdateState switches the node off itself and must still hear the change that
        // brings it back.
        choice?.Changed += UpdateState;
        choice?.Purchased += Pulse;
        UpdateState();
    }

    protected override void Destroyed()
    {
        choice?.Changed -= UpdateState;
        choice?.Purchased -= Pulse;
    }

    void UpdateState()
    {
        var config = PurchaserInitializer.AppchargePurchaser?.Config;
        // A null choice fails the pattern and hides the row. Null ids make the last test null,
        // which is not false, so they don't hide it; an empty array gives false and does. Of two
        // ids, one that the web shop sells is enough.
        Node.Active = IsVisible = choice is { showInPlaceSwitchViews: true }
            && screenProductIds?.Any(config!.IsProductInAvailablePricePoints) is not false;
        if (IsVisible)
        {
            checkbox.IsOn = choice!.AppchargeEnabledByUser;
            background.Style = checkbox.IsOn ? Surfaces.ReadyCard : Surfaces.LightCell;
            bonus.Active = choice.BonusAmount > 0;
            bonusText.LocalizedText = MergeLocalization.Localized("ui_web_shop_bonus", choice.BonusAmount);
        }

        // Raised with each update, even if the visibility is the same as before, so listeners must
        // accept repeats.
        onVisibilityChanged.Raise(IsVisible);
    }

    void Pulse()
    {
        // The event can also arrive while the row is hidden; only a live node is pulsed.
        if (Node.IsLive) Node.Pulse();
    }
}
