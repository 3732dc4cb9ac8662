/*
 * Turns the configured rules and two stored copies of the saves into working groups, and writes
 * their progress back. The constructor merges the copies, pairs each configured group with its
 * save, and revives groups that only a save still knows. It then runs the same Update that Save
 * runs before it serializes, so offers that have run out are dealt with before anything is stored.
 */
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

    public TriggerGroups(OfferPoolConfig pool)
    {
        this.pool = pool;
        var saves = Read(TRIGGERS_POOL_STORAGE_KEY, deviceSpecific: false);
        foreach (var (id, save) in Read(TRIGGERS_POOL_STORAGE_KEY_LOCAL, deviceSpecific: true)) saves[id] = save;

        foreach (var data in TriggerGroupData.ReadAll().OrderBy(static data => data.priority))
        {
            // Taking the save out here leaves in saves just the groups without configured rules,
            // which the next loop revives.
            saves.Remove(data.triggerGroupId, out var save);
            groups.Add(Build(data.triggerGroupId, data, IsUsable(save) ? save! : new()));
        }

        foreach (var (id, save) in saves.Where(static saved => IsUsable(saved.Value)))
        {
            DebugEx.LogWarning(LogModule.Offers, $"Restoring missing trigger group: {id}");
            // Passing null makes the group obsolete; it runs on the rules inside its save, which
            // IsUsable has checked for. Inserting at 0 puts it ahead of the configured groups.
            groups.Insert(0, Build(id, null, save!));
        }

        Update();
    }

    public IReadOnlyList<TriggersGroup> All => groups;

    /// <summary>The groups that have put up this offer.</summary>
    public List<TriggersGroup> Holding(string offerId) => groups.FindAll(group => group.saveData.isActive && group.currentOfferId == offerId);

    public void Update()
    {
        foreach (var group in groups) group.Update();
        // Comes after the groups' own Update, which may end a walk and so make an obsolete group
        // over.
        groups.RemoveAll(static group => group.IsOver);
    }

    public void Save(bool forceFlush = false)
    {
        Update();
        OffersShowCapPersistence.Write(groups);

        var saves = groups.Where(static group => !group.saveData.IsBlank)
            .ToDictionary(static group => group.triggerGroupId, static group => group.saveData);
        var text = JsonUtil.Serialize(saves, JsonUtil.SerializerMode.Default);
        var isChanged = text != DataStorage.GetString(TRIGGERS_POOL_STORAGE_KEY_LOCAL, true, "{}");
        if (!isChanged) return;
        DataStorage.SetString(TRIGGERS_POOL_STORAGE_KEY, text, deviceSpecific: false);
        DataStorage.SetString(TRIGGERS_POOL_STORAGE_KEY_LOCAL, text, deviceSpecific: true);
        DataStorage.Save(forceFlush);
    }

    static TriggerGroupsSave Read(string key, bool deviceSpecific) =>
        DataStorage.GetObject<TriggerGroupsSave>(key, JsonUtil.SerializerMode.Default, deviceSpecific) ?? [];

    /// <summary>
    /// A missing save, one without rules and one whose rules fail TryPrepare are alike unusable: a
    /// configured group then starts blank, an unconfigured one is dropped.
    /// </summary>
    static bool IsUsable(TriggerGroupSaveData? save) => save?.triggerGroupData?.TryPrepare() is true;

    TriggersGroup Build(string id, TriggerGroupData? configured, TriggerGroupSaveData save)
    {
        OffersShowCapPersistence.RestoreInto(save, id);
        return new(configured, save, pool);
    }
}
