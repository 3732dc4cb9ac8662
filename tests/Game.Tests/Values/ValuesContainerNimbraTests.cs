/*
 * Checks how values from a remote configuration replace the built-in ones, and when a container
 * counts as loaded. The server answers from ServerFolder, so a test writes its files there before
 * it loads or updates the container. The flags updated and fetchedFromRemote are static, while
 * loaded belongs to one container.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class ValuesContainerNimbraTests : ValuesFixture
{
    /// <summary>
    /// An empty server still answers with success, so the built-in 5 stays and the log holds
    /// "Status=Success". When values arrive, the same words must be missing from the log.
    /// </summary>
    [Theory]
    [InlineData("answers", true, "Status=Success", 7)]
    [InlineData("is empty", false, "Status=Success", 5)]
    [InlineData("fails", false, "told to fail", 5)]
    [InlineData("is broken", false, "holds no JSON object", 5)]
    public void TheServersValuesCountOnlyWhenIt(string state, bool fetched, string reason, long energy)
    {
        if (state == "answers") SetOnServer(new { energy = 7 });
        if (state == "is broken") System.IO.File.WriteAllText(Path.Combine(ServerFolder, "values.json"), "<html>");
        Server.IsFailing = state == "fails";

        var nimbra = LoadNimbra();
        FlexValues.Setup(BuiltIn(Number("energy", 5)), nimbra);

        Assert.Equal((true, fetched, energy), (ValuesContainerNimbra.updated, ValuesContainerNimbra.fetchedFromRemote, FlexValues.GetLong("energy")));
        Assert.Equal(!fetched, Lines.Any(line => line.Contains(reason, StringComparison.Ordinal)));
    }

    [Fact]
    public void ALateServerChangesTheValuesWhenItAnswers()
    {
        SetOnServer(new { energy = 7 });
        Server.Delay = 5;
        StartPlatform();
        var nimbra = new ValuesContainerNimbra();
        bool? loadedAtUpdate = null;
        // Notes the flag while the event is being raised. It is still false then, so a handler
        // can't rely on it.
        nimbra.onUpdated += () => loadedAtUpdate = nimbra.loaded;

        Host.Wait(4.9);
        Assert.Equal((false, 5), (nimbra.loaded, nimbra.GetLong("energy", 5)));
        Host.Wait(0.3);
        Assert.Equal((true, false, 7), (nimbra.loaded, loadedAtUpdate, nimbra.GetLong("energy", 5)));
    }

    [Fact]
    public void ARecordThatWasAnnouncedFollowsTheServer()
    {
        var file = Path.Combine(ServerFolder, "price.json");
        System.IO.File.WriteAllText(file, """{"gems":3}""");
        var nimbra = LoadNimbra();
        nimbra.MapKeyToType(typeof(Price), "price");
        Assert.Equal(3, nimbra.GetObject<Price>("price", default)?.gems);

        System.IO.File.WriteAllText(file, """{"gems":4}""");
        // The new price counts only after an update and a further wait, because records are read
        // on other threads.
        nimbra.ForceUpdate();
        Until(() => nimbra.loaded);
        Assert.Equal(4, nimbra.GetObject<Price>("price", default)?.gems);
    }
}
