using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Stands in place of a page that the player's level hasn't opened yet, and names the level that will.</summary>
public sealed class AlbumLockedController : Component
{
    readonly Label ribbonLabelLocked = new(Theme.Title);

    public void SetLockedLevel(int level) => ribbonLabelLocked.LocalizedText = MergeLocalization.Localized("ui_albums_locked_state", level);

    protected override void Created()
    {
        Node.Add(AlbumLook.Icon("album key art", Layout.Size(960, 640).Move(0, 260)));
        Node.Add(Ribbon.Build(ribbonLabelLocked, Layout.Size(940, 182).Move(0, -130)));
        Node.Add(AlbumLook.Icon("lock", Layout.Size(170, 170).Move(0, -360)));
    }
}
