using Kestova.Game.Workshops;

namespace Kestova.Game.Economy;

/// <summary>Gives access to all currency systems. It persists across scenes.</summary>
public sealed class CurrencyManager : Component
{
    static CurrencyManager? created;

    CurrencyManager() => energySystem = new(endlessEnergySystem);

    public static CurrencyManager instance => created is { Exists: true }
        ? created
        : throw new InvalidOperationException("There are no currencies before the game has started.");

    public static bool exists => created is { Exists: true };

    public ExperienceSystem expSystem { get; } = new();

    public CoinsSystem coinsSystem { get; } = new();

    public GemsSystem gemsSystem { get; } = new();

    public EnergySystem energySystem { get; }

    public EndlessEnergySystem endlessEnergySystem { get; } = new();

    public WorkshopExperienceSystem workshopExpSystem { get; } = new();

    public EventTokenSystem eventTokenSystem { get; } = new();

    /// <summary>Creates the currency systems with their saved balances, unless they already exist.</summary>
    public static void Init()
    {
        if (exists) return;
        var currencies = created = new();
        Stage.Root.Add(new Node("Currencies")
        {
            currencies, currencies.expSystem, currencies.coinsSystem, currencies.gemsSystem, currencies.energySystem,
            currencies.endlessEnergySystem, currencies.workshopExpSystem, currencies.eventTokenSystem,
        });
        currencies.energySystem.Init();
    }

    /// <summary>Drops the currency systems so that they are reloaded for the next profile.</summary>
    public static void ResetAll()
    {
        Interlocked.Exchange(ref created, null)?.Node.Destroy();
        CoinsSystem.ResetAll();
        GemsSystem.ResetAll();
        EnergySystem.UnsubscribeAll();
        EventTokenDistributionController.ResetAll();
    }
}
