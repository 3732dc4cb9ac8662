using System.Text.Json;
using Kestova.Game.Values;
using Kestova.Services;
using static Kestova.Game.Values.ValuesContainerDefaultType;

namespace Kestova.Game.Tests;

/// <summary>A game whose built-in values, server and files on the network are what a test makes them.</summary>
public abstract class ValuesFixture : GameFixture
{
    protected ValuesFixture()
    {
        AllowFaults("has no built-in default");
        Directory.CreateDirectory(ServerFolder);
        Server = new(ServerFolder);
        Stage.Web.HandlerOverride = Files;
    }

    protected LocalRemoteConfiguration Server { get; }

    protected FileServer Files { get; } = new();

    protected string ServerFolder => Path.Combine(Stage.Folders.Data, "server");

    protected static ValuesContainerDefault BuiltIn(params ValuesContainerDefaultEntry[] entries) => new(new() { entries = entries });

    protected static ValuesContainerDefaultEntry Text(string key, string text) =>
        new() { type = ValuesContainerDefaultType.String, key = key, stringValue = text };

    protected static ValuesContainerDefaultEntry Number(string key, long number) => new() { type = Long, key = key, longValue = number };

    protected static ValuesContainerDefaultEntry File(string key, string? copy = null) =>
        new() { type = Cdn, key = key, stringValue = FileServer.Address + key, textAssetValue = copy };

    protected void SetOnServer(object values) => System.IO.File.WriteAllText(Path.Combine(ServerFolder, "values.json"), JsonSerializer.Serialize(values));

    protected void StartPlatform(bool isUnavailable = false) =>
        CloudPlatformHelper.Start(new LocalCloudPlatform { RemoteConfiguration = Server, IsUnavailable = isUnavailable });

    /// <summary>Loads the layer of remote values and waits for its first result.</summary>
    protected ValuesContainerNimbra LoadNimbra()
    {
        var container = new ValuesContainerNimbra();
        if (!CloudPlatformHelper.isReady) StartPlatform();
        Until(() => container.loaded);
        return container;
    }

    /// <summary>Resets the game's static state, keeping the files of the previous run.</summary>
    protected static void StartAgain()
    {
        FlexValues.ResetAll();
        CloudPlatformHelper.ResetAll();
        Outside.ResetAll();
        ValuesContainerNimbra.ResetAll();
    }

    /// <summary>Records are read on other threads, in real time, which the stepped clock doesn't know.</summary>
    protected void Until(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        Host.Frames();
        return condition();
    }, TimeSpan.FromSeconds(20)));

    /// <summary>Reads a record itself, which takes as long as it needs to be sure that what was announced before has been read too.</summary>
    protected void FinishReadingAhead()
    {
        var isRead = false;
        JsonUtil.DeserializeAsyncByType("{}", typeof(Price), _ => isRead = true);
        Until(() => isRead);
    }

    protected sealed record Price : ICheckedRecord
    {
        public int gems { get; init; }

        public string? FindFault() => gems < 0 ? "costs less than nothing" : null;
    }
}
