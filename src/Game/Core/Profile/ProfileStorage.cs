/*
 * Declares the stored values of the profile, one property for each key. A getter hands its default
 * to Number, Flag, Text, Date or Record, and a setter calls the matching Store method; these find
 * the KeyAttribute through the property's name. The key is what ties a property to existing data:
 * the property may be renamed together with its uses, but with a new key its old value is no
 * longer found. Of the setters here, only that of nextQuestDate calls DataStorage.Save, so after
 * the others a caller has to save when the change must not wait.
 */
namespace Kestova.Game.Core;

/// <summary>
/// The player's profile as typed properties. Each line gives the key, type and default; nothing is cached outside the store.
/// </summary>
public static partial class ProfileStorage
{
    /// <summary>More than the game will ever have.</summary>
    public const int MaxLevels = 9999;

    /// <summary>
    /// Serves as a default, not as a stored amount: once ClearEnergy has deleted the key, numEnergy
    /// reads 100. A change here reaches every profile without stored energy.
    /// </summary>
    const int INITIAL_ENERGY = 100;

    // Progress
    [Key("next_level")] public static int numLevels { get => Number(1, MaxLevels); set => Store(value); }
    [Key("ProfileStorage_num_energy")] public static int numEnergy { get => Number(INITIAL_ENERGY); set => Store(value); }
    [Key("ProfileStorage_num_experience")] public static int numExp { get => Number(0); set => Store(value); }
    [Key("earned_exp")] public static int earnedExp { get => Number(0); set => Store(value); }
    /// <summary>
    /// Counts from 0, whereas numLevels starts at 1. The two have separate keys, and setting one
    /// doesn't move the other.
    /// </summary>
    [Key("ProfileStorage_player_level")] public static int PlayerLevel { get => Number(0); set => Store(value); }
    [Key("inventory_capacity")] public static int inventoryCapacity { get => Number(0); set => Store(value); }
    /// <summary>
    /// Holds a plain number. Its key comes from a constant, so a change to that constant moves this
    /// value too.
    /// </summary>
    [Key(LEVEL_CHESTS_OPENED)] public static int levelChestsOpened { get => Number(0); set => Store(value); }
    [Key("claimed_reward_items")] public static int claimedRewardItems { get => Number(0); set => Store(value); }
    /// <summary>
    /// Reads -1 when nothing is stored, which can be told apart from a stored 0.
    /// </summary>
    [Key("ProfileStorage_undo_id")] public static int undoID { get => Number(-1); set => Store(value); }
    [Key(ALBUMS_SAVE)] public static string albumsSave { get => Text(""); set => Store(value); }
    /// <summary>
    /// Null when nothing is stored, so callers must allow for it, unlike albumsSave, whose default
    /// is an empty text.
    /// </summary>
    [Key("ProfileStorage_viewed_wallpapers_save")] public static string? ViewedWallpapers { get => Text(null); set => Store(value); }

    // Activities
    [Key("ProfileStorage_current_quests")] public static string? currentQuests { get => Text(null); set => Store(value); }
    /// <summary>
    /// Kept as JSON. Altering the record that the getter returned stores nothing; assign it to the
    /// property again to keep the change.
    /// </summary>
    [Key("ProfileStorage_previous_quest_id")]
    public static QuestIdentifier? previousQuestIdentifier { get => Record<QuestIdentifier>(); set => StoreRecord(value); }
    /// <summary>
    /// Assigning null deletes the key, and any assignment saves at once.
    /// </summary>
    [Key("ProfileStorage_next_Quest_Date_inv")] public static DateTime? nextQuestDate { get => Date(); set => StoreDateAndSave(value); }
    [Key("ProfileStorage_sidejobs_1_0_was_reset")] public static bool sidejobs1_0WasReset { get => Flag(false); set => Store(value); }
    [Key("ProfileStorage_tower_Of_Fortune_Free_Timer")] public static string towerOfFortuneFreeTimer { get => Text(""); set => Store(value); }
    /// <summary>
    /// Reads 1, not 0, before the first write, and so does towerOfFortuneFreeStartNumber. Code that
    /// counts with them must start from there.
    /// </summary>
    [Key("ProfileStorage_tower_Of_Fortune_RV_For_Fails_Number")] public static int towerOfFortuneRVForFailsNumber { get => Number(1); set => Store(value); }
    [Key("ProfileStorage_tower_of_fortune_free_start_number")] public static int towerOfFortuneFreeStartNumber { get => Number(1); set => Store(value); }

    // Shop and teams
    [Key("ProfileStorage_Discounts_Count")] public static int discountsCount { get => Number(-1); set => Store(value); }
    /// <summary>
    /// Defaults to 0 while discountsCount defaults to -1, so only the count shows whether it was
    /// ever stored.
    /// </summary>
    [Key("ProfileStorage_Discounts_Index")] public static int discountsIndex { get => Number(0); set => Store(value); }
    [Key("ProfileStorage_Discounts_Timer")] public static string discountsTimer { get => Text(""); set => Store(value); }
    [Key("ProfileStorage_social_state")] public static int TeamSocialState { get => Number(0); set => Store(value); }
    /// <summary>
    /// The device flag sits in the attribute, from which both Number and Store take it, so that
    /// reading and writing use the same place.
    /// </summary>
    [Key("ProfileStorage_reserved_gems_for_creating_team", IsDeviceSpecific = true)]
    public static int reservedGemsForCreatingTeam { get => Number(0); set => Store(value); }

    // Settings
    [Key("ProfileStorage_firstLaunch")] public static bool firstLaunch { get => Flag(true); set => Store(value); }
    /// <summary>
    /// Null until a code is stored, which lets callers tell a missing choice from a real one.
    /// </summary>
    [Key("ProfileStorage_language_code")] public static string? languageCode { get => Text(null); set => Store(value); }
    /// <summary>
    /// Sound, music and chat messages are on by default, so only a stored 0 turns them off. A
    /// profile without the key reads true.
    /// </summary>
    [Key("ProfileStorage_sound")] public static bool soundsSettings { get => Flag(true); set => Store(value); }
    [Key("ProfileStorage_music")] public static bool musicSettings { get => Flag(true); set => Store(value); }
    [Key("ProfileStorage_chatMessages")] public static bool showChatMessagesSettings { get => Flag(true); set => Store(value); }
    [Key("ProfileStorage_app_tracking_close_was_sended", IsDeviceSpecific = true)]
    public static bool appTrackingCloseWasSended { get => Flag(false); set => Store(value); }

    // Completed tutorials
    [Key("ftue_player_levelup")] public static bool ftuePlayerLevelupEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_goals_levelup")] public static bool ftueGoalsLevelupEnded { get => Flag(false); set => Store(value); }
    /// <summary>
    /// The stored key differs from the property's name here and in several lines below. Keep the
    /// key as it is, even where the name seems to fit better.
    /// </summary>
    [Key("ftue_chest_levelup_2")] public static bool ftueChestOpenEnded { get => Flag(false); set => Store(value); }
    /// <summary>
    /// This flag and ftueMergeFridgesV2Ended have separate keys, so completing one leaves the other
    /// false.
    /// </summary>
    [Key("ftue_merge_fridges")] public static bool ftueMergeFridgesEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_merge_fridges_v2")] public static bool ftueMergeFridgesV2Ended { get => Flag(false); set => Store(value); }
    [Key("ftue_second_level")] public static bool ftueOrderReadySoftReminderEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_speedup_v2")] public static bool ftueSpeedUpEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_sidejob")] public static bool ftueSidejobEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_newseason")] public static bool ftueNewSeasonEnded { get => Flag(false); set => Store(value); }
    /// <summary>
    /// The number is simply part of the key's text and isn't compared with the game's version.
    /// Raising it would make the flag read false again for players who have completed this.
    /// </summary>
    [Key("ftue_firstworkshop_ver_3.7")] public static bool ftueFirstWorkshopEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_teamsready")] public static bool ftueTeamsReadyEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_storage")] public static bool ftueStorageEnded { get => Flag(false); set => Store(value); }
    [Key("ftue_new_item")] public static bool ftueNewItem { get => Flag(false); set => Store(value); }
    [Key("ftue_bubbles")] public static bool ftueBubbles { get => Flag(false); set => Store(value); }
    [Key("ftue_energy_container")] public static bool ftueEnergyContainer { get => Flag(false); set => Store(value); }
    [Key("ftue_stars_chest_first")] public static bool ftueStarsChestFirstCompleted { get => Flag(false); set => Store(value); }
    [Key("ftue_stars_chest_ready")] public static bool ftueStarsChestCompleted { get => Flag(false); set => Store(value); }
    [Key("ftue_level_chest")] public static bool ftueLevelChestCompleted { get => Flag(false); set => Store(value); }
    /// <summary>
    /// A flag without a stored value reads false, so a tutorial added to this list counts as not
    /// completed in existing profiles too.
    /// </summary>
    [Key("ftue_lvl_1_second_order")] public static bool ftueLvl1SecondOrder { get => Flag(false); set => Store(value); }
}
