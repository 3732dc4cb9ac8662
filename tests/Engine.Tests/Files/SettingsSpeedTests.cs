/*
 * Saves 20,000 keys once and then limits the processor time that loading them takes. The time is
 * that of the whole process, hence the collection that runs alone.
 */
namespace Kestova.Engine.Tests;

[Collection<RunAlone>]
public sealed class SettingsSpeedTests
{
    /// <summary>It counts processor time, since a busy machine makes everything last longer.</summary>
    [Fact]
    public void TwentyThousandKeysLoadAtOnce()
    {
        using var folder = new TestFolder();
        using (var settings = new Settings(folder.Path))
        {
            for (var i = 0; i < 20_000; i++) settings.SetString($"a key of usual length {i}", $"{{\"item\":{i},\"place\":\"7:4\"}}");
            settings.Save();
        }

        // The fastest of five counts, which leaves out runs slowed by compilation or garbage
        // collection.
        var best = Enumerable.Range(0, 5).Min(_ =>
        {
            var before = Environment.CpuUsage.TotalTime;
            using var settings = new Settings(folder.Path);
            // The time is taken before settings is disposed, so closing isn't measured.
            return Environment.CpuUsage.TotalTime - before;
        });
        Assert.InRange(best.TotalMilliseconds, 0, 100);
    }
}
