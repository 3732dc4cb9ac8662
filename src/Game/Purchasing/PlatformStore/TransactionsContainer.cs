using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Kestova.Purchasing;

/// <summary>Keeps the purchases that were sent to the platform's store until it confirms them, the newest first.</summary>
public static class TransactionsContainer
{
    const string KEY_TRANSACTIONS = "Purchaser.transactions";
    const int LifetimeHours = 12;

    static readonly List<Transaction> transactionsInProgress = [];
    static readonly Dictionary<string, string> confirmedSnapshots = [];

    /// <summary>What a lot held when it was bought. After the confirmation this is known until the game ends.</summary>
    public static bool TryGetPurchasedUnits(string lotId, [NotNullWhen(true)] out LotUnitData[]? units)
    {
        var snapshot = FindByLotId(lotId)?.snapshot ?? confirmedSnapshots.GetValueOrDefault(lotId);
        units = Parse<LotUnitData[]>(snapshot, $"purchased units of {lotId}");
        return units is [_, ..];
    }

    public static void ResetAll()
    {
        transactionsInProgress.Clear();
        confirmedSnapshots.Clear();
    }

    /// <summary>Drops the transactions that have expired.</summary>
    internal static void Load()
    {
        transactionsInProgress.Clear();
        transactionsInProgress.AddRange(DataStorage.GetObject<Transaction[]>(KEY_TRANSACTIONS, JsonUtil.SerializerMode.Default, deviceSpecific: true) ?? []);
        var oldest = Stage.Current.Clock.UtcNow.AddHours(-LifetimeHours);
        if (transactionsInProgress.RemoveAll(transaction => transaction.time < oldest) > 0) Save();
    }

    /// <summary>It goes to the disk at once, since the game may never come back from the store's dialog.</summary>
    internal static void AddTransaction(Transaction transaction)
    {
        transactionsInProgress.Insert(0, transaction);
        Save();
        DataStorage.Save(true);
    }

    internal static Transaction? FindByLotId(string lotId) => transactionsInProgress.Find(transaction => transaction.productId == lotId);

    internal static Transaction? FindByStoreId(string storeId) => transactionsInProgress.Find(transaction => transaction.storeId == storeId);

    internal static void Remove(Transaction transaction)
    {
        if (!string.IsNullOrEmpty(transaction.snapshot)) confirmedSnapshots[transaction.productId] = transaction.snapshot;
        transactionsInProgress.Remove(transaction);
        Save();
    }

    static void Save()
    {
        DataStorage.SetString(KEY_TRANSACTIONS, JsonUtil.Serialize(transactionsInProgress, JsonUtil.SerializerMode.Default), true);
        DataStorage.Save(false);
    }

    static T? Parse<T>(string? json, string what) where T : class
    {
        try
        {
            return JsonUtil.Deserialize<T>(json ?? "", JsonUtil.SerializerMode.Default);
        }
        catch (JsonException exception)
        {
            Log.Error(new ParsingException($"[IAP] Can't parse {what}. {exception.Message}"));
            return null;
        }
    }
}
