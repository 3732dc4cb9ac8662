/*
 * Builds three settings rows and keeps two of them in step with the stores. Build attaches the
 * component to the restore row; Enabled and Disabled then tie it to the web shop switch's Changed
 * event, and Refresh decides what shows. A restore runs through Purchaser, and its answer becomes
 * an analytics event and an alert.
 */
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Purchasing;

/// <summary>The settings' rows for restoring purchases, the receipt's address and the web shop. The last two show only where they apply.</summary>
sealed class PurchaseSettingsRows : Component
{
    readonly Switch webShopSwitch = new(static isOn => PurchaserInitializer.WebShopSwitch!.AppchargeEnabledByUser = isOn);
    readonly Node email;
    readonly Node webShop;

    PurchaseSettingsRows()
    {
        email = SettingsRow.Build(
            "🧾", "ui_receipt_email_title",
            Button("ui_purchases_settings_email_button", static () => YookassaEmailPopup.AskForEmail(null, null)));
        webShop = SettingsRow.Build(
            AppchargeUpdatablePriceText.Mark, "ui_web_shop_switch", new("Switch", Layout.Size(196, 92)) { webShopSwitch });
    }

    public static Node[] Build()
    {
        var rows = new PurchaseSettingsRows();
        var restore = SettingsRow.Build("🧺", "ui_purchases_settings_restore", Button("ui_purchases_settings_restore_button", Restore));
        // The component sits on the restore row because Refresh switches the other two on and off.
        restore.Add(rows);
        return [restore, rows.email, rows.webShop];
    }

    protected override void Enabled()
    {
        PurchaserInitializer.WebShopSwitch?.Changed += Refresh;
        // Changes raised while the component was disabled were not heard, so the state is read
        // again here.
        Refresh();
    }

    protected override void Disabled() => PurchaserInitializer.WebShopSwitch?.Changed -= Refresh;

    static Node Button(string key, Action click) =>
        Buttons.Text(MergeLocalization.Localized(key), Surfaces.Other, Layout.Size(380, 108), click);

    static void Restore()
    {
        // Read at the click, since the pointer may have moved by the time the store answers.
        var position = Stage.Pointer.Position;
        SoundController.PlaySound(Tracks.Confirm);
        // Must come before the request: Purchaser calls back at once when it isn't initialized. A
        // click during a running restore gets no callback, so the flag is then cleared by the
        // first restore's answer.
        IAPNoAdsManager.SetRestoreFlag();
        Purchaser.RestorePurchases((success, hadItemsToRestore, _) =>
        {
            // A failure outweighs hadItemsToRestore: (false, true) gives "error" just as (false,
            // false) does.
            var (result, alert) = (success, hadItemsToRestore) switch
            {
                (true, true) => ("success_found", AlertType.restorePurchasesSuccess),
                (true, false) => ("success_empty", AlertType.restorePurchasesNothingToRestore),
                _ => ("error", AlertType.restorePurchasesError),
            };
            EventRestorePurchasesTapped.Send(result);
            UIPoppingAlert.ShowMessage(position, alert);
            IAPNoAdsManager.ClearRestoreFlag();
        });
    }

    void Refresh()
    {
        // A store that is null, as it is after ResetAll, fails its pattern, so its row is hidden
        // and the switch shows off.
        email.Active = PurchaserInitializer.YookassaPurchaser is { UsesEmail: true };
        webShop.Active = PurchaserInitializer.WebShopSwitch is { showSettingsSwitchViews: true };
        webShopSwitch.IsOn = PurchaserInitializer.WebShopSwitch is { AppchargeEnabledByUser: true };
    }
}
