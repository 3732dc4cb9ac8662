/*
 * Matches window ids with cooldown lengths from a remote value, and keeps each running cooldown in
 * device storage as its end time. Read has to run before an entry can be found; until then, or
 * when the value is missing, the list is empty and starting by id alone does nothing. IsOver works
 * from the stored end time, so a cooldown started with explicit hours needs no entry.
 */
using System.Text.Json.Serialization;
using Kestova.Game.Values;

namespace Kestova.Game.Ui;

/// <summary>Keeps a window that has opened by itself from doing so again for some hours, also over restarts.</summary>
static class WindowCooldowns
{
    const string REMOTE_PREROLLS_COOLDOWN = "preroll_popups_cooldowns";
    const string STORAGE_PREROLLS_TIMER_PREFIX = "ModalWindowsPriorityManager.prerollsTimer_";

    static PrerollCooldownEntry[] windowsCooldown = [];

    public static void Read() => windowsCooldown =
        FlexValues.GetObject<PrerollCooldownEntry[]>(REMOTE_PREROLLS_COOLDOWN, JsonUtil.SerializerMode.FastWithWrapper) ?? [];

    public static bool Has(string? id) => Find(id) is not null;

    /// <summary>
    /// Without a readable end time nothing is running. An end time that fails the wrong-clock
    /// check, given the configured hours or 0 without an entry, doesn't hold the window back
    /// either.
    /// </summary>
    public static bool IsOver(string id) =>
        Timer.Read(DataStorage.GetString(STORAGE_PREROLLS_TIMER_PREFIX + id, deviceSpecific: true, "")!) is not { } end
        || Stage.Current.Clock.Now >= end.date
        || end.date.IsFromWrongClock(Find(id)?.cooldown ?? 0);

    public static void Start(string? id)
    {
        if (Find(id) is { } entry) Start(entry.id, entry.cooldown);
    }

    public static void Start(string id, float hours)
    {
        var end = new Timer(Stage.Current.Clock.Now.After(TimeExtensions.Hours(hours)));
        DataStorage.SetString(STORAGE_PREROLLS_TIMER_PREFIX + id, JsonUtil.Serialize(end, JsonUtil.SerializerMode.Fast), deviceSpecific: true);
    }

    public static void Remove(string id)
    {
        DataStorage.DeleteKey(STORAGE_PREROLLS_TIMER_PREFIX + id);
        DataStorage.Save(false);
    }

    public static void ResetAll() => windowsCooldown = [];

    static PrerollCooldownEntry? Find(string? id) => Array.Find(windowsCooldown, entry => entry.id == id);

    sealed class PrerollCooldownEntry
    {
        [JsonInclude]
        public string id { get; init; } = "";

        /// <summary>In hours.</summary>
        [JsonInclude]
        public float cooldown { get; init; }
    }
}
