/*
 * Steers the real game through albums, collections and wallpapers, and lays out the photos of the
 * albums on plain sheets. The scripts share one player and reach the features through Parts. Fill
 * and Collect first create progress by opening and claiming, then call Open to show the matching
 * page. Open and Then wait after their action, so a script can go on with a tap or another window.
 */
using Kestova.Engine;
using Kestova.Game.Albums;
using Kestova.Game.App;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The collections tab with its three pages and their windows, and every photo of every album.</summary>
static class AlbumsScene
{
    /// <summary>
    /// The in-game exhibits share this setup. "Albums locked" takes a copy at level 5, which leaves
    /// this one at 14.
    /// </summary>
    static readonly GameSetup player = new() { Level = 14, Albums = true };

    /// <summary>
    /// The photo sheets at the end start from the second AlbumID; the lowest value gets none.
    /// </summary>
    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Album tutorial", player),
        Exhibit.InGame("New album", player, static host =>
        {
            // The popups from the start are cleared away first, then the home tab's trigger is
            // fired by hand to bring up the window that is due.
            host.ClosePopups();
            ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.EnteredHomeTab);
            host.Wait(1);
        }),
        Exhibit.InGame("Album chest", player, static host => OpenChests(host, 1)),
        Exhibit.InGame("Album chests", player, static host => OpenChests(host, 8)),
        Exhibit.InGame("Album", player, static host => Fill(host)),
        Exhibit.InGame("Album in a wide window", player, static host => Fill(host), width: 1700),
        Exhibit.InGame("Album photo", player, static host => Then(host, () =>
        {
            // Fill claims the first photo found, so that the search below has a claimed one to
            // return.
            var album = Fill(host);
            Feature(host).PhotoClickHandler(album, album.State.photosData.Find(static photo => photo.state is PhotoState.Claimed)!.photoID, host.Stage.Root);
        })),
        Exhibit.InGame("Album exchange", player, static host => Then(host, () =>
        {
            Fill(host);
            Feature(host).ShowExchange();
        })),
        Exhibit.InGame("Albums locked", player with { Level = 5 }, static host => Open(host, CollectionsUpperTabType.Albums)),
        Exhibit.InGame("Collections", player, static host => Collect(host)),
        Exhibit.InGame("Collection card", player, static host => Then(host, () =>
        {
            Collect(host);
            host.Tap(host.Stage.Root.GetBelow<CollectionsItemsView>()!.Node.Find("Card")!);
        })),
        Exhibit.InGame("Wallpapers", player, static host => Open(host, CollectionsUpperTabType.Wallpapers)),
        Exhibit.InGame("Wallpaper", player, static host => Then(host, () =>
        {
            Open(host, CollectionsUpperTabType.Wallpapers);
            host.Tap(MergeLocalization.GetLocalization("episode_summer_house"));
        })),
        .. Enum.GetValues<AlbumID>()[1..].Select(static id => new Exhibit($"Photos of album {(int)id}", () => Photos(id))),
    ];

    static MainSceneParts Parts(HeadlessHost host) => host.Stage.Root.GetBelow<MainScene>()!.parts;

    static AlbumsInitializer Feature(HeadlessHost host) => Parts(host).Get<AlbumsInitializer>();

    /// <summary>
    /// Waits add up when calls are nested: for "Album exchange", Fill opens the page (1.5 seconds)
    /// and waits 2 more, then this adds 1.5, which makes 5.
    /// </summary>
    static void Then(HeadlessHost host, Action open)
    {
        open();
        host.Wait(1.5);
    }

    static void OpenChests(HeadlessHost host, int count)
    {
        host.ClosePopups();
        Feature(host).GetChestRewardsAndPrepareScreen(count, Analytics.SenderAlbumsEvents.SourceOfRewards.Other);
        host.Wait(7);
    }

    static void Open(HeadlessHost host, CollectionsUpperTabType page) => Then(host, () =>
    {
        host.ClosePopups();
        // The page is picked before the outer tab, so that the collections open on it.
        Parts(host).Get<CollectionsFeature>().Tab.SetTab(page);
        Parts(host).Tabs.SetTab(TabIds.Collections);
    });

    /// <summary>An album with photos in every state, a milestone that recharges and one that is ready.</summary>
    static Album Fill(HeadlessHost host)
    {
        var albums = Feature(host).Albums;
        var (album, from) = (albums.ActiveAlbum!, Parts(host).Popups);
        // The chests come first, because only photos that are found can be claimed below.
        albums.OpenChests(18);
        // Leaves out the second found photo: of four found ones, numbered 0 to 3, it claims 0, 2
        // and 3. That keeps one found but unclaimed in the picture.
        foreach (var photo in album.State.photosData.Where(static photo => photo.IsFound).Where(static (_, i) => i != 1))
        {
            albums.ClaimPhotoReward(album, photo.photoID, from);
        }

        albums.ClaimReward(album, 0, from);
        Open(host, CollectionsUpperTabType.Albums);
        host.Wait(2);
        return album;
    }

    static void Collect(HeadlessHost host)
    {
        var collections = Parts(host).Get<CollectionsFeature>().Collections;
        // Of the first 62 entries, ordinary chains open orders below 4, while henhouse and eggs
        // open whatever orders they have. The claim stops below order 3 for ordinary chains, so
        // their entry of order 3 stays open and unclaimed.
        foreach (var entry in collections.GetItems().Take(62).Where(static entry => entry.Order < 4 || entry.claimChainName is "henhouse" or "eggs"))
        {
            collections.ChangeItemStateToOpen(entry.claimChainName, entry.Order);
            if (entry.Order < 3 || entry.claimChainName is "henhouse" or "eggs") collections.ClaimItem(entry, Parts(host).Popups);
        }

        Open(host, CollectionsUpperTabType.Items);
        host.Wait(2);
    }

    static Node Photos(AlbumID id)
    {
        var sheet = new Node("Photos", Layout.Fill()) { new Grid(4, PhotoCard.Size(332).SizeDelta) { Spacing = 12 } };
        sheet.Scale = new(0.9f);
        // Photos come from the balances and not from a player's state, so they show without being
        // found. An id that has no album there ends in an exception.
        foreach (var photo in AlbumsBalances.Load().resources.Find(album => album.albumID == id)!.photosSet.SelectMany(static set => set.photos))
        {
            var card = new PhotoCard(332);
            sheet.Add(card.Node);
            card.Show(photo);
        }

        return sheet;
    }
}
