using System.Text.Json;
using Kestova.Game;
using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.App;
using Kestova.Game.Config;
using Kestova.Game.Events;
using Kestova.Game.Platform;
using Kestova.Game.Shop;
using Kestova.Game.Workshops;
using Kestova.Services;

namespace Kestova.SimulatedPlayer;

/// <summary>The player and the outside world with which the real game is started. Without any settings: a new player, no tutorials.</summary>
public sealed record GameSetup
{
    const string TutorialsKey = "ftue_registry";
    const string SwitchedOff = """{"isActive":false}""";

    /// <summary>These two can't be switched off without changing how the game starts, so the save marks them as done.</summary>
    const string OpeningTutorials = """{"ftueList":["FirstV2","CompleteLevelV2"]}""";

    const string NoActivities = """{"activities_framework_start_date":"2020-01-01","activities_trigger_time":"00:00"}""";

    /// <summary>All levels in their order, read once for all starts.</summary>
    static (int Season, string Id)[] Levels => field ??= [.. ResourcesPack.Load().builtInSeasons.seasons!.SelectMany(static season =>
        season.episodes!.SelectMany(static episode => episode.levels!).Select(level => (season.order, level.id!)))];

    public static int LevelCount => Levels.Length;

    /// <summary>
    /// The level to be played, from 1 through all seasons; the earlier ones are saved as completed. None leaves the save as it is. In
    /// level 1 the game goes to the board by itself, later it begins in the village.
    /// </summary>
    public int? Level { get; init; }

    /// <summary>Makes <see cref="Level"/> count from the start of this season; a level below 1 lies in the season before.</summary>
    public int Season { get; init; } = 1;

    /// <summary>The level that experience has led to, as the star shows it. None leaves the save as it is.</summary>
    public int? PlayerLevel { get; init; }

    /// <summary>Whether the player goes on to the board after the start.</summary>
    public bool OnBoard { get; init; }

    /// <summary>Whether tutorials run as they do for players. Those of the first level are over in any later one.</summary>
    public bool Tutorials { get; init; }

    /// <summary>Whether albums run and announce themselves as they do for players.</summary>
    public bool Albums { get; init; }

    /// <summary>Whether the built-in lucky wheels run. Their windows open by themselves.</summary>
    public bool LuckyWheel { get; init; }

    /// <summary>Whether the built-in piggy banks run. Their window opens by itself.</summary>
    public bool PiggyBank { get; init; }

    /// <summary>Whether the player has yet to answer the consent popup. Otherwise they have agreed, unless the save holds a refusal.</summary>
    public bool AsksForConsent { get; init; }

    /// <summary>Whether the built-in plan of side jobs, workshops and merge treasures runs. Their windows open by themselves.</summary>
    public bool Activities { get; init; }

    /// <summary>Whether the built-in live offers are put up. They have badges, and open by themselves.</summary>
    public bool Offers { get; init; }

    /// <summary>Whether special offers, shortage offers and the energy popup's offers for money run.</summary>
    public bool ShopOffers { get; init; }

    /// <summary>Whether the tower of fortune is on. Its popup opens by itself.</summary>
    public bool Tower { get; init; }

    /// <summary>Whether daily challenges run. Their popup opens by itself.</summary>
    public bool DailyChallenge { get; init; }

    /// <summary>Whether every feature runs as it does for players, whatever the switches above say.</summary>
    public bool AsShipped { get; init; }

    /// <summary>The services of the repository's example that switches everything on.</summary>
    public static OutsideServices EverythingOn =>
        new() { Settings = SettingsFile.Read<ServiceSettings>(Path.Combine(AppContext.BaseDirectory, "everything-on", "services.json")) };

    /// <summary>What the remote configuration sends. A string is sent as it is, anything else as JSON.</summary>
    public Dictionary<string, object> Values { get; init; } = [];

    /// <summary>None for local ones.</summary>
    public OutsideServices? Services { get; init; }

    /// <summary>Starts the real game on any stage, also that of a window. It doesn't wait, and so can't go on to the board.</summary>
    public void Launch(Stage stage)
    {
        WriteSave();
        CobbleFord.Start(stage, CreateServices());
    }

    /// <summary>Starts only what lies below all scenes: content, texts, currencies and remote values.</summary>
    public void LaunchWithoutScene(Stage stage)
    {
        WriteSave();
        Outside.Services = CreateServices();
        CloudPlatformHelper.Start(Outside.Services.Cloud);
        stage.Root.Add(new Node("Loader") { new ApplicationLoader() });
    }

    /// <summary>Saves that the player has agreed, so that no start waits at the consent popup.</summary>
    public static void GiveConsent() => DataStorage.SetInt(ConsentPlatformDefault.StateKey, (int)GDPR.State.Accepted, true);

    void WriteSave()
    {
        if (AsksForConsent) DataStorage.DeleteKey(ConsentPlatformDefault.StateKey);
        else GiveConsent();
        if (PlayerLevel is { } playerLevel) ProfileStorage.PlayerLevel = playerLevel - 1;
        var completed = Level is > 1 || Season > 1 ? CompletedLevels() : [];
        foreach (var id in completed) DataStorage.SetBool($"{ProfileStorage.GOAL_COMPLETED_STATE}/{id}", true, false);
        if (completed.Length > 0) ProfileStorage.numLevels = completed.Length + 1;
        if ((Tutorials || AsShipped) && completed.Length == 0) return;
        DataStorage.SetInt("first_v2_completed", 1, false);
        DataStorage.SetInt("ftue_complete_level", 4, true);
    }

    string[] CompletedLevels()
    {
        var count = Levels.Count(level => level.Season < Season) + (Level ?? 1) - 1;
        if (count < 0 || count > Levels.Length) throw new ArgumentException($"There is no level {count + 1}: the game has {Levels.Length}.");
        return [.. Levels[..count].Select(static level => level.Id)];
    }

    OutsideServices CreateServices()
    {
        var services = Services ?? new();
        if (services.Cloud.RemoteConfiguration is not LocalRemoteConfiguration server)
        {
            return Values.Count == 0 ? services : throw new ArgumentException("Only a local remote configuration can be given values.");
        }

        if (!AsShipped) SwitchOffWhatIsNotAskedFor(server);
        foreach (var (key, value) in Values) server.AddDatedValue(key, _ => value as string ?? JsonSerializer.Serialize(value));
        return services;
    }

    /// <summary>Features that open windows by themselves would get in the way of other features' tests.</summary>
    void SwitchOffWhatIsNotAskedFor(LocalRemoteConfiguration server)
    {
        if (!LuckyWheel) server.AddDatedValue(LuckyWheelSchedule.LW_SCHEDULE, static _ => SwitchedOff);
        if (!PiggyBank) server.AddDatedValue(ConfigPiggyBank.KEY, static _ => SwitchedOff);
        if (!ShopOffers) server.AddDatedValue("special_offers_pool", static _ => """{"offers":[]}""");
        if (!ShopOffers) server.AddDatedValue(FomoOffersManager.FOMO_TRIGGERS_CONFIG_KEY, static _ => """{"groups":[]}""");
        if (!ShopOffers) server.AddDatedValue(OutOfEnergyOffers.Key, static _ => """{"energy_popup_slots":[]}""");
        if (!Tower) server.AddDatedValue(TowerOfFortuneManager.REMOTE_TOF_ENABLED, static _ => "false");
        if (!DailyChallenge) server.AddDatedValue(DailyChallengeSchedule.DC_SCHEDULE, static _ => """{"entries":[]}""");
        if (!Tutorials) server.AddDatedValue(TutorialsKey, static _ => OpeningTutorials);
        if (!Tutorials) server.AddDatedValue(FtueActivitiesProvider.FTUE_ACTIVITIES_CONFIG_KEY, static _ => "[]");
        if (!Activities) server.AddDatedValue(ActivitiesScheduleManager.SCHEDULE_VALUE_KEY, static _ => NoActivities);
        if (!Activities) server.AddDatedValue(RoyalWsConfig.CONFIG_KEY, static _ => """{"isActive":false}""");
        if (!Albums) server.AddDatedValue(AlbumsConfigsUpdater.ScheduleKey, static _ => "{}");
        if (!Offers) server.AddDatedValue("offer_system_trigger_config_1", static _ => "[]");
    }
}
