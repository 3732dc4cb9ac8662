/*
 * Plays one season with a seeded player and expects neither complaints from it nor errors in the
 * log.
 */
namespace Kestova.Game.Tests;

/// <summary>The content as it is shipped, played through by the rules alone.</summary>
public sealed class SeasonPlayTests : IDisposable
{
    readonly List<string> errors = [];

    public SeasonPlayTests() => Log.Written += Read;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void EveryLevelIsFinishedAndTheBooksBalance(ulong seed)
    {
        using var player = new Player(seed);
        Assert.Empty(player.Play(seasons: 1));
        // Guards against a run that played no level and so had nothing to complain about.
        Assert.NotEmpty(player.Levels);
        Assert.Empty(errors);
    }

    /// <summary>
    /// Without this, the log would go on calling a finished test.
    /// </summary>
    public void Dispose() => Log.Written -= Read;

    void Read(LogLine line)
    {
        if (line.Level is LogLevel.Error) errors.Add(line.Text);
    }
}
