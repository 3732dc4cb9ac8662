using Kestova.Game.Workshops;

namespace Kestova.Game.Economy;

/// <summary>Where everyone finds what the player earns and spends. It stays through all scenes.</summary>
public sealed class CurrencyManager : Component
{
    static CurrencyManager? created;

    CurrencyManager() => energySystem = new(endlessEnergySystem);

    public static CurrencyManager instance => created is { Exists: true } ? created : throw new InvalidOperationException("There are no currencies before the game has started.");

    public static bool exists => created is { Exists: true };

    public ExperienceSystem expSystem { get; } = new();

    public CoinsSystem coinsSystem { get; } = new();

    public GemsSystem gemsSystem { get; } = new();

    public EnergySystem energySystem { get; }

    public EndlessEnergySystem endlessEnergySystem { get; } = new();

    public WorkshopExperienceSystem workshopExpSystem { get; } = new();

    public EventTokenSystem eventTokenSystem { get; } = new();

    /// <summary>Puts the currencies onto the stage with what the player has of them, unless they are there.</summary>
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

    /// <summary>Another profile may follow, so its currencies are read anew.</summary>
    public static void ResetAll()
    {
        created?.Node.Destroy();
        created = null;
        CoinsSystem.ResetAll();
        GemsSystem.ResetAll();
        EnergySystem.UnsubscribeAll();
        EventTokenDistributionController.ResetAll();
    }
}
