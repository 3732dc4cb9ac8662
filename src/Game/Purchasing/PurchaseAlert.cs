/*
 * Turns a store's failure reason, or an obstacle that Purchaser finds itself, into the texts of a
 * popup. An alert holds only localization keys; Title and Message look them up on each read.
 * Purchaser reads both along with Button and passes them to its showAlert callback, which
 * PurchaserInitializer sets to ShowDialog.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>What the player is told when a purchase doesn't come about.</summary>
sealed record PurchaseAlert(string MessageKey, string TitleKey = "ui_purchase_not_completed")
{
    const int LongestRibbonTitle = 26;

    public static PurchaseAlert NotInitialized => new("ui_purchase_not_initialized");
    public static PurchaseAlert NotFound => new("ui_purchase_not_found");
    public static PurchaseAlert InProgress => new("ui_purchase_in_progress");
    public static PurchaseAlert NoConnection => new("ui_purchase_no_connection", "ui_purchase_failed");

    public static string Button => MergeLocalization.GetLocalization("ui_purchase_ok");

    public string Title => MergeLocalization.GetLocalization(TitleKey);
    public string Message => MergeLocalization.GetLocalization(MessageKey);

    /// <summary>None for a player who has cancelled.</summary>
    public static PurchaseAlert? Of(StoreFailureReason reason)
    {
        // An undefined value is logged but not thrown, so the player still gets an answer: it
        // falls through to the last arm, the declined text. Null for a cancelled purchase makes
        // Purchaser.Show do nothing.
        if (!Enum.IsDefined(reason)) Log.Error(new ArgumentOutOfRangeException(nameof(reason), reason, "Unknown failureReason"));
        return reason switch
        {
            StoreFailureReason.UserCancelled => null,
            StoreFailureReason.PurchasingUnavailable => new("ui_purchase_unavailable"),
            StoreFailureReason.ExistingPurchasePending => InProgress,
            StoreFailureReason.ProductUnavailable => new("ui_purchase_product_unavailable"),
            StoreFailureReason.SignatureInvalid => new("ui_purchase_invalid_signature"),
            StoreFailureReason.DuplicateTransaction => new("ui_purchase_duplicate"),
            StoreFailureReason.ValidationFailure => new("ui_purchase_validation_failure"),
            StoreFailureReason.StoreNotConnected => new("ui_purchase_not_connected"),
            StoreFailureReason.PurchaseMissing => new("ui_purchase_missing"),
            _ => new("ui_purchase_declined"),
        };
    }

    /// <summary>A title that is too long for the ribbon becomes the message's first line.</summary>
    public static void ShowDialog(string title, string message, string button)
    {
        // The translated text is measured, so one alert may take different paths in two languages.
        // A title of 26 characters stays in the ribbon; one of 27 moves into the message, and the
        // title of NoConnection takes its place.
        if (title.Length <= LongestRibbonTitle) NativePopup.ShowMessage(title, message, button);
        else NativePopup.ShowMessage(NoConnection.Title, $"{title}.\n{message}", button);
    }
}
