/*
 * Asks the player for a receipt address and stores it before the purchase goes on. AskForEmail
 * hands both callbacks to the view of the one created popup; Send or Dismiss then closes it, and
 * Hidden picks the callback by the success flag. The popup must have been created before the first
 * question, since Created sets the shared instance.
 */
using System.Text.RegularExpressions;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Purchasing;

/// <summary>Opens the question for the address to which receipts go.</summary>
public sealed class YookassaEmailPopup() : PopupInstantiateAsync<YookassaEmailPopupView>(static () => new YookassaEmailPopupView())
{
    static YookassaEmailPopup? instance;

    /// <summary>Calls exactly one of the two when the popup is gone.</summary>
    public static void AskForEmail(Action? proceedWithPurchaseCallback, Action? cancelCallback)
    {
        if (instance is { Exists: true })
        {
            instance.GetView(view => view.Show(proceedWithPurchaseCallback, cancelCallback));
            return;
        }

        // Without a popup nobody could answer, so the purchase is cancelled at once instead of
        // waiting for ever.
        Log.Error(new InfoException("[YOOKASSA] YookassaEmailPopup instance is not ready yet!"));
        cancelCallback?.Invoke();
    }

    public static void ResetAll() => instance = null;

    protected override void Created() => instance = this;
}

public sealed partial class YookassaEmailPopupView : FramedPopup
{
    const int LongestAddress = 254;

    readonly TextField emailInputField = new(TextInputPanel.Style) { Limit = LongestAddress };
    readonly TwoStateAButton sendButton;
    Action? proceedWithPurchaseCallback;
    Action? cancelCallback;
    bool success;

    public YookassaEmailPopupView()
    {
        sendButton = new(MergeLocalization.Localized("ui_receipt_email_send"), Surfaces.Go, ButtonRole.Continue, Send);
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_receipt_email_title"),
            Dismiss,
            PopupParts.Picture("🧾"),
            PopupParts.Text(MergeLocalization.Localized("ui_receipt_email_text")),
            TextInputPanel.Build(emailInputField, Layout.Top(130, 20)),
            new("Send", Layout.Size(480, 160)) { sendButton });
        emailInputField.Changed += _ => ValidateButton();
        emailInputField.Ended += reason =>
        {
            if (reason is EditEndReason.Done) Send();
        };
    }

    /// <summary>
    /// Trimmed, so that spaces around the address neither fail the pattern nor get stored.
    /// </summary>
    string Address => emailInputField.Text.Trim();

    public void Show(Action? proceed, Action? cancel)
    {
        // If the popup can't be shown, the request is cancelled here, and the callbacks of an
        // earlier question stay untouched.
        if (!Show())
        {
            cancel?.Invoke();
            return;
        }

        (proceedWithPurchaseCallback, cancelCallback, success) = (proceed, cancel, false);
        emailInputField.Placeholder = MergeLocalization.GetLocalization("ui_receipt_email_placeholder");
        emailInputField.Text = UserIdentifiers.userEmail;
        ValidateButton();
    }

    protected override void Shown() => emailInputField.Write();

    protected override void Hidden() => (success ? proceedWithPurchaseCallback : cancelCallback)?.Invoke();

    void ValidateButton() => sendButton.interactable = EmailPattern().IsMatch(Address);

    void Send()
    {
        // The address is tested again because the keyboard's Done calls Send directly, past the
        // button that ValidateButton disables. A refused hide also stops here, leaving the stored
        // address as it was.
        if (!EmailPattern().IsMatch(Address) || !TryHide()) return;

        UserIdentifiers.SetEmail(Address);
        success = true;
    }

    [GeneratedRegex(@"^[^@\s]+@[^@\s]+\.[^@\s]+$")]
    private static partial Regex EmailPattern();
}
