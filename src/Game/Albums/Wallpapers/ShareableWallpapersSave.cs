namespace Kestova.Game.Albums;

/// <summary>Remembers which wallpapers the player has looked at, and which they have shared during this visit.</summary>
public sealed class ShareableWallpapersSave
{
    readonly ViewedWallpaperSave save = Load();

    public event Action? Changed;

    public List<int> runtimeSharedWallpapers { get; } = [];

    public bool IsViewed(int episode) => save.allViewedWallpapers.Contains(episode);

    public bool IsNew(WallpaperData wallpaper) => wallpaper.Opened && !IsViewed(wallpaper.EpisodeNumber);

    public void AddViewedWallpapersIdx(int episode)
    {
        if (!IsViewed(episode)) save.allViewedWallpapers.Add(episode);
        ProfileStorage.ViewedWallpapers = JsonUtil.Serialize(save, JsonUtil.SerializerMode.Fast);
        DataStorage.Save(false);
        Changed.Raise();
    }

    /// <summary>A text that can't be read only brings back some red dots.</summary>
    static ViewedWallpaperSave Load() =>
        DataStorage.ReadRecord<ViewedWallpaperSave>(ProfileStorage.ViewedWallpapers ?? "", JsonUtil.SerializerMode.Fast) ?? new();

    sealed class ViewedWallpaperSave
    {
        public List<int> allViewedWallpapers = [];
    }
}
