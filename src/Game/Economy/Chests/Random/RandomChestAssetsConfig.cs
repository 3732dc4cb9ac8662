using Kestova.Game.Config;
using Kestova.Game.Content;

namespace Kestova.Game.Economy;

/// <summary>The pictures of the random chests that events give as their final prize.</summary>
public static class RandomChestAssetsConfig
{
    /// <summary>
    /// A chest's own pictures; for those that it lacks or that haven't arrived, the picture of that name and its open form.
    /// </summary>
    public static RandomChestAssetsGroup GetChestAssetsById(string chestId, string defaultChest = "challenge chest")
    {
        var pool = ResourcesPack.randomChestsPoolConfig;
        return new(
            Or(pool?.GetClosedIconForId(chestId), defaultChest),
            Or(pool?.GetOpenedIconForId(chestId), $"{defaultChest} open"),
            Or(pool?.GetRewardIconForId(chestId), defaultChest));

        static Sprite Or(RemoteSprite? own, string name) => own?.GetSprite() ?? Stage.Current.Pictures[name];
    }
}

public sealed record RandomChestAssetsGroup(Sprite chestClosedSprite, Sprite chestOpenedSprite, Sprite chestIcon);
