/*
 * Collects counters during play, writes them to device storage with Save, and moves them into the
 * event data of the next run. Subscribe attaches to the energy events, while merges and workshop
 * scores are reported by direct calls. MovePreviousSessionTo reads the stored values, clears the
 * counters and saves the zeros. Energy and merges are split by the screen that is open when they
 * happen.
 */
using Kestova.Game.Economy;

namespace Kestova.Analytics;

/// <summary>Counts a session's merges and energy, for the "app_start" of the next one.</summary>
public sealed class AppStartEventDataCollector
{
    /// <summary>
    /// Static, unlike the other counters, so scores can be added without an instance, and instances
    /// share one list.
    /// </summary>
    static List<WorkshopData> workshopsScore = [];

    Dictionary<string, int> nonGameFieldMerges = [], nonGameFieldSpentEnergy = [];
    int gameFieldMerges, gameFieldSpentEnergy;
    int freeEarnedEnergy, paidEarnedEnergy, adsEarnedEnergy, restfullEarnedEnergy;

    /// <summary>Adds experience that was gained in the workshop of that variant.</summary>
    public static void AddWorkshopScore(string variantID, int score)
    {
        // A variant has one entry at most. Scores of 5 and then 7 for the same variant leave a
        // single entry with 12, replaced as a whole because the record is immutable.
        var index = workshopsScore.FindIndex(workshop => workshop.id == variantID);
        if (index < 0) workshopsScore.Add(new(variantID, score));
        else workshopsScore[index] = new(variantID, workshopsScore[index].score + score);
    }

    public static void ResetAll() => workshopsScore = [];

    /// <summary>
    /// Each call adds another pair of handlers, so a second call would count energy twice. The
    /// lambda isn't kept anywhere, so it can't be unsubscribed later.
    /// </summary>
    public void Subscribe()
    {
        EnergySystem.onEnergyEarnedAnalytics += EnergyEarnedHandler;
        EnergySystem.onEnergySpent += amount => Count(ref gameFieldSpentEnergy, nonGameFieldSpentEnergy, amount);
    }

    public void MergeHappenedHandler() => Count(ref gameFieldMerges, nonGameFieldMerges, 1);

    public void Save()
    {
        DataStorage.SetInt(KeyOf("gameFieldMerges"), gameFieldMerges, true);
        DataStorage.SetString(KeyOf("nonGameFieldMerges"), ToJson(nonGameFieldMerges), true);
        DataStorage.SetInt(KeyOf("gameFieldSpentEnergy"), gameFieldSpentEnergy, true);
        DataStorage.SetString(KeyOf("nonGameFieldSpentEnergy"), ToJson(nonGameFieldSpentEnergy), true);
        DataStorage.SetInt(KeyOf("freeEarnedEnergy"), freeEarnedEnergy, true);
        DataStorage.SetInt(KeyOf("paidEarnedEnergy"), paidEarnedEnergy, true);
        DataStorage.SetInt(KeyOf("adsEarnedEnergy"), adsEarnedEnergy, true);
        // The key is spelled "restful" although the field is "restfull". MovePreviousSessionTo
        // reads the same spelling, and changing only one of them would lose the value.
        DataStorage.SetInt(KeyOf("restfulEarnedEnergy"), restfullEarnedEnergy, true);
        DataStorage.SetString(KeyOf("workshopsScore"), WorkshopsJson(), true);
        DataStorage.Save(false);
    }

    /// <summary>Adds what the previous session has stored to the event, and counts from zero.</summary>
    internal void MovePreviousSessionTo(Dictionary<string, object> data)
    {
        data["merges_main_gf"] = Stored("gameFieldMerges");
        data["merges_activity"] = DataStorage.GetString(KeyOf("nonGameFieldMerges"), true, "");
        data["earned_energy_free"] = Stored("freeEarnedEnergy");
        data["earned_energy_ads"] = Stored("adsEarnedEnergy");
        data["earned_energy_paid"] = Stored("paidEarnedEnergy");
        data["earned_energy_timegap"] = Stored("restfulEarnedEnergy");
        data["spent_energy_main_gf"] = Stored("gameFieldSpentEnergy");
        data["spent_energy_activities"] = DataStorage.GetString(KeyOf("nonGameFieldSpentEnergy"), true, "");
        // Falls back to the scores in memory only when nothing has been stored. A session without
        // scores stores "[]", which counts as stored.
        data["ws_exp"] = DataStorage.GetString(KeyOf("workshopsScore"), true, "") is { Length: > 0 } stored ? stored : WorkshopsJson();

        // This also clears what the present run has counted so far, so the call belongs before
        // play begins.
        gameFieldMerges = gameFieldSpentEnergy = freeEarnedEnergy = paidEarnedEnergy = adsEarnedEnergy = restfullEarnedEnergy = 0;
        (nonGameFieldMerges, nonGameFieldSpentEnergy, workshopsScore) = ([], [], []);

        // Otherwise a run that is killed would have the same session reported twice.
        Save();
    }

    void EnergyEarnedHandler(int amount, bool isFree, bool isAds, bool isFromRestTime)
    {
        // Free, paid and rest-time energy exclude each other, with rest time checked first. Ads
        // are counted on top: 20 free energy from an ad adds 20 to both the free and the ads
        // counter, so the four don't sum to the total.
        if (isFromRestTime) restfullEarnedEnergy += amount;
        else if (isFree) freeEarnedEnergy += amount;
        else paidEarnedEnergy += amount;
        if (isAds) adsEarnedEnergy += amount;
    }

    /// <summary>
    /// The main board has a plain number, passed by reference so that the field itself changes.
    /// Other screens get an entry by name, starting from 0: amounts of 3 and 4 on one screen give
    /// 7.
    /// </summary>
    static void Count(ref int onGameField, Dictionary<string, int> elsewhere, int amount)
    {
        var screen = ScreensTracker.interactionsScreen;
        if (screen == nameof(EnumInteractionScreen.game_field)) onGameField += amount;
        else elsewhere[screen] = elsewhere.GetValueOrDefault(screen) + amount;
    }

    static int Stored(string name) => DataStorage.GetInt(KeyOf(name), true, 0);

    static string KeyOf(string name) => $"PreviousSession_{name}_";

    /// <summary>
    /// No counts give an empty text and not "{}", the same value that is read when nothing was
    /// stored.
    /// </summary>
    static string ToJson(Dictionary<string, int> counts) => counts.Count == 0 ? "" : JsonUtil.Serialize(counts, JsonUtil.SerializerMode.Default);

    static string WorkshopsJson() => workshopsScore is [] ? "[]" : JsonUtil.Serialize(workshopsScore, JsonUtil.SerializerMode.Default);

    /// <param name="id">The workshop's variant.</param>
    public readonly record struct WorkshopData(string id, int score);
}
