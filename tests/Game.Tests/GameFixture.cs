using Kestova.Game.App;
using Kestova.Services;
using Kestova.SimulatedPlayer;

// Many of the game's systems are static, so one test at a time has the process to itself.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Kestova.Game.Tests;

/// <summary>A process in which the game has just begun, on a stepped clock; the next test finds nothing of it.</summary>
public class GameFixture : IDisposable
{
    readonly List<LogLine> log = [];
    readonly string? data;

    public GameFixture() : this(keepsData: false)
    {
    }

    /// <param name="keepsData">Whether there is a disk, on which a restarted game finds what the last one has saved.</param>
    protected GameFixture(bool keepsData)
    {
        data = keepsData ? Directory.CreateTempSubdirectory("cobble-ford-test-").FullName : null;
        Log.Written += log.Add;
        Begin();
    }

    public HeadlessHost Host => Run.Host;

    public Stage Stage => Host.Stage;

    private protected FreshGame Run { get; private set; } = null!;

    /// <summary>Everything logged so far.</summary>
    public IReadOnlyList<string> Lines => [.. log.Select(static line => line.Text)];

    /// <summary>The errors logged so far.</summary>
    public IEnumerable<string> Errors => LinesOf(LogLevel.Error);

    public IEnumerable<string> Warnings => LinesOf(LogLevel.Warning);

    /// <summary>Starts the program again after some time, on what the last one has left on the disk.</summary>
    /// <param name="isKilled">The last one had no chance to save.</param>
    public void Restart(TimeSpan away = default, bool isKilled = false)
    {
        var now = Host.Time.GetUtcNow() + away;
        if (!isKilled) Host.Close();
        Run.Dispose();
        Begin(now);
    }

    public virtual void Dispose()
    {
        Log.Written -= log.Add;
        Run.Dispose();
        if (data is not null) Directory.Delete(data, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Starts the game as its program does for a player who needs no tutorial, and waits until it can be touched.</summary>
    /// <param name="platform">None for one that answers at once.</param>
    protected Node OpenGame(ICloudPlatform? platform = null)
    {
        DataStorage.SetInt("first_v2_completed", 1, false);
        CobbleFord.Start(Stage, new() { Cloud = platform ?? new LocalCloudPlatform() });
        AwaitGame();
        return Stage.Scenes.Current!;
    }

    /// <returns>How many seconds it took.</returns>
    protected double AwaitGame(double patience = 60)
    {
        var start = Stage.Clock.Time;
        while (!ApplicationLoader.initialized || LoadingScreenPlayerID.instance is not null)
        {
            Assert.True(Stage.Clock.Time < start + patience, "The game doesn't start.");
            Host.Frames();
        }

        return Stage.Clock.Time - start;
    }

    /// <summary>What the game does at each start, also of the first one.</summary>
    protected virtual void StartGame()
    {
    }

    void Begin(DateTimeOffset? now = null)
    {
        Run = new(data, now);
        StartGame();
    }

    IEnumerable<string> LinesOf(LogLevel level) => log.Where(line => line.Level == level).Select(static line => line.Text);
}
