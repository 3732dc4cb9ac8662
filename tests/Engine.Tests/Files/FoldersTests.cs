/*
 * Checks when the game's folders are created, which of them are deleted on Dispose, and what
 * happens where a folder can't be made. Most tests work inside a TestFolder, which Dispose
 * removes. Folders given by path stay, while those made for one run go.
 */
namespace Kestova.Engine.Tests;

public sealed class FoldersTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void FoldersAppearWhenTheyAreUsedAndStayUnlessTheyAreForOneRun()
    {
        using (var kept = Folders.Inside(folder["player"]))
        {
            Assert.False(Directory.Exists(folder["player"]));
            // Reading Cache must have created the folder, as WriteAllText doesn't create one.
            File.WriteAllText(Path.Combine(kept.Cache, "values.json"), "{}");
            Assert.StartsWith(folder["player"], kept.Pictures, StringComparison.Ordinal);
        }

        Assert.Single(Directory.GetFiles(folder["player"], "values.json", SearchOption.AllDirectories));

        string passing;
        using (var host = new HeadlessHost())
        {
            passing = host.Stage.Folders.Data;
            File.WriteAllText(Path.Combine(host.Stage.Folders.Cache, "values.json"), "{}");
        }

        Assert.False(Directory.Exists(passing));
    }

    [Fact]
    public async Task AWorkerThatStillWritesAtTheEndDoesNotKeepAFolderFromBeingDeleted()
    {
        // The path is read before Dispose, so that the test can look for the folder afterwards.
        var folders = Folders.CreateTemporary();
        var data = folders.Data;
        using var begun = new ManualResetEventSlim();
        var worker = Task.Run(() =>
        {
            for (var file = 0; file < 2000 && Directory.Exists(data); file++)
            {
                // Writes fail once the folder is gone. Guard has to catch that, or awaiting the
                // worker would fail the test.
                Log.Guard(() => File.WriteAllText(Path.Combine(data, $"{file}"), ""), "Writing");
                begun.Set();
            }
        }, TestContext.Current.CancellationToken);
        // Makes sure that the worker is running, so that the deletion competes with new files.
        begun.Wait(TestContext.Current.CancellationToken);

        folders.Dispose();

        await worker;
        Assert.False(Directory.Exists(data));
    }

    [Fact]
    public void ACacheThatCannotBeUsedIsReplacedForOneRun()
    {
        // A file lies where the cache folder should be, so that folder can't be created and Cache
        // has to lead elsewhere.
        File.WriteAllText(folder["cache"], "");
        string cache;
        using (var folders = Folders.Inside(folder.Path)) File.WriteAllText(Path.Combine(cache = folders.Cache, "values.json"), "{}");
        Assert.False(Directory.Exists(cache));
    }

    [Fact]
    public void ThePlayersFoldersLieWhereTheSystemWantsThem()
    {
        using var folders = Folders.Of("CobbleFord test");
        var (data, cache) = (folders.Data, folders.Cache);
        // Delete throws for a folder that is missing or not empty. It therefore proves that
        // reading the properties created both, and it also tidies up the real user folders.
        Directory.Delete(data);
        Directory.Delete(cache);

        Assert.NotEqual(data, cache);
        Assert.All([data, cache, folders.Pictures], folder => Assert.True(Path.IsPathFullyQualified(folder)));
    }

    [Fact]
    public void AFolderThatCannotBeMadeIsNamedInOneClearError()
    {
        File.WriteAllText(folder["file"], "");

        var refusal = Assert.Throws<UnusableFolderException>(() => new HeadlessHost(data: folder["file"]));

        Assert.Contains(folder["file"], refusal.Message, StringComparison.Ordinal);
        Assert.DoesNotContain('\n', refusal.Message);
        // A refused start must not stop the next host from starting.
        using var host = new HeadlessHost();
    }
}
