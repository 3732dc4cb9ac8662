/*
 * Chooses how a chest looks from its type and, for some types, its id. Of sends fixed kinds to
 * BuiltIn, which finds two pictures by name on the current stage, and random kinds to
 * OfRandomChest, which takes the sprites from the random chest configuration. Backgrounds are one
 * of three fixed gradients, except for RandomChest, which can bring its own colours.
 */
using Kestova.Game.Config;
using Kestova.Game.Workshops;

namespace Kestova.Game.Economy;

/// <summary>A chest's closed and opened pictures and its background.</summary>
sealed record ChestArt(Sprite Closed, Sprite Opened, PanelStyle Background)
{
    static readonly PanelStyle dusk = new() { Top = "#20103CE6", Bottom = "#4A1A28E0" };
    static readonly PanelStyle sea = new() { Top = "#0E4E6EF2", Bottom = "#1D9E96E6" };
    static readonly PanelStyle royal = new() { Top = "#3B1C7AF5", Bottom = "#B0468CEB" };

    /// <param name="chestId">The chest's id, for types that have several.</param>
    public static ChestArt Of(ChestClaimType type, string chestId) => type switch
    {
        ChestClaimType.Star => BuiltIn("star chest"),
        ChestClaimType.Level => BuiltIn("level chest"),
        ChestClaimType.Workshop => BuiltIn("workshop chest"),
        ChestClaimType.TowerOfFortune => BuiltIn("tower chest"),
        ChestClaimType.Sidejob => BuiltIn("job chest"),
        ChestClaimType.IAP => BuiltIn("purchase chest"),
        ChestClaimType.PiggyBank => new(Picture("piggy bank full"), Picture("piggy bank broken"), dusk),
        ChestClaimType.RandomChestDailyChallenge => OfRandomChest(chestId, "challenge chest", sea),
        ChestClaimType.WorkshopLeaderboard => BuiltIn(WorkshopLeaderboardChestAssetsConfig.GetChestAssetsById(chestId), sea),
        ChestClaimType.GrandPrize => OfRandomChest(chestId, "grand prize chest", royal),
        ChestClaimType.RandomChest => OfRandomChest(chestId, "random chest", BackgroundOf(chestId)),
        _ => Unknown(type),
    };

    static Sprite Picture(string name) => Stage.Current.Pictures[name];

    /// <summary>
    /// The opened picture is found by adding "open" to the name: "star chest" pairs with "star
    /// chest open". The piggy bank's pictures don't follow this rule, so Of names both.
    /// </summary>
    static ChestArt BuiltIn(string name, PanelStyle? background = null) => new(Picture(name), Picture($"{name} open"), background ?? dusk);

    /// <summary>The art of a random chest, whose pictures come from the remote values.</summary>
    static ChestArt OfRandomChest(string chestId, string name, PanelStyle background)
    {
        var assets = RandomChestAssetsConfig.GetChestAssetsById(chestId, name);
        return new(assets.chestClosedSprite, assets.chestOpenedSprite, background);
    }

    /// <summary>An invalid colour leaves the default.</summary>
    static PanelStyle BackgroundOf(string chestId)
    {
        var visual = ResourcesPack.randomChestsPoolConfig?.GetConfigById(chestId)?.visual;
        // Each colour falls back by itself, so a valid top can stand over the bottom of sea.
        return new()
        {
            Top = Color.TryParse(visual?.backgroundColorTop, out var top) ? top : sea.Top,
            Bottom = Color.TryParse(visual?.backgroundColorBottom, out var bottom) ? bottom : sea.Bottom,
        };
    }

    static ChestArt Unknown(ChestClaimType type)
    {
        // Among the declared types only Unknown gets here. The error is logged, and the caller
        // still receives art it can show.
        Log.Error($"No chest looks like {type}.");
        return BuiltIn("level chest");
    }
}
