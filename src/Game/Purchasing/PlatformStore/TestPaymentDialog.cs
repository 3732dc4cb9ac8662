using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>The payment dialog of the local stores. It says that no money is taken, and lets a payment succeed, fail or be cancelled.</summary>
public sealed class TestPaymentDialog : FramedPopup
{
    /// <summary>Above all of the game's popups, and below its alerts.</summary>
    const int CanvasOrder = 900;

    static Node? open;

    readonly Action<TestPayment> answered;
    TestPayment answer = TestPayment.Cancelled;

    TestPaymentDialog(string titleKey, string priceText, Action<TestPayment> answered)
    {
        this.answered = answered;
        Frame = PopupFrame.Column(
            MergeLocalization.Localized(titleKey),
            Dismiss,
            PopupParts.Picture("🧺"),
            PopupParts.Heading(MergeLocalization.Localized("ui_test_store_heading")),
            PopupParts.Text(MergeLocalization.Localized("ui_test_store_text")),
            PopupParts.Buy(Cost.Store(priceText), () => Answer(TestPayment.Paid), MergeLocalization.Localized("ui_test_store_buy")),
            PopupParts.Pair(
                PopupParts.Dismiss(MergeLocalization.Localized("ui_test_store_cancel"), Dismiss),
                PopupParts.Button(
                    MergeLocalization.Localized("ui_test_store_fail"), Surfaces.Close, ButtonRole.Other, () => Answer(TestPayment.Declined))));
    }

    public override int priority => CanvasOrder;

    /// <summary>The prompt of a store with this title.</summary>
    public static TestPaymentPrompt For(string titleKey) => (_, priceText, answered) =>
    {
        var dialog = new TestPaymentDialog(titleKey, priceText, answered);
        open = new("Test payment") { new Canvas(new(Theme.Width, Theme.Height)) { Order = CanvasOrder }, dialog };
        Stage.Root.Add(open);
        dialog.Show();
    };

    public static void ResetAll() => Interlocked.Exchange(ref open, null)?.Destroy();

    protected override void Hidden()
    {
        Node.Destroy();
        answered(answer);
    }

    void Answer(TestPayment choice)
    {
        if (TryHide()) answer = choice;
    }
}
