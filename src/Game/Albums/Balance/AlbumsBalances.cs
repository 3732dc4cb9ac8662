/*
 * Turns the built-in tables into one AlbumData for each album, guided by the ids in the remote
 * balance. UpdateConfigHandler has to bring a balance before any album can be found; until then
 * the config is empty and each lookup fails. Albums are assembled on first request and kept until
 * the next balance arrives.
 */
using System.Diagnostics.CodeAnalysis;

namespace Kestova.Game.Albums;

/// <summary>The tables and photos that come with the game, in content/albums.json. A remote value puts them together to albums.</summary>
public sealed class AlbumsBalances
{
    public List<AlbumViewResources> resources = [];
    public List<AlbumChestsConfigList> chestsConfigs = [];
    public List<AlbumPhotoSetList> photoSetsConfigs = [];
    public List<AlbumProgressRewardList> progressRewardsConfigs = [];

    /// <summary>
    /// Holds null for an album that failed, so that the failure is neither retried nor logged again
    /// until UpdateConfigHandler clears the entries.
    /// </summary>
    readonly Dictionary<AlbumID, AlbumData?> assembled = [];
    AlbumsBalanceConfig photoBalanceConfig = new();

    public static AlbumsBalances Load()
    {
        var text = File.ReadAllText(Path.Combine(Stage.Current.Folders.Content, "albums.json"));
        return JsonUtil.Deserialize<AlbumsBalances>(text, JsonUtil.SerializerMode.Default) ?? new();
    }

    public void UpdateConfigHandler(AlbumsBalanceConfig config)
    {
        photoBalanceConfig = config;
        assembled.Clear();
    }

    /// <summary>An album that can't be put together is logged once for each balance.</summary>
    public bool TryGetAlbumData(AlbumID id, [NotNullWhen(true)] out AlbumData? data)
    {
        if (!assembled.TryGetValue(id, out data)) assembled[id] = data = Assemble(id);
        return data is not null;
    }

    AlbumData? Assemble(AlbumID id)
    {
        if (photoBalanceConfig.albums.Find(album => album.albumID == id) is not { } config) return Missing(nameof(AlbumConfig));
        if (resources.Find(album => album.albumID == id) is not { } view) return Missing(nameof(AlbumViewResources));

        var chests = chestsConfigs.Find(list => list.balanceChestsId == config.balance_chests_id)?.chestsConfigs;
        var sets = photoSetsConfigs.Find(list => list.photoSetsConfigId == config.balance_rewards_photos_claim_id)?.photoSets;
        var milestones = progressRewardsConfigs.Find(list => list.progressRewardsId == config.balance_rewards_progress_bar_id)?.progressRewards;
        // The patterns reject a missing list as well as an empty one. For photo sets, the first
        // must hold a photo. Milestones may be empty but not absent.
        if (chests is not [_, ..]) return Missing(nameof(AlbumChestsConfigList));
        if (sets is not [{ photosData: [_, ..] }, ..]) return Missing(nameof(AlbumPhotoSetList));
        if (milestones is null) return Missing(nameof(AlbumProgressRewardList));

        // Only prices of chests that this album has count, and the lowest wins: 30 and 50 give 30.
        // Without a match DefaultIfEmpty supplies 0, which CountExchanges reads as no exchange
        // instead of dividing by it.
        var prices = photoBalanceConfig.chests_duplicates_balance.Where(price => chests.Exists(chest => chest.chestID == price.chest_id));
        return new(id, sets, chests, milestones, view, prices.Select(static price => price.value).DefaultIfEmpty().Min());

        AlbumData? Missing(string what)
        {
            Log.Error(new InfoException($"{what} with {id} not found"));
            return null;
        }
    }
}
