/*
 * Reads and writes values whose owners are known only at run time, by joining a fixed prefix and
 * the owner's id into a key. These keys bypass the keys table, so each method names its default
 * itself, and none of the values is device-specific. Quest saves, shop sections and bubble timers
 * are saved as soon as they are set, while the setters for challenges and the other timers leave
 * the call of DataStorage.Save to their callers.
 */
namespace Kestova.Game.Core;

/// <summary>Values stored per quest, item, timer and so on; each key ends with the owner's id.</summary>
public static partial class ProfileStorage
{
    public const string INVENTORY_SAVE = "ProfileStorage_InventorySave";
    public const string ALBUMS_SAVE = "ProfileStorage_albumsSave";
    /// <summary>
    /// This and ALBUMS_SAVE are whole keys rather than prefixes. They must stay constants, since
    /// KeyAttribute takes them as arguments.
    /// </summary>
    public const string LEVEL_CHESTS_OPENED = "level_chests_opened";
    public const string GOAL_COMPLETED_STATE = "ProfileStorage_GoalCompletedState";
    public const string TIMER = "ProfileStorage_timer";

    /// <summary>
    /// The prefixes are part of the stored data: with a changed one, existing saves are no longer
    /// found.
    /// </summary>
    const string QUEST_SAVE = "ProfileStorage_quest_save";
    const string SHOP_SAVE = "ProfileStorage_shop_save";
    const string CHALLENGES_SAVE = "ProfileStorage_Challenges_Save";
    const string BUBBLE_TIMER = "ProfileStorage_bubble_timer";
    const string INDIVIDUAL_TIMER = "ProfileStorage_IndividualTimer";

    public static string GetQuestSave(QuestIdentifier qIdentifier) => DataStorage.GetString(QUEST_SAVE + qIdentifier.FullID, false, "");

    public static void SetQuestSave(QuestIdentifier qIdentifier, string? value)
    {
        DataStorage.SetString(QUEST_SAVE + qIdentifier.FullID, value, false);
        DataStorage.Save(false);
    }

    /// <summary>
    /// The setter takes finished text but this getter deserializes it, so callers must write JSON
    /// that the Default mode can read.
    /// </summary>
    public static T? GetShopSection<T>(string section) => DataStorage.GetObject<T>(SHOP_SAVE + section, JsonUtil.SerializerMode.Default, deviceSpecific: false);

    public static void SetShopSection(string section, string? value)
    {
        DataStorage.SetString(SHOP_SAVE + section, value, false);
        DataStorage.Save(false);
    }

    /// <summary>
    /// Goes through the setter with null and thus also saves, whereas DeleteChallengesSave removes
    /// its key without saving.
    /// </summary>
    public static void RemoveObsoleteShopSectionSave(string section) => SetShopSection(section, null);

    public static string GetChallengesSave(string challengeID) => DataStorage.GetString(CHALLENGES_SAVE + challengeID, false, "");

    public static void SetChallengesSave(string challengeID, string? value) => DataStorage.SetString(CHALLENGES_SAVE + challengeID, value, false);

    public static void DeleteChallengesSave(string challengeID) => DataStorage.DeleteKey(CHALLENGES_SAVE + challengeID);

    /// <summary>
    /// A result of 0 can mean a stored 0 or a timer that was never set or has been cleared.
    /// </summary>
    public static int GetBubbleTimer(int idx) => DataStorage.GetInt($"{BUBBLE_TIMER}{idx}", false, 0);

    public static void SetBubbleTimer(int idx, int value)
    {
        DataStorage.SetInt($"{BUBBLE_TIMER}{idx}", value, false);
        DataStorage.Save(false);
    }

    public static void ClearBubbleTimer(int idx) => DataStorage.DeleteKey($"{BUBBLE_TIMER}{idx}");

    /// <summary>The <see cref="Timer"/> of an item, as JSON.</summary>
    /// <param name="questIdx">The text form of the item's board.</param>
    public static string GetTimer(int id, string questIdx) => DataStorage.GetString($"{TIMER}{id}{questIdx}", false, "");

    /// <summary>
    /// Item 12 on the board "main" has the key "ProfileStorage_timer12main". GetTimer finds the
    /// value only with the same pair.
    /// </summary>
    public static void SetTimer(int id, string? value, string questIdx) => DataStorage.SetString($"{TIMER}{id}{questIdx}", value, false);

    public static string GetIndividualTimer(string id) => DataStorage.GetString(INDIVIDUAL_TIMER + id, false, "");

    public static void SetIndividualTimer(string id, string? value) => DataStorage.SetString(INDIVIDUAL_TIMER + id, value, false);
}
