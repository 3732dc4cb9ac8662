using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Purchasing;

/// <summary>
/// A payment page in the player's browser. A desktop doesn't tell when that page is closed, so a dialog covers the game until the
/// player says so.
/// </summary>
static class PaymentPage
{
    /// <returns>False for anything but a web address, and when no browser opens.</returns>
    public static bool TryOpen(string address, Action closed)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("https" or "http")) return false;
        if (!Stage.Current.Application.Device.Open(page)) return false;

        NativePopup.ShowMessage(
            MergeLocalization.GetLocalization("ui_payment_page_title"),
            MergeLocalization.GetLocalization("ui_payment_page_text"),
            MergeLocalization.GetLocalization("ui_payment_page_done"),
            closed);
        return true;
    }
}

/// <summary>One level of the <see cref="InterruptiveOverlay"/>, which may be taken and given back any number of times.</summary>
sealed class OverlayHold
{
    public bool IsHeld
    {
        get;
        set
        {
            if (field == value) return;

            field = value;
            if (value) InterruptiveOverlay.Begin();
            else InterruptiveOverlay.End();
        }
    }
}
