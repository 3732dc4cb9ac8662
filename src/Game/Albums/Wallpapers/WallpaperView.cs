using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>The wallpapers of all episodes, the first one lowest. It opens at the latest one that the player has reached.</summary>
public sealed class WallpaperView(ShareableWallpapersSave save, Action<WallpaperData> open) : ListPage(inverted: true)
{
    protected override void Enabled()
    {
        save.Changed += Refresh;
        var wallpapers = CollectionsFeature.Wallpapers;
        List.SetElements([.. wallpapers.Select(BuildEntry)]);

        // The list is laid out only after this call.
        var latest = List.Elements.ElementAtOrDefault(wallpapers.FindLastIndex(static wallpaper => wallpaper.Opened));
        Motions.After(0, () => ScrollTo(latest, animate: false)).Of(this);
    }

    protected override void Disabled() => save.Changed -= Refresh;

    ScrollableListElement BuildEntry(WallpaperData data) =>
        new ListEntry<WallpaperElement>(WallpaperElement.Height, tile => tile.Setup(data, save.IsNew(data), () => open(data)), () => save.IsNew(data));
}

/// <summary>The middle of a wallpaper as a framed print, or a pale one that says when it opens.</summary>
public sealed class WallpaperElement : Component
{
    public const float Height = 758;

    const float LOADING_TIMEOUT = 30;

    readonly RemoteImage image = new();
    readonly Button button = new();
    readonly Label headerTitle = new(Theme.Heading) { Touchable = false }, ribbonTitle = new(Theme.Number);
    readonly Node cta = RedDot.Build(Layout.At(1, 1, 64, 64).Move(16, 16)), locked, picture;
    LoadingIndicator? loadingIndicator;

    public WallpaperElement()
    {
        image.Picture.FitMode = FitMode.Cover;

        // The sight of an episode stands a little above the middle of its picture.
        picture = new("Picture", Layout.Fill(22, 22, 22, 112)) { new Mask(), new Node("Wallpaper", Layout.Fill(0, 0, 0, -260)) { image } };
        locked = new("Locked", Layout.Fill())
        {
            AlbumLook.Icon("lock", Layout.Size(170, 170).Move(0, 110)),
            AlbumLook.Plate(ribbonTitle, Surfaces.Pill, Layout.Size(660, 100).Move(0, -50)),
        };
    }

    public void Setup(WallpaperData data, bool hasCTA, Action open)
    {
        (button.OnClick, button.Interactable, cta.Active, locked.Active) = (open, data.Opened, hasCTA, !data.Opened);
        headerTitle.LocalizedText = MergeLocalization.Localized(data.NameLocKey);
        ribbonTitle.LocalizedText = MergeLocalization.Localized("ui_collection_tab_wallpapers_closed", data.FinishLevel);
        (image.Picture.Sprite, image.Picture.IsGrey, image.Picture.Alpha) = (null, !data.Opened, data.Opened ? 1 : 0.4f);

        // A locked wallpaper isn't worth a download.
        loadingIndicator?.Hide();
        image.StartLoading(data.Opened || data.WallpaperSmall?.HasAsset() is true ? data.WallpaperSmall : null, _ => loadingIndicator?.Hide());
        if (!data.Opened || image.Picture.Sprite is not null) return;
        loadingIndicator ??= new();
        loadingIndicator.HideAndShow(picture, LOADING_TIMEOUT);
    }

    protected override void Created() => Node.Add(new Node("Print", Layout.Fill(50, 20, 50, 20))
    {
        new Panel(AlbumLook.Print),
        button,
        picture,
        new Node("Title", Layout.Bottom(90, 30).Move(0, 14)) { headerTitle },
        locked,
        cta,
    });
}
