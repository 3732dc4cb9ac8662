using System.Globalization;
using Kestova.Game.Economy;

namespace Kestova.Game.Albums;

/// <summary>Everything that the player can do with albums, without any view.</summary>
public sealed class AlbumsController : IDisposable
{
    static readonly RewardOrigin origin = new(EnumCurrencySourceType.Albums, EnumCurrencySource.Collections)
    {
        tokenSource = EventTokenEarnData.CurrencySource.album,
    };

    readonly AlbumsConfigsUpdater configsUpdater;
    readonly AlbumsDistribution distribution;

    public AlbumsController(AlbumsBalances balances)
    {
        Balances = balances;
        SaveSystem.Load();
        SaveSystem.onSavePerformed += () => AnalyticCounterClaimableEnergy.SetAlbumEnergy(Albums.Sum(CountClaimableEnergy));
        distribution = new(SaveSystem, balances);
        distribution.albumsStateChanged += OnDistributionStateChanged;
        configsUpdater = new(UpdateConfigsHandler);
        configsUpdater.ForceUpdateConfigs();
    }

    /// <summary>Raised when albums open or close, or there are other albums to show.</summary>
    public event Action? AlbumsChanged;

    public AlbumsBalances Balances { get; }

    public AlbumsSaveSystem SaveSystem { get; } = new();

    /// <inheritdoc cref="AlbumsDistribution.Albums"/>
    public IReadOnlyList<Album> Albums => distribution.Albums;

    /// <inheritdoc cref="AlbumsSaveSystem.ActiveAlbum"/>
    public Album? ActiveAlbum => distribution.Albums.Find(album => album.State == SaveSystem.ActiveAlbum);

    public int LevelFrom => configsUpdater.AlbumsSchedule.level_from;

    /// <summary>Whether the player's level has opened the albums.</summary>
    public bool isActiveState { get; private set; }

    public int Duplicates => SaveSystem.progressData.duplicates;

    /// <summary>How many duplicates buy a chest; 0 when there is no exchange.</summary>
    public int ExchangePrice => configsUpdater.AlbumsBalanceConfig.chests_duplicates_balance is [var first, ..] ? first.value : 0;

    public bool HasActiveAlbums() => isActiveState && ActiveAlbum is not null;

    public bool HasUnclaimedRewards() => isActiveState && distribution.Albums.Exists(album =>
        CountExchanges(album) > 0
        || album.State.HasMilestoneToClaim
        || album.State.photosData.Exists(static photo => photo.state is PhotoState.ReadyForClaim));

    /// <summary>Whether duplicates can still buy what the album lacks.</summary>
    public bool IsExchangeOpen(Album album) => album.IsActive && !album.State.IsComplete && ExchangePrice > 0;

    public int CountExchanges(Album album) => IsExchangeOpen(album) ? album.Data.CountExchanges(Duplicates) : 0;

    /// <summary>Follows the player's level and the clock. Call it every second.</summary>
    public void TriggerHandler()
    {
        if (UpdateActiveState()) AlbumsChanged.Raise();
        distribution.ResolveCurrentState();
        if (UpdateRewardsState()) SaveSystem.Save();
    }

    /// <summary>Opens chests for the running album. The photos go to the disk at once, so that ending the game draws no others.</summary>
    public AlbumChestOpenScreenData OpenChests(int amount, SenderAlbumsEvents.SourceOfRewards source = SenderAlbumsEvents.SourceOfRewards.Other)
    {
        SenderAlbumsEvents.source = source;
        distribution.ResolveCurrentState();
        var chest = new AlbumChest(SaveSystem);
        var opening = ActiveAlbum is { } album ? chest.GetRewards(album, ItemPack.ALBUM_CHEST, amount) : chest.GetFakeRewards(amount);
        SaveSystem.Save();
        DataStorage.Save(true);
        return opening;
    }

    /// <summary>Trades duplicates for a chest and opens it; null when there are too few, or no photo is missing.</summary>
    public AlbumChestOpenScreenData? Exchange()
    {
        distribution.ResolveCurrentState();
        if (ActiveAlbum is not { } album || !IsExchangeOpen(album) || Duplicates < ExchangePrice) return null;

        SaveSystem.progressData.duplicates -= ExchangePrice;
        return OpenChests(1, SenderAlbumsEvents.SourceOfRewards.Exchange);
    }

    /// <summary>Puts a found photo into its album and pays its reward, which flies from the node.</summary>
    public void ClaimPhotoReward(Album album, string photoID, Node from)
    {
        if (album.State.FindPhoto(photoID) is not { state: PhotoState.ReadyForClaim } photo) return;
        var rewards = album.Data.Photos.Where(data => data.id == photoID).Select(static data => data.reward);
        Pay(rewards, from, () => photo.state = PhotoState.Claimed);
    }

    /// <summary>Collects a milestone's energy, which flies from the node.</summary>
    public void ClaimReward(Album album, int rewardIdx, Node from)
    {
        if (AlbumRewardsProgressCalculator.CalculateCurrentState(album, rewardIdx) is not AlbumRewardState.Available) return;
        var saved = album.State.rewardsProgressData[rewardIdx];
        Pay([new(ItemPack.ENERGY, album.Data.progressRewards[rewardIdx].amountOfRewardsPerTap)], from, () =>
        {
            saved.amountOfTaps++;
            saved.cooldownStart = Stage.Current.Clock.UtcNow.ToString(CultureInfo.InvariantCulture);
        });
        SenderAlbumsEvents.SendMilestoneClaimedEvent(album.Data, rewardIdx, album.State);
    }

    public void Dispose() => configsUpdater.Dispose();

    static int CountClaimableEnergy(Album album)
    {
        var milestones = album.Data.progressRewards.Where((_, i) => album.State.rewardsProgressData[i].state is AlbumRewardState.Available);
        var photos = album.Data.Photos.Where(photo => photo.reward.s == ItemPack.ENERGY && album.State.GetPhotoState(photo.id) is PhotoState.ReadyForClaim);
        return milestones.Sum(static milestone => milestone.amountOfRewardsPerTap) + photos.Sum(static photo => photo.reward.x);
    }

    void Pay(IEnumerable<ItemPack> rewards, Node from, Action markClaimed) => RewardDistributor.GrantWithFlight(rewards, origin, from, () =>
    {
        markClaimed();
        UpdateRewardsState();
        SaveSystem.Save();
    });

    void UpdateConfigsHandler()
    {
        UpdateActiveState();
        Balances.UpdateConfigHandler(configsUpdater.AlbumsBalanceConfig);
        distribution.UpdateConfigs(configsUpdater.AlbumsSchedule);
    }

    void OnDistributionStateChanged()
    {
        UpdateRewardsState();
        AlbumsChanged.Raise();
        SaveSystem.Save();
    }

    /// <summary>Returns whether it has changed.</summary>
    bool UpdateActiveState()
    {
        var before = isActiveState;
        isActiveState = ProfileStorage.numLevels >= LevelFrom;
        SenderAlbumsEvents.SaveAlbumPageState(isActiveState);
        return isActiveState != before;
    }

    /// <summary>Returns whether any milestone has changed.</summary>
    bool UpdateRewardsState()
    {
        var hasChanged = false;
        foreach (var album in distribution.Albums)
        {
            var milestones = album.State.rewardsProgressData;
            for (var i = 0; i < milestones.Count; i++)
            {
                var state = AlbumRewardsProgressCalculator.CalculateCurrentState(album, i);
                hasChanged |= state != milestones[i].state;
                milestones[i].state = state;
            }
        }

        return hasChanged;
    }
}
