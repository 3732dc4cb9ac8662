using Kestova.Game.Config;

namespace Kestova.Purchasing;

/// <summary>Returns null for an id of another kind.</summary>
public delegate LotUnit? CreateLotUnit(string id, int value, int? max);

/// <summary>Turns ids into units. It knows the common kinds by itself.</summary>
public static class LotUnitFactory
{
    static readonly List<CreateLotUnit> lotUnitFunctions = [CreateCommon];

    /// <summary>Adds a feature's own kind; it must come before that feature's lots.</summary>
    public static void Register(CreateLotUnit create)
    {
        if (!lotUnitFunctions.Contains(create)) lotUnitFunctions.Add(create);
    }

    /// <summary>Logs an unknown id and returns null.</summary>
    public static LotUnit? Create(string id, int value, int? max = null)
    {
        LotUnit? unit = null;
        foreach (var create in lotUnitFunctions)
        {
            Log.Guard(() => unit = create(id, value, max), nameof(LotUnitFactory));
            if (unit is not null) return unit;
        }

        Log.Error(new NotImplementedException($"Bundle is not registered or implemented: {id}"));
        return null;
    }

    public static void ResetAll() => lotUnitFunctions.RemoveRange(1, lotUnitFunctions.Count - 1);

    static LotUnit? CreateCommon(string id, int value, int? max) => id switch
    {
        LotUnitEnergy.KEY => new LotUnitEnergy(value),
        LotUnitGems.KEY => new LotUnitGems(value),
        LotUnitCoins.KEY => new LotUnitCoins(value),
        LotUnitEnergyEndless.KEY => new LotUnitEnergyEndless(value),
        LotUnitEventToken.KEY => new LotUnitEventToken(value),
        LotUnitNoAds.KEY => new LotUnitNoAds(value),
        LotUnitRewardedVideo.KEY => new LotUnitRewardedVideo(value),
        _ when id.StartsWith(LotUnitItem.Prefix, StringComparison.Ordinal) => new LotUnitItem(id, value),
        _ => ResourcesPack.randomChestsPoolConfig?.GetConfigById(id) is { } chest ? new LotUnitRandomChest(id, value, chest) : null,
    };
}
