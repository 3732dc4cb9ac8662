/*
 * Prepares stored progress, cooldowns and config values for a test, and holds the lookups on which
 * the other queries rest. Creating the proxy publishes it as Instance with a fresh copy of the
 * built-in values, which ReplaceConfigValuesByKey then changes entry by entry. Those changes must
 * be made before the game starts, since that is when it reads them. Hooks that change progress go
 * through Save, and queries about the running game go through Find or TryFind.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Kestova.Game.Activities;
using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Qa;

/// <summary>
/// Lets a test driver inside the process prepare the game and look into it. The driver creates it before the game starts; it outlives
/// restarts, since every query looks its target up anew. A query whose target isn't there throws, unless its summary says otherwise.
/// </summary>
[SuppressMessage("Performance", "CA1822", Justification = "A driver calls all hooks alike, on the proxy that it has created.")]
public sealed partial class AutotestProxy
{
    static readonly string[] eventPrerolls = ["workshop_start", "tof_entry", "merge_treasures_progress"];
    static readonly string[] offerPrerolls = ["special_offer_1", "special_offer_2"];

    /// <summary>
    /// Kept as the source for every reset; only copies of its entries array are handed out for
    /// changes.
    /// </summary>
    readonly ValuesContainerDefaultData defaultConfigValues = ValuesContainerDefaultData.Load();

    public AutotestProxy()
    {
        // Runs before Instance is set, so that whoever sees a proxy also finds config values in
        // it.
        ResetAutotestConfigToDefault();
        Instance = this;
    }

    /// <summary>Null unless a driver has created one.</summary>
    public static AutotestProxy? Instance { get; private set; }

    public static bool IsAutotest => Instance is not null;

    /// <summary>The built-in values with the driver's changes. The game takes them in place of its own at its next start.</summary>
    public ValuesContainerDefaultData AutotestDefaultConfigValues { get; private set; } = null!;

    static Node Root => Stage.Current.Root;

    static MainSceneParts Scene => Find<MainScene>().parts;

    /// <summary>
    /// Drops only the reference, which makes IsAutotest false; stored progress and cooldowns stay
    /// as they are.
    /// </summary>
    public static void ResetAll() => Instance = null;

    /// <summary>Null when the type has no such field.</summary>
    public static object? GetPrivateField(object target, Type type, string field) =>
        type.GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)?.GetValue(target);

    /// <exception cref="ArgumentException">The value isn't of that type.</exception>
    public void ReplaceConfigValuesByKey(string key, ValuesContainerDefaultType valueType, object? param)
    {
        var entries = AutotestDefaultConfigValues.entries;
        // Key and type must both match, so an existing key asked for with another type also ends
        // in the warning and changes nothing.
        var index = Array.FindIndex(entries, entry => entry.key == key && entry.type == valueType);
        if (index < 0)
        {
            Log.Warning($"AutotestProxy <color=red>You tried to replace non-existent key: {key}.</color>");
            return;
        }

        var old = entries[index];
        // The value's runtime type must fit, and only int to Long is widened: 5 is accepted for
        // Long, but for Double it throws and must be passed as 5.0. Null becomes an empty text for
        // String and stays null for TextAsset. Title and Cdn entries ignore the value. A throw
        // happens before the assignment, so the old entry remains.
        entries[index] = (valueType, param) switch
        {
            (ValuesContainerDefaultType.Long, long number) => old with { longValue = number },
            (ValuesContainerDefaultType.Long, int number) => old with { longValue = number },
            (ValuesContainerDefaultType.Double, double number) => old with { doubleValue = number },
            (ValuesContainerDefaultType.Bool, bool flag) => old with { boolValue = flag },
            (ValuesContainerDefaultType.String, string or null) => old with { stringValue = (string?)param ?? "" },
            (ValuesContainerDefaultType.TextAsset, string or null) => old with { textAssetValue = (string?)param },
            (ValuesContainerDefaultType.Title or ValuesContainerDefaultType.Cdn, _) => old,
            _ => throw new ArgumentException($"'{param}' is no value of the type {valueType}, so {key} stays as it was.", nameof(param)),
        };
    }

    /// <summary>
    /// Copying the array is enough, because a change puts a new entry in its slot and never alters
    /// the entry that the defaults share.
    /// </summary>
    public void ResetAutotestConfigToDefault() => AutotestDefaultConfigValues = new() { entries = [.. defaultConfigValues.entries] };

    /// <summary>
    /// Undoes both of the one-hour holds below, and any other cooldown of the same windows.
    /// </summary>
    public void DeletePrerollTimers() => Array.ForEach([.. eventPrerolls, .. offerPrerolls], WindowCooldowns.Remove);

    public void Set1HourTimerFor_WS_TOF_MT_Prerolls() => HoldBackForAnHour(eventPrerolls);

    public void Set1HourTimerFor_SO1_SO2_Prerolls() => HoldBackForAnHour(offerPrerolls);

    /// <summary>
    /// The last id and the list go together, so that neither is left without the other.
    /// </summary>
    public void ResetActivityList() => Delete(ActivityInstanceList.LAST_INSTANCE_ID_KEY, ActivityInstanceList.ACTIVITY_LIST_KEY);

    public void ResetFomoOfferCooldown() => Delete(FomoOffersManager.LAST_TRIGGER);

    public void SetStars(int amount) => DataStorage.SetInt(StarsChest.NUM_STARS, amount, deviceSpecific: false);

    public void SkipFtuePlayerLevelupEnded() => Save(static () => ProfileStorage.ftuePlayerLevelupEnded = true);

    public void SkipWorkshopFTUE() => Save(static () => ProfileStorage.ftueFirstWorkshopEnded = true);

    public void SkipStarChestFTUE() => Save(static () => ProfileStorage.ftueStarsChestCompleted = true);

    public void SkipSocialFTUE() => Save(static () => ProfileStorage.ftueTeamsReadyEnded = true);

    public void SkipLevelChestFTUE() => Save(static () => ProfileStorage.ftueLevelChestCompleted = true);

    public void SkipSideJobFTUE() => Save(static () => ProfileStorage.ftueSidejobEnded = true);

    /// <summary>
    /// Starts a separate cooldown for each window id.
    /// </summary>
    static void HoldBackForAnHour(string[] windowIds) => Array.ForEach(windowIds, static id => WindowCooldowns.Start(id, hours: 1));

    static void Delete(params string[] keys) => Save(() => Array.ForEach(keys, static key => DataStorage.DeleteKey(key)));

    /// <summary>
    /// Saves once after the whole change, so Delete removes several keys with a single save.
    /// </summary>
    static void Save(Action change)
    {
        change();
        DataStorage.Save(false);
    }

    /// <summary>
    /// Being found doesn't mean being visible. TryFind sorts running components that aren't hidden
    /// popups to the end and takes the last, so if none is on the screen it still returns a hidden
    /// one. Callers that care test IsShown themselves.
    /// </summary>
    static T Find<T>() where T : Component => TryFind<T>() ?? throw Missing(typeof(T).Name);

    /// <summary>Of several, it takes one that is on the screen.</summary>
    static T? TryFind<T>() where T : Component =>
        Root.AllBelow<T>().OrderBy(static found => found.IsRunning && found is not FramedPopup { IsShown: false }).LastOrDefault();

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write it after ?? in a
    /// throw expression.
    /// </summary>
    static InvalidOperationException Missing(string what) => new($"The game has no {what} now.");
}
