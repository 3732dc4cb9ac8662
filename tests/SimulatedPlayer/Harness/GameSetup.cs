using System.Text.Json;
using Kestova.Game;
using Kestova.Game.App;
using Kestova.Game.Config;
using Kestova.Services;

namespace Kestova.SimulatedPlayer;

/// <summary>The player and the outside world with which the real game is started. Without any settings: a new player, no tutorials.</summary>
public sealed record GameSetup
{
    const string TutorialsKey = "ftue_registry";

    /// <summary>These two can't be switched off without changing how the game starts, so the save marks them as done.</summary>
    const string OpeningTutorials = """{"ftueList":["FirstV2","CompleteLevelV2"]}""";

    /// <summary>
    /// The level to be played, from 1 through all seasons; the earlier ones are saved as completed. None leaves the save as it is. In
    /// level 1 the game goes to the board by itself, later it begins in the village.
    /// </summary>
    public int? Level { get; init; }

    /// <summary>The level that experience has led to, as the star shows it. None leaves the save as it is.</summary>
    public int? PlayerLevel { get; init; }

    /// <summary>Whether the player goes on to the board after the start.</summary>
    public bool OnBoard { get; init; }

    /// <summary>Whether tutorials run as they do for players. Those of the first level are over in any later one.</summary>
    public bool Tutorials { get; init; }

    /// <summary>What the remote configuration sends. A string is sent as it is, anything else as JSON.</summary>
    public Dictionary<string, object> Values { get; init; } = [];

    /// <summary>None for local ones.</summary>
    public OutsideServices? Services { get; init; }

    /// <summary>The number of the first level of a season; for the one after the last, of the level that doesn't exist yet.</summary>
    public static int FirstLevelOf(int season) => 1 + LevelIds(ResourcesPack.Load(), beforeSeason: season).Count();

    /// <summary>Starts the real game on any stage, also that of a window. It doesn't wait, and so can't go on to the board.</summary>
    public void Launch(Stage stage)
    {
        WriteSave();
        CobbleFord.Start(stage, CreateServices());
    }

    /// <summary>Starts only what lies below all scenes: content, texts, currencies and remote values.</summary>
    public void LaunchWithoutScene(Stage stage)
    {
        if (Level is not null || PlayerLevel is not null) WriteSave();
        Outside.Services = CreateServices();
        CloudPlatformHelper.Start(Outside.Services.Cloud);
        stage.Root.Add(new Node("Loader") { new ApplicationLoader() });
    }

    static IEnumerable<string> LevelIds(ResourcesPack content, int beforeSeason = int.MaxValue) => content.builtInSeasons.seasons!
        .Where(season => season.order < beforeSeason)
        .SelectMany(static season => season.episodes!)
        .SelectMany(static episode => episode.levels!)
        .Select(static level => level.id!);

    void WriteSave()
    {
        if (!Tutorials || Level > 1)
        {
            DataStorage.SetInt("first_v2_completed", 1, false);
            DataStorage.SetInt("ftue_complete_level", 4, true);
        }

        if (PlayerLevel is { } playerLevel) ProfileStorage.PlayerLevel = playerLevel - 1;
        if (Level is not ({ } level and > 1)) return;

        var completed = LevelIds(ResourcesPack.Load()).Take(level - 1).ToArray();
        if (completed.Length < level - 1) throw new ArgumentException($"There is no level {level}: the game has {completed.Length}.");
        foreach (var id in completed) DataStorage.SetBool($"{ProfileStorage.GOAL_COMPLETED_STATE}/{id}", true, false);
        ProfileStorage.numLevels = level;
    }

    OutsideServices CreateServices()
    {
        var services = Services ?? new();
        if (services.Cloud.RemoteConfiguration is not LocalRemoteConfiguration server)
        {
            return Values.Count == 0 ? services : throw new ArgumentException("Only a local remote configuration can be given values.");
        }

        if (!Tutorials) server.AddDatedValue(TutorialsKey, static _ => OpeningTutorials);
        foreach (var (key, value) in Values) server.AddDatedValue(key, _ => value as string ?? JsonSerializer.Serialize(value));
        return services;
    }
}
