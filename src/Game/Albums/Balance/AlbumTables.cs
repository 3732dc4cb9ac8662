using Kestova.Game.Economy;

namespace Kestova.Game.Albums;

public sealed record AlbumChestsConfigList(string balanceChestsId, List<AlbumChestsConfig> chestsConfigs);

/// <summary>How one kind of chest chooses its photo.</summary>
/// <param name="rolls">In ascending order of the rolls from which they apply.</param>
public sealed record AlbumChestsConfig(string chestID, List<AlbumChestRollsConfig> rolls, List<PhotoDropChance> photoChances);

/// <summary>How many duplicates in a row a chest gives, at least and at most, once it has been rolled that often.</summary>
/// <param name="totalMissPhoto">With fewer photos missing than this, the row applies ahead of its time.</param>
public sealed record AlbumChestRollsConfig(int minRollsCondition, int minDuplicatesInRow, int maxDuplicatesInRow, int totalMissPhoto);

public sealed record PhotoDropChance(string photoId, float weight);

public sealed record AlbumPhotoSetList(string photoSetsConfigId, List<AlbumPhotoSet> photoSets);

public sealed record AlbumPhotoSet(List<PhotoData> photosData);

/// <param name="reward">Paid when the player puts the photo into the album.</param>
public sealed record PhotoData(string id, int rarity, ItemPack reward);

public sealed record AlbumProgressRewardList(string progressRewardsId, List<AlbumProgressRewards> progressRewards);

/// <summary>A milestone: with that many photos in the album it pays energy once a day, that many times.</summary>
public sealed record AlbumProgressRewards(int amountOfPhotos, int amountOfTaps, int amountOfRewardsPerTap);
