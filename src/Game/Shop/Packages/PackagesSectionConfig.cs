namespace Kestova.Game.Shop;

/// <summary>The remote settings of the packages.</summary>
public sealed class PackagesSectionConfig : ICheckedRecord
{
    public int levelFrom = 5;
    public int refreshPriceGem = 15;

    /// <summary>Whether the crates follow the orders; otherwise the shop's fixed crates are sold.</summary>
    public bool useEarthquakeLogic = true;

    public float refreshAutoTimerH = 6;
    public int slotPurchaseLimit = 3;

    /// <summary>By the name of the chain whose items they hold.</summary>
    public Dictionary<string, List<PackagesChainCrate>>? chainCrates;

    /// <summary>The fixed crates never change, whatever the timer says.</summary>
    public string? FindFault() => useEarthquakeLogic ? SectionTimer.FindFault(refreshAutoTimerH) : null;

    /// <summary>The chain's crate for the player's level. A miss is logged.</summary>
    public PackagesChainCrate? GetCrateByChain(string chainName)
    {
        var (crates, level) = (chainCrates?.GetValueOrDefault(chainName), ProfileStorage.numLevels);
        if (crates?.Find(crate => crate.levelFrom <= level && level < crate.levelTo) is { } fitting) return fitting;
        Log.Error(new InfoException(crates is null ? $"There is no crate for {chainName}." : $"There is no suitable level for {chainName}."));
        return null;
    }
}

/// <param name="levelTo">The first level at which it is no longer sold.</param>
/// <param name="crateId">The crate's item code.</param>
public sealed record PackagesChainCrate(int levelFrom, int levelTo, string crateId, int priceCoins);
