using TriggerGroupsSave = System.Collections.Generic.Dictionary<string, Kestova.Game.Offers.TriggerGroupSaveData?>;

namespace Kestova.Game.Offers;

/// <summary>All trigger groups in the order in which they are asked, and their saves.</summary>
public sealed class TriggerGroups
{
    const string TRIGGERS_POOL_STORAGE_KEY = "LiveOpsOfferSystem.triggers_save";

    /// <summary>Wins over what a cloud save brings.</summary>
    const string TRIGGERS_POOL_STORAGE_KEY_LOCAL = TRIGGERS_POOL_STORAGE_KEY + "_local";

    readonly OfferPoolConfig pool;
    readonly List<TriggersGroup> groups = [];
    readonly List<(TriggersGroup Group, string OfferId)> offersRequiredReset = [];

    public TriggerGroups(OfferPoolConfig pool)
    {
        this.pool = pool;
        var saves = Read(TRIGGERS_POOL_STORAGE_KEY, deviceSpecific: false);
        foreach (var (id, save) in Read(TRIGGERS_POOL_STORAGE_KEY_LOCAL, deviceSpecific: true)) saves[id] = save;

        foreach (var data in TriggerGroupData.ReadAll().OrderBy(static data => data.priority))
        {
            saves.Remove(data.triggerGroupId, out var save);
            groups.Add(Build(data.triggerGroupId, data, IsUsable(save) ? save! : new()));
        }

        foreach (var (id, save) in saves.Where(static saved => IsUsable(saved.Value)))
        {
            DebugEx.LogWarning(LogModule.Offers, $"Restoring missing trigger group: {id}");
            groups.Insert(0, Build(id, null, save!));
        }

        ResetAndValidate();
    }

    public IReadOnlyList<TriggersGroup> All => groups;

    static DateTime Now => LiveOpsOffersSystem.currentDateTime;

    /// <summary>The groups that have put up this offer.</summary>
    public List<TriggersGroup> Holding(string offerId) => groups.FindAll(group => group.saveData.isActive && group.currentOfferId == offerId);

    /// <summary>Starts over the groups whose time is up, and drops those that are no longer configured and have nothing left to show.</summary>
    public void ResetAndValidate()
    {
        foreach (var group in groups.ToArray())
        {
            group.UpdateBalance();
            var isUnseen = group is { obsolete: true, saveData.hasDuration: false };
            if (isUnseen ? group.CurrentOffer is { badgeEnabled: true } : !group.resetSaveRequired) continue;
            if (!isUnseen || !group.saveData.isPurchaseLimitReached) group.ResetSave();
            if (group.obsolete) groups.Remove(group);
        }
    }

    public void Save(bool forceFlush = false)
    {
        foreach (var (group, offerId) in offersRequiredReset)
        {
            if (group.saveData.IsExpired(Now)) pool.GetOfferById(offerId)?.Reset();
        }

        offersRequiredReset.Clear();
        ResetAndValidate();
        OffersShowCapPersistence.Write(groups);

        var saves = groups.Where(ShouldPersist).ToDictionary(static group => group.triggerGroupId, static group => group.saveData);
        var text = JsonUtil.Serialize(saves, JsonUtil.SerializerMode.Default);
        var isChanged = text != DataStorage.GetString(TRIGGERS_POOL_STORAGE_KEY_LOCAL, true, "{}");
        if (!isChanged) return;
        DataStorage.SetString(TRIGGERS_POOL_STORAGE_KEY, text, deviceSpecific: false);
        DataStorage.SetString(TRIGGERS_POOL_STORAGE_KEY_LOCAL, text, deviceSpecific: true);
        DataStorage.Save(forceFlush);
    }

    static TriggerGroupsSave Read(string key, bool deviceSpecific) =>
        DataStorage.ReadRecord<TriggerGroupsSave>(DataStorage.GetString(key, deviceSpecific, ""), JsonUtil.SerializerMode.Default) ?? [];

    static bool IsUsable(TriggerGroupSaveData? save) => save?.triggerGroupData?.TryPrepare() is true;

    static bool ShouldPersist(TriggersGroup group)
    {
        var save = group.saveData;
        if (save.showCount > 0 || save.isPurchaseLimitReached) return true;
        if (save.appearanceDateUtc is null) return false;
        if (!save.hasDuration && group.CurrentOffer is { badgeEnabled: false }) return save.isActive || !group.obsolete;
        return save.isActive || save.purchaseDateUtc is not null || group.Data.groupCooldown > 0 || !save.IsExpired(Now);
    }

    TriggersGroup Build(string id, TriggerGroupData? configured, TriggerGroupSaveData save)
    {
        // A group that stands idle at its root has nothing to finish under its old rules.
        if (configured is not null && save is { appearanceDateUtc: null, isPurchaseLimitReached: false }) save.triggerGroupData = configured;
        OffersShowCapPersistence.RestoreInto(save, id);
        var group = new TriggersGroup(configured, save, pool);
        group.onOfferRequireReset += (owner, offerId) => offersRequiredReset.Add((owner, offerId));
        return group;
    }
}
