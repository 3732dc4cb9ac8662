/*
 * Links the profile's properties to DataStorage, and passes on coins, gems and the episode from
 * functions that their owners register. The helpers at the end, from Number to StoreDateAndSave,
 * receive the calling property's name from the compiler and look up its key and device flag in the
 * keys table. They therefore work only when called from a property with a KeyAttribute, or when
 * given the name of one. The registered functions must be set before numCoins and numGems are
 * read, and again after ResetAll.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Kestova.Game.Core;

/// <summary>Key lookup for the properties, and access to values that other systems own.</summary>
public static partial class ProfileStorage
{
    /// <summary>
    /// GetProperties finds public properties only, so a non-public one would be missing here and
    /// its accessors would throw KeyNotFoundException. The table is indexed by property name, not
    /// by stored key.
    /// </summary>
    static readonly Dictionary<string, KeyAttribute> keys = typeof(ProfileStorage).GetProperties()
        .Where(static property => property.IsDefined(typeof(KeyAttribute)))
        .ToDictionary(static property => property.Name, static property => property.GetCustomAttribute<KeyAttribute>()!);

    static Func<int>? episodeIndex;

    /// <summary>Set by the coins system.</summary>
    public static Func<int>? getCoins { get; set; }

    /// <summary>Set by the gems system.</summary>
    public static Func<int>? getGems { get; set; }

    /// <summary>
    /// Throws while no function is registered, unlike GetEpisodeIndex, which logs and carries on
    /// with 0.
    /// </summary>
    public static int numCoins => getCoins?.Invoke() ?? throw new InvalidOperationException("The coins aren't there yet.");

    public static int numGems => getGems?.Invoke() ?? throw new InvalidOperationException("The gems aren't there yet.");

    /// <summary>Registers the main keys first, so that every snapshot contains them in this order.</summary>
    public static void Init()
    {
        // The values are discarded; what counts is that each getter runs. A tuple is evaluated
        // from left to right, so moving a name changes the order.
        _ = (currentQuests, discountsCount, discountsIndex, languageCode, numExp, numEnergy, numLevels);
        _ = (appTrackingCloseWasSended, firstLaunch, ftueTeamsReadyEnded, previousQuestIdentifier, nextQuestDate);
        _ = (soundsSettings, musicSettings, ftueStarsChestFirstCompleted, ftueStarsChestCompleted, ftuePlayerLevelupEnded);
        _ = (ftueGoalsLevelupEnded, ftueChestOpenEnded, ftueSpeedUpEnded, ftueSidejobEnded, ftueFirstWorkshopEnded);
        _ = (levelChestsOpened, undoID, inventoryCapacity, TeamSocialState);
    }

    /// <summary>Resets energy to a new player's amount.</summary>
    public static void ClearEnergy() => DataStorage.DeleteKey(keys[nameof(numEnergy)].Name);

    public static void SetupEpisodeGetter(Func<int> getEpisodeIndex) => episodeIndex = getEpisodeIndex;

    /// <summary>The current episode; logs and returns 0 when it is unknown.</summary>
    public static int GetEpisodeIndex()
    {
        try
        {
            // An exception from the registered function is caught below too, so callers get 0 in
            // that case as well.
            if (episodeIndex is not null) return episodeIndex();
            Log.Error(new InfoException("Func getEpisodeIndex is not set."));
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }

        return 0;
    }

    /// <summary>
    /// Drops only the registered functions and leaves the stored profile alone.
    /// </summary>
    public static void ResetAll() => getCoins = getGems = episodeIndex = null;

    static int Number(int otherwise, int most = int.MaxValue, [CallerMemberName] string property = "")
    {
        var key = keys[property];
        return DataStorage.GetCount(key.Name, key.IsDeviceSpecific, otherwise, most);
    }

    /// <summary>
    /// Flags are stored as 1 and 0, and any number but 1 reads as false. The name must be handed
    /// on, or Number would receive "Flag" as its caller.
    /// </summary>
    static bool Flag(bool otherwise, [CallerMemberName] string property = "") => Number(otherwise ? 1 : 0, property: property) == 1;

    [return: NotNullIfNotNull(nameof(otherwise))]
    static string? Text(string? otherwise, [CallerMemberName] string property = "")
    {
        var key = keys[property];
        return DataStorage.GetString(key.Name, key.IsDeviceSpecific, otherwise);
    }

    static DateTime? Date([CallerMemberName] string property = "")
    {
        var key = keys[property];
        return DataStorage.GetDateTime(key.Name, key.IsDeviceSpecific, null);
    }

    /// <summary>
    /// Reads in the same serializer mode in which StoreRecord writes; change both together.
    /// </summary>
    static T? Record<T>([CallerMemberName] string property = "") where T : class
    {
        var key = keys[property];
        return DataStorage.GetObject<T>(key.Name, JsonUtil.SerializerMode.Fast, key.IsDeviceSpecific);
    }

    /// <summary>
    /// Doesn't call DataStorage.Save, so code that needs the value on disk at once must do that
    /// itself.
    /// </summary>
    static void Store(int value, [CallerMemberName] string property = "")
    {
        var key = keys[property];
        DataStorage.SetInt(key.Name, value, key.IsDeviceSpecific);
    }

    static void Store(bool value, [CallerMemberName] string property = "") => Store(value ? 1 : 0, property);

    static void Store(string? value, [CallerMemberName] string property = "")
    {
        var key = keys[property];
        DataStorage.SetString(key.Name, value, key.IsDeviceSpecific);
    }

    /// <summary>
    /// A null record is passed on as null rather than serialized into the text "null".
    /// </summary>
    static void StoreRecord<T>(T? value, [CallerMemberName] string property = "") where T : class =>
        Store(value is null ? null : JsonUtil.Serialize(value, JsonUtil.SerializerMode.Fast), property);

    /// <summary>
    /// A null date removes the key, so that Date returns its null default again. Both cases end
    /// with a save.
    /// </summary>
    static void StoreDateAndSave(DateTime? value, [CallerMemberName] string property = "")
    {
        var key = keys[property];
        if (value is { } date) DataStorage.SetDateTime(key.Name, date, key.IsDeviceSpecific);
        else DataStorage.DeleteKey(key.Name);
        DataStorage.Save(false);
    }
}
