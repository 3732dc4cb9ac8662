using System.Collections.Concurrent;

// Many of the game's systems are static, so tests run one at a time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Kestova.Game.Tests;

/// <summary>
/// A game of its own for each test, on a stepped clock. <see cref="StartGame"/> starts the real game in it. The test fails if the
/// game logs an error or misses a picture, a text or a default value, unless the test expects that.
/// </summary>
public class GameFixture : IDisposable
{
    readonly ConcurrentQueue<LogLine> log = [];
    readonly Faults faults = new();
    readonly string? data;

    public GameFixture() : this(keepsData: false)
    {
    }

    /// <param name="keepsData">Whether there is a disk, on which a restarted game finds what the last one has saved.</param>
    protected GameFixture(bool keepsData)
    {
        data = keepsData ? Directory.CreateTempSubdirectory("cobble-ford-test-").FullName : null;
        Log.Written += log.Enqueue;
        Begin();
    }

    public HeadlessHost Host => Run.Host;

    public Stage Stage => Host.Stage;

    HeadlessGame Run { get; set; } = null!;

    /// <summary>Everything logged so far.</summary>
    public IReadOnlyList<string> Lines => [.. log.Select(static line => line.Text)];

    /// <summary>The errors logged so far. A test that reads them answers for them.</summary>
    public IEnumerable<string> Errors
    {
        get
        {
            faults.AcceptErrors();
            return LinesOf(LogLevel.Error);
        }
    }

    public IEnumerable<string> Warnings => LinesOf(LogLevel.Warning);

    /// <summary>Lets the game log errors or missing content with these texts, and fails the test if it doesn't.</summary>
    public void ExpectFaults(params string[] texts) => Array.ForEach(texts, faults.Expect);

    /// <inheritdoc cref="Faults.Allow"/>
    public void AllowFaults(params string[] texts) => Array.ForEach(texts, faults.Allow);

    /// <summary>Ends the program and begins a new process on what it has left on the disk, in which the game can be started again.</summary>
    /// <param name="isKilled">Whether the previous run ends without a chance to save.</param>
    public void Restart(TimeSpan away = default, bool isKilled = false)
    {
        var now = Host.Time.GetUtcNow() + away;
        if (!isKilled) Host.Close();
        Run.Dispose();
        Begin(now);
    }

    public virtual void Dispose()
    {
        Run.Dispose();
        Log.Written -= log.Enqueue;

        // The runner shows it only when the test fails.
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join('\n', log));
        faults.Dispose();
        if (data is not null) Folders.Delete(data);
        GC.SuppressFinalize(this);
        if (faults.Check() is [_, ..] found) Assert.Fail($"{string.Join('\n', found)}\nMend the cause, or call ExpectFaults if the test provokes it.");
    }

    /// <inheritdoc cref="HeadlessGame.Start"/>
    protected Node StartGame(GameSetup? setup = null) => Run.Start(setup ?? new());

    /// <inheritdoc cref="HeadlessGame.Load"/>
    protected void LoadGame(GameSetup? setup = null) => Run.Load(setup);

    /// <summary>Runs in each new process, also in the first one.</summary>
    protected virtual void BeginProcess()
    {
    }

    void Begin(DateTimeOffset? now = null)
    {
        Run = new(data, now);
        BeginProcess();
    }

    IEnumerable<string> LinesOf(LogLevel level) => log.Where(line => line.Level == level).Select(static line => line.Text);
}
