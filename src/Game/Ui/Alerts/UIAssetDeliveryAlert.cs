using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>Tells the player that the game can't go on without a connection.</summary>
public static class UIAssetDeliveryAlert
{
    /// <inheritdoc cref="StartAlert.Show"/>
    public static IEnumerator<Wait> Show(Node parent) => StartAlert.Show(
        parent,
        "Connection alert",
        MergeLocalization.Localized("ui_loading_error_header"),
        "📡",
        MergeLocalization.Localized("ui_loading_error_text"),
        MergeLocalization.Localized("ui_loading_error_button"));
}
