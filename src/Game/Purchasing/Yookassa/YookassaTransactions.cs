namespace Kestova.Purchasing;

/// <summary>A payment that was created at YooKassa.</summary>
/// <param name="isRewardProcessed">Whether its goods are granted.</param>
sealed record YookassaTransactionData(string productId, string id, DateTime creationTime, bool isRewardProcessed = false);

/// <summary>Payments that still need an answer from YooKassa, kept under one key of this device.</summary>
sealed class TransactionDataList(string key)
{
    /// <summary>YooKassa releases the money by itself after this.</summary>
    const int TRANSACTION_MAX_LIFETIME_HOURS = 168;

    List<YookassaTransactionData> All
    {
        get =>
            DataStorage.GetObject<List<YookassaTransactionData>>(key, JsonUtil.SerializerMode.Default, deviceSpecific: true) ?? [];
        set
        {
            DataStorage.SetString(key, value.Count == 0 ? "" : JsonUtil.Serialize(value, JsonUtil.SerializerMode.Default), true);
            DataStorage.Save(false);
        }
    }

    /// <summary>Replaces the entry of the same payment.</summary>
    public void Add(YookassaTransactionData transaction) => All = [.. All.Where(known => known.id != transaction.id), transaction];

    public void Remove(YookassaTransactionData transaction) => All = All.FindAll(known => known.id != transaction.id);

    /// <summary>Drops the expired entries and returns the others.</summary>
    public List<YookassaTransactionData> Prune()
    {
        var (all, oldest) = (All, Stage.Current.Clock.UtcNow.AddHours(-TRANSACTION_MAX_LIFETIME_HOURS));
        if (all.RemoveAll(transaction => transaction.creationTime < oldest) > 0) All = all;
        return all;
    }
}
