/*
 * Lays out a fixed introduction to albums with a button that leads on to the activities tab.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Explains albums, and leads to the side jobs, where chests are to be won.</summary>
public sealed class FTUEAlbumView : FramedPopup
{
    public FTUEAlbumView(Action openActivitiesTab) => Frame = PopupFrame.Column(
        MergeLocalization.Localized("ui_collection_tab_albums"),
        Dismiss,
        PopupParts.Picture("album key art", 480),
        PopupParts.Text(new Label(Theme.Heading, AlbumLook.Description)),
        PopupParts.Text(MergeLocalization.Localized("ui_albums_ftue_rules")),
        PopupParts.Button(MergeLocalization.Localized("ui_main_menu_tab_activities"), Surfaces.Go, ButtonRole.Other, () =>
        {
            // The tab opens only once the popup has agreed to hide.
            if (TryHide()) openActivitiesTab();
        }));

    public Action? Closed { get; set; }

    /// <summary>
    /// Passes the base class's hook on to the owner; without a handler in Closed nothing happens.
    /// </summary>
    protected override void Hidden() => Closed?.Invoke();
}
