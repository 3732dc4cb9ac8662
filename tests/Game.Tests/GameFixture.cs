using Kestova.Game.Config;
using Kestova.Game.Content;

// Many of the game's systems are static, so one test at a time has the process to itself.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Kestova.Game.Tests;

/// <summary>A process in which the game has just begun, on a stepped clock; the next test finds nothing of it.</summary>
public class GameFixture : IDisposable
{
    readonly List<LogLine> log = [];

    public GameFixture()
    {
        Log.Written += log.Add;
        Host = new();
        EngineEventsHelper.Init();
    }

    public HeadlessHost Host { get; }

    public Stage Stage => Host.Stage;

    /// <summary>The errors logged so far.</summary>
    public IEnumerable<string> Errors => log.Where(static line => line.Level == LogLevel.Error).Select(static line => line.Text);

    public IEnumerable<string> Warnings => log.Where(static line => line.Level == LogLevel.Warning).Select(static line => line.Text);

    public virtual void Dispose()
    {
        Log.Written -= log.Add;
        Host.Dispose();
        EngineEventsHelper.ResetAll();
        Dispatcher.ResetAll();
        Analytics.ResetAll();
        CloudPlatformHelper.ResetAll();
        CdnUrlProvider.ResetAll();
        ValuesContainerNimbra.ResetAll();
        FlexValues.ResetAll();
        DataStorage.ResetAll();
        GC.SuppressFinalize(this);
    }
}
