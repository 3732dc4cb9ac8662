using Kestova.Game.Activities;
using Kestova.Game.Config;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Albums;

/// <summary>Connects the collections tab to the main scene: the item collections, the wallpapers and the red dots of all three pages.</summary>
public sealed class CollectionsFeature : Feature
{
    public CollectionsDataObject Collections { get; private set; } = null!;

    public ShareableWallpapersSave WallpapersSave { get; private set; } = null!;

    public AlbumsInitializer AlbumsInitializer => Scene.Get<AlbumsInitializer>();

    public CollectionsTab Tab { get; private set; } = null!;

    public int UnlockLevel { get; private set; }

    public bool IsUnlocked => ProfileStorage.numLevels >= UnlockLevel;

    public bool HasAlbumsTab { get; private set; }

    public static List<WallpaperData> Wallpapers => ResourcesPack.instance.seasonsConfig.config.GetWallpaperData();

    /// <summary>Comes after the albums' own step.</summary>
    public void Init()
    {
        (UnlockLevel, HasAlbumsTab) = ((int)FlexValues.GetLong("collections_unlock_level"), FlexValues.GetBool("collections_cards_tab_enabled"));
        var received = Scene.Gameplay.receivedItemsController;
        (Collections, WallpapersSave) = (CollectionsConfigLoader.Load(), new());
        Collections.Init(ResourcesPack.instance.runtimeItemObjects, received.WasItemReceived);
        received.OnReceivedNewItem += Collections.ChangeItemStateToOpen;

        var cardPopup = AddPopup(new PopupOpener<CollectionPopupView>(() => new(Collections)));
        var sharing = AddPopup(new PopupOpener<SharingOfWallpapersScreen>(() => new(WallpapersSave.runtimeSharedWallpapers.Add)));
        Tab = new(this, card => cardPopup.Show(popup => popup.SetCard(card)), wallpaper =>
        {
            sharing.Show(screen => screen.SetWallpaper(wallpaper));
            WallpapersSave.AddViewedWallpapersIdx(wallpaper.EpisodeNumber);
        });
        Scene.Menu.Tabs.SetPage(TabIds.Collections, Tab);

        Collections.Changed += CalculateConditions;
        WallpapersSave.Changed += CalculateConditions;
        AlbumsInitializer.Albums.AlbumsChanged += CalculateConditions;
        AlbumsInitializer.Albums.SaveSystem.onSavePerformed += CalculateConditions;
        Scene.GameState.CompleteLevelEvent += _ => CalculateConditions();
        CalculateConditions();
    }

    /// <summary>Whether a page has something to claim or to look at.</summary>
    public bool HasNews(CollectionsUpperTabType page) => IsUnlocked && page switch
    {
        CollectionsUpperTabType.Albums => HasAlbumsTab && AlbumsInitializer.Albums.HasUnclaimedRewards(),
        CollectionsUpperTabType.Items => Collections.HaveNotClaimedItems(),
        CollectionsUpperTabType.Wallpapers => Wallpapers.Exists(WallpapersSave.IsNew),
        _ => false,
    };

    /// <summary>Updates the red dots: that of the tab while it is closed, those of its pages while it is open.</summary>
    public void CalculateConditions()
    {
        Scene.Tabs.SetNews(TabIds.Collections, !Tab.IsShown && Enum.GetValues<CollectionsUpperTabType>().Any(HasNews));
        Tab.Refresh();
    }

    /// <summary>Leads to the albums from anywhere, and closes the popups that would cover them.</summary>
    public void OpenAlbumsTab()
    {
        Scene.Get<ActivitiesFeature>().Screens.HideOpenedActivityPopups();
        Scene.Navigation.HidePopups();
        Tab.SetTab(CollectionsUpperTabType.Albums);
        Scene.Navigation.OpenTab(TabIds.Collections);
    }
}
