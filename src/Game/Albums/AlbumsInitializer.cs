/*
 * Builds the album system and joins it to the main scene. InitLogic creates the controller first,
 * then the popups that draw on it, and last the modal windows, whose conditions and actions use
 * both. Chests granted as a reward are opened in the registered handler, while direct callers go
 * through GetChestRewardsAndPrepareScreen. Window actions receive a callback that reports their
 * end, so the methods here pass it on to whatever closes last.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Connects the photo albums to the main scene: their chests as a kind of reward, their clock and their windows.</summary>
public sealed class AlbumsInitializer : Feature
{
    const string StarterKey = "album_starter_reward_last_id";
    const ModalWindowsTriggerType Merged = ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum;

    AlbumChestOpenScreenLogic chestScreen = null!;
    PopupOpener<NewAlbumPopup> newAlbum = null!;
    PopupOpener<FTUEAlbumView> tutorial = null!;
    PopupOpener<AlbumExchangeDuplicatesWindow> exchange = null!;
    PopupOpener<AlbumPhotoPreviewScreen> preview = null!;

    public AlbumsController Albums { get; private set; } = null!;

    bool CanAnnounce => Albums.HasActiveAlbums() && GameScreensTranslator.IsAtHome;

    /// <summary>
    /// Only the last id is stored, so the chest goes with a change of album: while "album_1" is
    /// stored, a running album_2 still has its chest, and once "album_2" is written it has none. No
    /// active album, or a complete one, gives false.
    /// </summary>
    bool HasStarterChest => Albums.ActiveAlbum is { State.IsComplete: false } album
        && DataStorage.GetString(StarterKey, false, "") != album.Data.id.ToString();

    public void InitLogic()
    {
        Albums = new(AlbumsBalances.Load());
        chestScreen = AddPopup(new AlbumChestOpenScreenLogic(Albums, Scene.ChestScreen, () => Scene.Get<CollectionsFeature>().OpenAlbumsTab()));
        newAlbum = AddPopup(new PopupOpener<NewAlbumPopup>(static () => new()));
        tutorial = AddPopup(new PopupOpener<FTUEAlbumView>(() => new(() => Scene.Navigation.OpenTab(TabIds.Activities))));
        exchange = AddPopup(new PopupOpener<AlbumExchangeDuplicatesWindow>(() => new(Exchange)));
        preview = AddPopup(new PopupOpener<AlbumPhotoPreviewScreen>(static () => new()));
        RegisterWindows();

        Scene.GameState.CompleteLevelEvent += _ => Albums.TriggerHandler();
        Motions.Every(1, Albums.TriggerHandler).Of(Node);
        Scene.ChestScreen.Init(Albums.OpenChests, opening => chestScreen.Show(opening));
        RewardDistributor.Register(RewardType.AlbumChest, (pack, origin) =>
        {
            // The chests are opened as soon as the reward is paid, and only the screen waits, in a
            // queue that the chest screen empties when a signal says that the rewards have been
            // seen.
            var opening = Albums.OpenChests(pack.x, origin.photoSource);
            Log.Guard(() => chestScreen.ShowAfterRewards(opening), chestScreen);
            return true;
        });
    }

    /// <summary>Opens chests at once and shows them when it is their turn. Most callers grant an album chest as a reward instead.</summary>
    /// <param name="fromMerge">Holds the screen back until the next merge on the board has ended.</param>
    public void GetChestRewardsAndPrepareScreen(int amount, SenderAlbumsEvents.SourceOfRewards source, bool fromMerge = false, Action? onScreenHidden = null)
    {
        // Without chests the callback still runs, and at once, because ClaimStarterChest passes
        // the end of its modal window in it and that window would otherwise stay pending.
        if (amount <= 0)
        {
            onScreenHidden?.Invoke();
            return;
        }

        var opening = Albums.OpenChests(amount, source);
        LogPayment(amount, source);
        // A prepared opening makes ReadyToShow true. The merge handler in Started then calls the
        // trigger, and the window registered for it empties the queue through ShowPrepared.
        if (fromMerge) chestScreen.PrepareToShow(opening, onScreenHidden);
        else chestScreen.Show(opening, onScreenHidden);
    }

    public void PhotoClickHandler(Album album, string photoID, Node cell)
    {
        if (album.State.GetPhotoState(photoID) is not PhotoState.Claimed) Albums.ClaimPhotoReward(album, photoID, cell);
        else preview.Show(screen => screen.SetPhoto(album, album.Data.GetResourcesByID(photoID)));
    }

    public void ShowExchange() => exchange.Show(window => window.SetAmounts(Albums.Duplicates, Albums.ExchangePrice));

    public void ShowTutorial(Action? closed = null) => tutorial.Show(view => view.Closed = closed);

    /// <summary>Subscribes after the popup for new containers, whose call of the trigger serves both windows.</summary>
    protected override void Started() => Scene.GameState.merge += () =>
    {
        if (chestScreen.ReadyToShow && ModalWindowsPriorityManager.CurrentWindow is not NewContainerPopupInit)
        {
            ModalWindowsPriorityManager.CallTrigger(Merged);
        }
    };

    protected override void Destroyed() => Albums?.Dispose();

    /// <summary>For chests that are opened directly. Those that are granted as a reward are logged with it.</summary>
    static void LogPayment(int chests, SenderAlbumsEvents.SourceOfRewards source) =>
        PaymentLog.Add($"{ItemPack.ALBUM_CHEST} +{chests}", RewardOrigin.For($"{source}"));

    void RegisterWindows()
    {
        const ModalWindowsTriggerType AppStart = ModalWindowsTriggerType.AppStart;
        // The conditions are passed as lambdas, so that they are read when a window is considered
        // and not here, where the player may not be at home yet.
        var explanation = new AlbumPriorityWindow(ModalWindows.AlbumFTUE, () => CanAnnounce, ShowTutorial);
        ModalWindowsPriorityManager.AddListener(explanation, AppStart);
        ModalWindowsPriorityManager.SetShowCap(explanation, 1, AppStart);

        var announcement = new AlbumPriorityWindow(ModalWindows.AlbumStart, () => CanAnnounce && HasStarterChest, Announce);
        ModalWindowsPriorityManager.AddListener(announcement, AppStart, ModalWindowsTriggerType.LevelComplete, ModalWindowsTriggerType.EnteredHomeTab);
        var opening = new AlbumPriorityWindow(ModalWindows.AlbumChestScreen, () => chestScreen.ReadyToShow, chestScreen.ShowPrepared);
        ModalWindowsPriorityManager.AddListener(opening, Merged);

        // The game may have been closed while the announcement was open.
        if (HasStarterChest) ModalWindowsPriorityManager.RemoveCooldown(ModalWindows.AlbumStart);
    }

    /// <summary>
    /// The popup gets two callbacks: the claim, which hands done on to the chest screen so that the
    /// window ends only after the photos have been seen, and done itself. ActiveAlbum is taken as
    /// present because the window's condition includes HasStarterChest.
    /// </summary>
    void Announce(Action done)
    {
        var album = Albums.ActiveAlbum!;
        newAlbum.Show(popup => popup.Init(album, () => ClaimStarterChest(done), done));
    }

    /// <summary>
    /// The order matters. The controller is triggered first, so that the count is taken from its
    /// current album. The chest is counted before the id is written, since writing it makes
    /// HasStarterChest false: a new album counts 1, and a second call for the same album counts 0
    /// and just runs done.
    /// </summary>
    void ClaimStarterChest(Action done)
    {
        Albums.TriggerHandler();
        var chests = HasStarterChest ? 1 : 0;
        if (Albums.ActiveAlbum is { } album) DataStorage.SetString(StarterKey, album.Data.id.ToString(), false);
        GetChestRewardsAndPrepareScreen(chests, SenderAlbumsEvents.SourceOfRewards.NewAlbumPopup, onScreenHidden: done);
    }

    void Exchange()
    {
        if (Albums.Exchange() is not { } opening) return;
        LogPayment(1, SenderAlbumsEvents.SourceOfRewards.Exchange);
        chestScreen.Show(opening);
    }
}
