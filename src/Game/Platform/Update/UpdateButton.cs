using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Platform;

/// <summary>Leads to the page where a newer version is to be had.</summary>
static class UpdateButton
{
    /// <summary>Null when the settings name no such page.</summary>
    public static Node? Build(EventForceUpdatePopup.PopupType popup) => Outside.Services.Settings.Links.Store is not { } store
        ? null
        : PopupParts.Continue(MergeLocalization.Localized("ui_force_update_button"), () =>
        {
            EventForceUpdatePopup.Send(popup, EventForceUpdatePopup.InteractionResult.update);
            WebLinks.Open(store);
        });
}
