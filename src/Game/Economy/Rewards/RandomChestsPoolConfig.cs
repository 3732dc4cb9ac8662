using System.Text.Json.Serialization;
using Kestova.Game.Content;
using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>The chests whose contents are drawn when they are opened. All of them come with the remote values.</summary>
public sealed class RandomChestsPoolConfig
{
    const string Key = "random_chests_pool";

    RandomChestsPoolData data = new();
    IReadOnlyDictionary<string, string>? hashes;

    public RandomChestsPoolConfig() => FlexValues.onUpdated += Read;

    public RandomChestConfig? GetConfigById(string? id) => string.IsNullOrEmpty(id) ? null : data.records.GetValueOrDefault(id);

    public RemoteSprite? GetRewardIconForId(string id) => Icon(GetConfigById(id) is { } chest ? chest.icon ?? chest.visual?.rewardIcon : null);

    public RemoteSprite? GetClosedIconForId(string id) => Icon(GetConfigById(id)?.visual?.closedIcon);

    public RemoteSprite? GetOpenedIconForId(string id) => Icon(GetConfigById(id)?.visual?.openedIcon);

    /// <summary>Downloads the chests' pictures that are missing or out of date. The first level shows no chests, so it is spared that.</summary>
    public void LoadAssets(IReadOnlyDictionary<string, string> hashes)
    {
        this.hashes = hashes;
        if (ProfileStorage.numLevels <= 1) return;
        foreach (var icon in data.records.Keys.SelectMany(id => new[] { GetRewardIconForId(id), GetClosedIconForId(id), GetOpenedIconForId(id) }))
        {
            icon?.Validate();
            if (icon?.CheckHash(hashes) is false) icon.Load(complete: null, skipCached: true);
        }
    }

    static RemoteSprite? Icon(string? fileName) => string.IsNullOrEmpty(fileName) ? null : AssetDeliveryManager.GetRemoteSprite(fileName);

    void Read()
    {
        if (FlexValues.GetObject<RandomChestsPoolData>(Key) is not { } pool) return;
        foreach (var (id, chest) in pool.records) chest.id = id;
        data = pool;
        if (hashes is not null) LoadAssets(hashes);
    }
}

public sealed class RandomChestsPoolData : ICheckedRecord
{
    public Dictionary<string, RandomChestConfig> records = [];

    /// <summary>A chest that always comes out of itself would be opened for ever. One that may do so is fine.</summary>
    public string? FindFault()
    {
        return records.Keys.FirstOrDefault(id => Collect(id, []).Contains(id)) is { } id ? $"has the chest '{id}' inside itself" : null;

        HashSet<string> Collect(string chest, HashSet<string> inside)
        {
            foreach (var line in records.GetValueOrDefault(chest)?.content ?? [])
            {
                if (line.IsCertain && inside.Add(line.item.s)) Collect(line.item.s, inside);
            }

            return inside;
        }
    }
}

public sealed class RandomChestConfig
{
    public string id = "";
    public string title = "";

    /// <summary>Shown in place of the picture that the chest has as a reward.</summary>
    public string? icon;

    public Visual? visual;
    public List<Line> content = [];

    public sealed class Visual
    {
        public string rewardIcon = "";
        public string closedIcon = "";
        public string openedIcon = "";
        public string backgroundColorTop = "";
        public string backgroundColorBottom = "";
    }

    /// <summary>One thing that the chest gives, and how many of it.</summary>
    public sealed class Line : ICheckedRecord
    {
        public ItemPack item = new();
        public List<Amount> dropChance = [];

        [JsonIgnore] internal bool IsCertain => dropChance.Count > 0 && dropChance.TrueForAll(static chance => chance.amount > 0);

        public string? FindFault() => dropChance.Select(chance => Amounts.FindFault(item.s, chance.amount)).FirstOrDefault(static fault => fault is not null);
    }

    public sealed class Amount
    {
        public int amount;
        public float weight;
    }
}
