using Kestova.Ads;
using Kestova.Game.Albums;
using Kestova.Game.Audio;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>
/// The opening screen of all chests. Features use <see cref="Give"/>, which pays through the <see cref="RewardDistributor"/>.
/// <c>Show</c> leaves the paying to its caller's callback, in the next frame and again if the player pays to double the rewards.
/// </summary>
public sealed partial class ChestClaimPopup : ChestClaimPopupBase, IRewardClaimHandler
{
    const float LongestPause = 0.05f, LongestPauses = 0.5f;

    readonly Queue<Chest> waiting = [];
    readonly List<LootItem> lootItems = [];
    GetAlbumChestRewards? getAlbumChestRewards;
    ShowAlbumChestScreen? showAlbumChestScreen;
    Chest? shown;
    ClaimChestsConfig config = new();
    bool isInit;
    bool isInstantReward;
    bool isOpen;

    /// <summary>
    /// Raised for a random chest among the rewards, with the source and the purchase id, so that it is opened afterwards.
    /// </summary>
    public event Action<ChestClaimPopupReward, EnumCurrencySourceDataContainer, string>? processRandomChest;

    /// <summary>True from the chest's entrance until the popup has fully closed.</summary>
    public bool IsShown => shown is not null;

    /// <summary>Whether another chest would have to wait, for this screen or for that of the album chests.</summary>
    public bool IsBusy => IsShown || ArePhotosShown;

    /// <summary>Set while album chests open on their own screen. The chests that have waited for it open at its end.</summary>
    public bool ArePhotosShown
    {
        get;
        set
        {
            field = value;
            if (!value) OpenNext();
        }
    }

    /// <summary>It can't be closed before the chest is open, or twice.</summary>
    protected override bool IsHideBlocked => !isOpen || (offer is ClaimModeX2.rv && AdsManager.IsShowing);

    /// <param name="getAlbumChestRewards">Opens the album chests among the rewards.</param>
    /// <param name="showAlbumChestScreen">Shows what was in them, when this popup is gone.</param>
    public void Init(GetAlbumChestRewards? getAlbumChestRewards, ShowAlbumChestScreen? showAlbumChestScreen) =>
        (this.getAlbumChestRewards, this.showAlbumChestScreen, isInit) = (getAlbumChestRewards, showAlbumChestScreen, true);

    /// <summary>Keeps the currency bar locked after the next chest, for a caller that continues with its own screen.</summary>
    public void SetInstantRewardState(bool state) => isInstantReward = state;

    /// <summary>Pays the rewards at once and shows them in a chest, now or after the one that is open. It also pays the double.</summary>
    /// <param name="markClaimed">Stores that the chest is taken.</param>
    /// <param name="hidden">Called when the popup is gone.</param>
    /// <param name="chestId">Which of its kind the chest is, if there are many.</param>
    public void Give(
        ChestClaimType type,
        IEnumerable<ItemPack> packs,
        RewardOrigin origin,
        Action? markClaimed = null,
        Action? hidden = null,
        string chestId = "")
    {
        origin = origin with { cause = $"chest {type} {chestId}".TrimEnd() };
        var rewards = packs.Where(static pack => pack is { x: > 0 }).ToList();
        var rows = rewards.Where(static pack => pack.Kind is not RewardType.Unknown).ConvertItemPackListToChestsItems();
        var chest = new Chest(type, chestId, rows, new(origin.sourceType, origin.source), PayDouble, hidden, isInstantReward);

        // Tutorials that react to a new item wait until the chest has been seen.
        OpenedPopupTracker.PretendOpenedDuring(() =>
        {
            using var payment = PaymentLog.Begin(origin);
            markClaimed?.Invoke();
            OpenAlbumChests(chest);
            RewardDistributor.GrantSilently(rewards.Where(static pack => pack.Kind is not RewardType.AlbumChest), origin);
        });
        Log.Guard(() => Present(chest), this);

        void PayDouble(bool isDoubled, string analyticsKey)
        {
            var source = origin.whenDoubled is { } doubled ? doubled with { pathCustom = analyticsKey } : origin;
            source = source with { isFromIap = false, photoSource = PhotoSourceOf(type), cause = $"{origin.cause} doubled" };
            RewardDistributor.GrantSilently(rewards.Where(static pack => pack.Kind is not RewardType.RandomChest), source);
        }
    }

    /// <summary>Shows a chest now, or after the one that is open.</summary>
    /// <param name="claimCallback">
    /// Grants the rewards, but for the album chests of the first claim. It gets whether this is the doubled claim, and then the
    /// chest's analytics name.
    /// </param>
    /// <param name="hideCallback">Called when the popup is gone.</param>
    /// <param name="chestId">Which of its kind the chest is, if there are many.</param>
    /// <param name="iapId">What was bought, if anything was.</param>
    public void Show(ChestClaimType type, IReadOnlyList<ChestClaimPopupReward> rewards, EnumCurrencySourceDataContainer sourceData,
        Action<bool, string> claimCallback, Action? hideCallback, string chestId, string iapId)
    {
        if (!isInit)
        {
            Log.Error(new InfoException("Chest has not been initialized"));
            return;
        }

        var chest = new Chest(type, chestId, rewards, sourceData, claimCallback, hideCallback, isInstantReward);
        Stage.Routines.Start(Claim(chest, iapId));
        Present(chest);
    }

    public void Show(
        IReadOnlyList<ItemPack> rewards, EnumCurrencySourceDataContainer sourceData, Action<bool, string> claimCallback, string iapId) =>
        Show(ChestClaimType.IAP, rewards.ConvertItemPackListToChestsItems(), sourceData, claimCallback, null, "", iapId);

    /// <summary>Shows what the player has been given already.</summary>
    /// <param name="payDouble">Gives it once more, if the player pays for that. It gets the chest's analytics name.</param>
    /// <param name="hidden">Called when the popup is gone.</param>
    public void ShowPaid(
        ChestClaimType type,
        IReadOnlyList<ChestClaimPopupReward> rewards,
        EnumCurrencySourceDataContainer sourceData,
        Action<string> payDouble,
        Action? hidden) =>
        Present(new(type, "", rewards, sourceData, (_, analyticsKey) => payDouble(analyticsKey), hidden, isInstantReward));

    /// <summary>Flies the rewards to their counters and hides the popup.</summary>
    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;
        isOpen = false;
        EndOffer();
        var flying = lootItems.Count + 1;
        foreach (var item in lootItems) item.Take(doubleUsed ? 2 : 1, shown!.Source.sourceType, Land);
        Land();
        return true;

        void Land()
        {
            if (--flying == 0) Leave(() => End(hiddenAction));
        }
    }

    protected override void OnChestOpened()
    {
        var rewards = shown!.Rewards;
        var positions = LootPlaces.Find(rewards.Count, LootContainer.Size, LootItem.Size.SizeDelta, out var scale);
        var pause = Math.Min(LongestPauses / Math.Max(1, rewards.Count), LongestPause);
        for (var i = 0; i < positions.Count; i++)
        {
            var item = rewards[i].kind is RewardType.RandomChest ? new LootItemRandomChest(rewards[i]) : new LootItem(rewards[i]);
            lootItems.Add(item);
            LootContainer.Add(new Node("Loot", LootItem.Size.Move(positions[i].X, positions[i].Y)) { item });
            item.Animate(Mouth, scale, i * pause);
        }

        isOpen = true;
        ShowClaimStateButtons();
    }

    /// <summary>The currency bar stays bright but takes no input.</summary>
    protected override void SetInactiveTopPanel() => CurrencyBarState.SetCustomTopPanel(Display, 1);

    protected override void SetActiveTopPanel()
    {
        base.SetActiveTopPanel();
        if (shown!.IsInstant) CurrencyBar.SetState(CurrencyBar.ColorFactor, false);
    }

    static SenderAlbumsEvents.SourceOfRewards PhotoSourceOf(ChestClaimType type) => type switch
    {
        ChestClaimType.Workshop => SenderAlbumsEvents.SourceOfRewards.Workshop,
        ChestClaimType.IAP => SenderAlbumsEvents.SourceOfRewards.Purchase,
        ChestClaimType.Sidejob => SenderAlbumsEvents.SourceOfRewards.Sidejob,
        _ => SenderAlbumsEvents.SourceOfRewards.Other,
    };

    /// <summary>Shows a chest now, or after the one that is open.</summary>
    void Present(Chest chest)
    {
        isInstantReward = false;
        if (IsBusy) waiting.Enqueue(chest);
        else Open(chest);
    }

    /// <summary>If the albums can't open them, the distributor keeps them.</summary>
    void OpenAlbumChests(Chest chest)
    {
        var count = chest.Rewards.Where(static row => row.kind is RewardType.AlbumChest).Sum(static row => row.amount);
        if (count <= 0) return;
        var source = PhotoSourceOf(chest.Type);
        Log.Guard(() => chest.Photos = getAlbumChestRewards?.Invoke(count, source), this);
        if (chest.Photos is not null) PaymentLog.Add($"{ItemPack.ALBUM_CHEST} +{count}", chest.Source);
        else RewardDistributor.GrantSilently([new(ItemPack.ALBUM_CHEST, count)], (RewardOrigin)chest.Source with { photoSource = source });
    }

    /// <summary>Grants the rewards, so that they are safe whatever happens to the popup.</summary>
    IEnumerator<Wait> Claim(Chest chest, string iapId)
    {
        yield return Wait.NextFrame;
        var isBought = chest.Source.sourceType is EnumCurrencySourceType.ConfigurableOffer;
        OpenAlbumChests(chest);
        foreach (var row in chest.Rewards)
        {
            if (row.kind is RewardType.RandomChest && !isBought) processRandomChest?.Invoke(row, chest.Source, iapId);
        }

        chest.Claim(false, "");
    }

    void Open(Chest chest)
    {
        ChestArt art;
        try
        {
            (config, art) = (ClaimChestsConfig.For(chest.Type), ChestArt.Of(chest.Type, chest.Id));
        }
        catch (Exception exception)
        {
            Log.Error($"A chest of the kind {chest.Type} can't be shown; what is in it isn't affected", exception);
            GoOn(chest);
            return;
        }

        shown = chest;
        doubleUsed = false;
        LootContainer.Clear();
        lootItems.Clear();
        Show();
        OpenedPopupTracker.PopupOpened(Display, transparentPopup: false);
        Dispatcher.SendSignal("iap_rewards_open");
        SoundController.PlaySound(Tracks.ChestOpen);
        StartChestFallAnimation(art);
    }

    void End(Action? hiddenAction)
    {
        var chest = shown!;
        shown = null;
        OpenedPopupTracker.PopupHidden();
        Log.Guard(hiddenAction, this);
        GoOn(chest);
    }

    /// <summary>Tells whoever waits until a chest has been seen, and opens the next one.</summary>
    void GoOn(Chest chest)
    {
        Log.Guard(chest.Hidden, this);
        if (chest.Photos is { PhotoIDs.Count: > 0 } photos) showAlbumChestScreen?.Invoke(photos);
        OpenNext();
    }

    void OpenNext()
    {
        Dispatcher.SendSignal(RandomChestRewardController.SIGNAL_IAP_REWARDS_CLOSED);
        if (!IsBusy && waiting.TryDequeue(out var next)) Open(next);
    }

    sealed record Chest(
        ChestClaimType Type,
        string Id,
        IReadOnlyList<ChestClaimPopupReward> Rewards,
        EnumCurrencySourceDataContainer Source,
        Action<bool, string> Claim,
        Action? Hidden,
        bool IsInstant)
    {
        public AlbumChestOpenScreenData? Photos { get; set; }
    }
}
