using System.Text.Json.Serialization;

namespace Kestova.Game.Offers;

/// <summary>Keeps the show counts and the running offer of capped groups on this device, also where the groups' own saves are dropped.</summary>
public static class OffersShowCapPersistence
{
    public const string STORAGE_KEY = "LiveOpsOfferSystem.show_cap_local";

    public static void Write(IEnumerable<TriggersGroup> groups)
    {
        var store = Read();
        foreach (var group in groups)
        {
            var (id, save) = (group.triggerGroupId, group.saveData);
            if (!store.g.TryGetValue(id, out var entry) && save.showCount < 1 && !(save.isActive && group.Data.showCap >= 0)) continue;
            entry = store.g[id] = entry ?? new();
            if (save.showCount > 0) (entry.sc, entry.scv) = (save.showCount, save.showCapValueWhenCounted);

            // An offer that was bought or declined must not come back at the next start.
            entry.a = save.isActive ? 1 : 0;
            if (save.isActive)
            {
                (entry.ad, entry.ed, entry.rd, entry.oid) =
                    (save.appearanceDateUtc, save.expirationDateUtc, save.resetDateUtc, group.currentOfferId);
            }
        }

        if (store.g.Count > 0)
        {
            DataStorage.SetString(STORAGE_KEY, JsonUtil.Serialize(store, JsonUtil.SerializerMode.Default), deviceSpecific: true);
        }
    }

    public static void RestoreInto(TriggerGroupSaveData save, string triggerGroupId)
    {
        if (Read().g.GetValueOrDefault(triggerGroupId) is not { } entry) return;
        if (entry.sc > 0) (save.showCount, save.showCapValueWhenCounted) = (entry.sc, entry.scv);
        if (!entry.IsPeriodStillValid(LiveOpsOffersSystem.currentDateTime)) return;
        (save.isActive, save.appearanceDateUtc, save.expirationDateUtc, save.resetDateUtc) = (true, entry.ad, entry.ed, entry.rd);
    }

    static OffersShowCapSave Read() =>
        DataStorage.GetObject<OffersShowCapSave>(STORAGE_KEY, JsonUtil.SerializerMode.Default, deviceSpecific: true) ?? new();

    sealed class OffersShowCapSave
    {
        public Dictionary<string, OfferShowCapEntry> g = [];
    }

    /// <summary>The members have the stored names of those of <see cref="TriggerGroupSaveData"/>.</summary>
    sealed class OfferShowCapEntry
    {
        public int sc, scv = -1, a;
        [JsonConverter(typeof(SavedDate))] public DateTime? ad, ed, rd;
        public string oid = "";

        public bool IsPeriodStillValid(DateTime now) => a == 1 && ed > now && (rd is null || rd > now);
    }
}
