using Kestova.Game.Config;

namespace Kestova.Game.Economy;

/// <summary>The stars chests and the level chests, each in the order in which they open.</summary>
public sealed record ChestsConfig(IReadOnlyList<ChestsReward> StarChestsReward, IReadOnlyList<ChestsReward> LevelChestsReward)
{
    /// <summary>A remote list that isn't empty replaces the built-in one of its kind.</summary>
    public static ChestsConfig InitChests(ResourcesPack pack)
    {
        var remote = ChestsRemoteConfig.GetConfig();
        return new(
            Read(remote?.starChestsReward is [_, ..] stars ? stars : pack.builtInChests.starChestsReward, pack),
            Read(remote?.levelChestsReward is [_, ..] levels ? levels : pack.builtInChests.levelChestsReward, pack));
    }

    /// <summary>A target below 1 counts as 1, or the last stars chest could be opened without end.</summary>
    static List<ChestsReward> Read(ChestsRemoteConfig.RemoteChestsReward[] chests, ResourcesPack pack) =>
    [
        .. from chest in chests
           let codes = chest.rewardItems.Where(code => IsItem(code, chest.target, pack))
           let packs = codes.CountBy(static code => code).Select(static code => new ItemPack(code.Key, code.Value))
           select new ChestsReward(Math.Max(1, chest.target), [.. packs]),
    ];

    static bool IsItem(string code, int target, ResourcesPack pack)
    {
        if (pack.GetItemObjectByCode(code) is not null) return true;
        Log.Error(new InfoException($"[ChestsConfig] Item not found: '{code}' in chest with Open Level {target}"));
        return false;
    }
}

/// <param name="target">The stars that a stars chest takes, or the level at which a level chest opens.</param>
public sealed record ChestsReward(int target, IReadOnlyList<ItemPack> rewardItems);
