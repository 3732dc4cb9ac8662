/*
 * Checks the static ProfileStorage properties and the keys under which their values reach the
 * settings. Values pass through DataStorage and are looked up in Stage.Settings after ApplyDirty,
 * so a test that inspects the settings has to call that first. Two tests find the properties by
 * reflection, which brings new ones under the same checks without a change here. The literal keys
 * are those that existing saves use, so a different key would leave a player's stored value
 * unread.
 */
using System.Reflection;

namespace Kestova.Game.Tests;

public sealed class ProfileStorageTests : GameFixture
{
    [Fact]
    public void ANewPlayerBeginsWithTheDefaults()
    {
        Assert.Equal((1, 100, -1, -1), (ProfileStorage.numLevels, ProfileStorage.numEnergy, ProfileStorage.discountsCount, ProfileStorage.undoID));
        Assert.Equal((1, 1), (ProfileStorage.towerOfFortuneFreeStartNumber, ProfileStorage.towerOfFortuneRVForFailsNumber));
        Assert.True(ProfileStorage.firstLaunch && ProfileStorage.soundsSettings && ProfileStorage.musicSettings && ProfileStorage.showChatMessagesSettings);
        // New properties whose names begin with "ftue" are covered as well. They have to be bool,
        // because the cast throws for any other type.
        Assert.DoesNotContain(typeof(ProfileStorage).GetProperties(), static property =>
            property.Name.StartsWith("ftue", StringComparison.Ordinal) && (bool)property.GetValue(null)!);
    }

    [Fact]
    public void EveryPropertyHasAKeyOfItsOwn()
    {
        var properties = typeof(ProfileStorage).GetProperties().Where(static property => property.IsDefined(typeof(KeyAttribute))).ToList();
        // Two properties with one key would overwrite each other, so the number of distinct names
        // must equal the number of properties.
        Assert.Equal(properties.Count, properties.Select(static property => property.GetCustomAttribute<KeyAttribute>()!.Name).Distinct().Count());
        foreach (var property in properties)
        {
            // A bool is flipped from its present value, so a setter that does nothing cannot pass.
            // Types without a case fall through to QuestIdentifier, and SetValue then throws for a
            // property of a new type until it gets a case here.
            object value = property.PropertyType switch
            {
                var type when type == typeof(int) => 42,
                var type when type == typeof(bool) => !(bool)property.GetValue(null)!,
                var type when type == typeof(string) => property.Name,
                var type when type == typeof(DateTime?) => new DateTime(2026, 12, 18, 8, 32, 21),
                _ => new QuestIdentifier { configVersion = "3.4", questStrID = "12" },
            };
            property.SetValue(null, value);
            Assert.Equal(value, property.GetValue(null));
        }

        DataStorage.ApplyDirty();
        Assert.All(properties, property => Assert.True(Stage.Settings.Has(property.GetCustomAttribute<KeyAttribute>()!.Name)));
    }

    [Fact]
    public void ValuesOfOneThingStandUnderItsName()
    {
        ProfileStorage.SetQuestSave(new() { configVersion = "3.4", questStrID = "12" }, "quest");
        ProfileStorage.SetShopSection("gems", "shop");
        ProfileStorage.SetChallengesSave("7", "challenge");
        ProfileStorage.SetBubbleTimer(12, 30);
        ProfileStorage.SetTimer(12, "timer", "A");
        ProfileStorage.SetIndividualTimer("daily", "timer");
        DataStorage.ApplyDirty();

        // Each key is a fixed stem with the identifying parts appended without a separator:
        // version "3.4" and quest "12" give "quest_save3.412", and 12 with "A" gives "timer12A".
        string[] keys = ["quest_save3.412", "shop_savegems", "Challenges_Save7", "bubble_timer12", "timer12A", "IndividualTimerdaily"];
        Assert.All(keys, key => Assert.True(Stage.Settings.Has("ProfileStorage_" + key)));
    }

    [Fact]
    public void OneDamagedValueKeepsNobodyFromStarting()
    {
        // The bad values go straight into the settings, past DataStorage, and before Init, as if
        // an earlier run had left them: JSON that breaks off, a word in place of a date, and 2 for
        // a bool. Each has to fall back to null or false without an exception, and something must
        // be logged.
        Stage.Settings.SetString("ProfileStorage_previous_quest_id", "{\"configVersion\":");
        Stage.Settings.SetString("ProfileStorage_next_Quest_Date_inv", "soon");
        Stage.Settings.SetInt("ftue_bubbles", 2);
        ProfileStorage.Init();

        Assert.Null(ProfileStorage.previousQuestIdentifier);
        Assert.Null(ProfileStorage.nextQuestDate);
        Assert.False(ProfileStorage.ftueBubbles);
        Assert.NotEmpty(Errors);
    }

    /// <summary>
    /// The comparison is exact, so adding, renaming or reordering a key that Init registers fails
    /// here. Bools stand among the integers as 0 or 1, and an unset string can be null or empty
    /// depending on its key.
    /// </summary>
    [Fact]
    public void TheFirstSnapshotHoldsTheMainKeys()
    {
        ProfileStorage.Init();
        Assert.Equal(
            """{"float":{},"int":{"ProfileStorage_Discounts_Count":-1,"ProfileStorage_Discounts_Index":0,"ProfileStorage_num_experience":0,"ProfileStorage_num_energy":100,"next_level":1,"ProfileStorage_firstLaunch":1,"ftue_teamsready":0,"ProfileStorage_sound":1,"ProfileStorage_music":1,"ftue_stars_chest_first":0,"ftue_stars_chest_ready":0,"ftue_player_levelup":0,"ftue_goals_levelup":0,"ftue_chest_levelup_2":0,"ftue_speedup_v2":0,"ftue_sidejob":0,"ftue_firstworkshop_ver_3.7":0,"level_chests_opened":0,"ProfileStorage_undo_id":-1,"inventory_capacity":0,"ProfileStorage_social_state":0},"string":{"ProfileStorage_current_quests":null,"ProfileStorage_language_code":null,"ProfileStorage_previous_quest_id":"","ProfileStorage_next_Quest_Date_inv":""}}""",
            DataStorage.GetSnapshot(false));
    }

    [Fact]
    public void TheEpisodeIsTheFirstUntilSomebodyKnowsBetter()
    {
        ExpectFaults("No season");
        Assert.Equal(0, ProfileStorage.GetEpisodeIndex());
        // Checked before a throwing getter is set, so the single error is the one about the
        // missing getter. Both a missing and a throwing getter lead to episode 0.
        Assert.Contains("Func getEpisodeIndex is not set.", Assert.Single(Errors), StringComparison.Ordinal);
        ProfileStorage.SetupEpisodeGetter(static () => 3);
        Assert.Equal(3, ProfileStorage.GetEpisodeIndex());
        ProfileStorage.SetupEpisodeGetter(static () => throw new InvalidOperationException("No season."));
        Assert.Equal(0, ProfileStorage.GetEpisodeIndex());
    }
}
