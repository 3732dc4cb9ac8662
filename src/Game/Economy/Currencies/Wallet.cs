/*
 * Keeps a currency as a free and a paid balance, each with running totals of what was earned and
 * spent. A derived class such as GemsSystem passes in the storage keys, sets the free balance
 * itself and calls LoadCounters for the rest. Add and Take then change the counters, write them
 * through Store and return the free and paid parts for analytics. Neither tells listeners; the
 * derived class does that through SendUpdateEvent or Announce.
 */
using Kestova.Game.Activities;
using Kestova.Game.Audio;

namespace Kestova.Game.Economy;

/// <summary>A currency that tracks purchased and free amounts separately. The purchased amount is spent first.</summary>
public abstract class Wallet : Component, ICurrencySystem
{
    readonly Keys keys;

    private protected Wallet(Keys keys) => this.keys = keys;

    public int currencyFree { get; private protected set; }

    public int currencyFreeSpent { get; private set; }

    public int currencyFreeEarned { get; private set; }

    public int currencyPaid { get; private set; }

    public int currencyPaidSpent { get; private set; }

    public int currencyPaidEarned { get; private set; }

    /// <summary>The total that the player can spend.</summary>
    public int balance => currencyFree + currencyPaid;

    /// <summary>Notifies listeners of an amount that was added silently.</summary>
    public void UpdateAfterSilentAddition() => SendUpdateEvent(balance);

    /// <summary>
    /// Passes on the value it is given rather than the balance, so a caller that wants the total
    /// shown must pass the total.
    /// </summary>
    public void SendUpdateEvent(int value)
    {
        Announce(value);
        SoundController.PlaySound(Tracks.CurrencyChanged, 1);
    }

    private protected static CurrentOpenedActivity NoActivity() => default;

    /// <summary>Raises the update event.</summary>
    private protected abstract void Announce(int value);

    /// <summary>Loads all counters except the free amount, whose initial value differs between currencies.</summary>
    private protected void LoadCounters()
    {
        currencyFreeSpent = DataStorage.GetCount(keys.FreeSpent, deviceSpecific: false);
        currencyFreeEarned = DataStorage.GetCount(keys.FreeEarned, deviceSpecific: false);
        currencyPaid = DataStorage.GetCount(keys.Paid, deviceSpecific: false, most: Amounts.MaxOwned);
        currencyPaidSpent = DataStorage.GetCount(keys.PaidSpent, deviceSpecific: false);
        currencyPaidEarned = DataStorage.GetCount(keys.PaidEarned, deviceSpecific: false);
    }

    private protected Parts Add(int amount, bool isFree)
    {
        var parts = isFree ? new Parts(amount, 0) : new(0, amount);
        currencyFree = Amounts.Add(currencyFree, parts.Free);
        currencyFreeEarned = Amounts.Add(currencyFreeEarned, parts.Free);
        currencyPaid = Amounts.Add(currencyPaid, parts.Paid);
        currencyPaidEarned = Amounts.Add(currencyPaidEarned, parts.Paid);
        Store();
        return parts;
    }

    /// <summary>
    /// Needs an amount between 0 and the balance, which GemsSystem checks first; a larger one would
    /// push the free balance below zero. With 30 paid, taking 50 gives paid 30 and free 20.
    /// </summary>
    private protected Parts Take(int amount)
    {
        var paid = Math.Min(amount, currencyPaid);
        var parts = new Parts(amount - paid, paid);
        currencyFree -= parts.Free;
        currencyFreeSpent += parts.Free;
        currencyPaid -= parts.Paid;
        currencyPaidSpent += parts.Paid;
        Store();
        return parts;
    }

    /// <summary>
    /// This also writes the free balance, so its key exists from then on. GemsSystem takes a
    /// missing key to mean that the starting amount is still due, and therefore applies that amount
    /// before its first Add.
    /// </summary>
    void Store()
    {
        DataStorage.SetInt(keys.Free, currencyFree, false);
        DataStorage.SetInt(keys.FreeSpent, currencyFreeSpent, false);
        DataStorage.SetInt(keys.FreeEarned, currencyFreeEarned, false);
        DataStorage.SetInt(keys.Paid, currencyPaid, false);
        DataStorage.SetInt(keys.PaidSpent, currencyPaidSpent, false);
        DataStorage.SetInt(keys.PaidEarned, currencyPaidEarned, false);
        DataStorage.Save(false);
    }

    /// <summary>
    /// Matched by position and all strings, so two swapped keys would compile and mix up the stored
    /// counters.
    /// </summary>
    private protected sealed record Keys(string Free, string FreeSpent, string FreeEarned, string Paid, string PaidSpent, string PaidEarned);

    private protected readonly record struct Parts(int Free, int Paid);
}
