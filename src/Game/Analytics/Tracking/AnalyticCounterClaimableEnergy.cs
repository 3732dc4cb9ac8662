using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Social;

namespace Kestova.Analytics;

/// <summary>Keeps the user property "stored_energy": what the player can still claim from letters, items and albums.</summary>
public static class AnalyticCounterClaimableEnergy
{
    const string MAILBOX_ENERGY = "EnergySystem.MAILBOX_ENERGY", ALBUM_ENERGY = "EnergySystem.ALBUM_ENERGY";
    const string EnergyChain = "energy";

    /// <summary>A field is saved a frame after its change, and a run of merges needs only one count.</summary>
    const double CountDelay = 1;

    static int gameFieldEnergyAmount;
    static Routine? counting;

    public static void RecalculateGameFieldEnergy()
    {
        counting?.Stop();
        counting = EngineEventsHelper.StartRoutine(CountItems());
    }

    public static void RecalculateGameFieldEnergy(Item item)
    {
        if (item.chainName == EnergyChain) RecalculateGameFieldEnergy();
    }

    public static void CountMailbox(IEnumerable<ISocialLetter> letters) => Store(MAILBOX_ENERGY, letters
        .SelectMany(static letter => letter.itemsAttached.Append(new(ItemPack.ENERGY, letter.energyAttached)))
        .Where(static pack => pack.itemCodeOrType == ItemPack.ENERGY)
        .SumUpToLimit(static pack => pack.amount));

    /// <param name="amount">The energy of all album rewards and photos that are ready to be claimed.</param>
    public static void SetAlbumEnergy(int amount) => Store(ALBUM_ENERGY, amount);

    public static void ResetAll() => (gameFieldEnergyAmount, counting) = (0, null);

    static IEnumerator<Wait> CountItems()
    {
        yield return Wait.RealSeconds(CountDelay);
        gameFieldEnergyAmount = SeasonItems.OfChain(EnergyChain).Sum(static item => item.consumableValue);
        UpdateUserProperties();
    }

    static void Store(string key, int amount)
    {
        DataStorage.SetInt(key, amount, false);
        UpdateUserProperties();
    }

    static void UpdateUserProperties()
    {
        var (mailbox, albums) = (DataStorage.GetInt(MAILBOX_ENERGY, false, 0), DataStorage.GetInt(ALBUM_ENERGY, false, 0));
        Analytics.AddParameter("stored_energy", $$"""{"mailbox":{{mailbox}},"pack":{{gameFieldEnergyAmount}},"alb":{{albums}}}""");
    }
}
