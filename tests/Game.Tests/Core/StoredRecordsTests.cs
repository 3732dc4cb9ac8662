/*
 * Sends sample records through the present classes and compares the JSON that comes out with the
 * JSON that went in. A renamed or missing member shows up as a difference, and a renamed class as
 * a failed type lookup. Player records go through JsonUtil, the server's state through a real
 * Backend on a temporary folder.
 */
using System.Reflection;
using System.Text.Json.Nodes;
using Kestova.LocalServer;

namespace Kestova.Game.Tests.Core;

/// <summary>
/// Saves are read by the names of members, so a renamed one would lose its value without a word. The samples have a record of each kind
/// that is saved, with all its members.
/// </summary>
public sealed class StoredRecordsTests
{
    static readonly string samples = Path.Combine(AppContext.BaseDirectory, "Samples");

    [Fact]
    public void EveryMemberOfAPlayersSaveKeepsItsName()
    {
        // No game fixture runs here, so the main thread has to be made known before the fast mode
        // can be used.
        JsonUtil.CaptureMainThread();
        var modes = Read(Path.Combine(samples, "stored-records.json")).AsObject();
        // The sample file nests mode, full type name and record, in that order.
        Assert.All(modes.SelectMany(static mode => mode.Value!.AsObject(), static (mode, record) => (mode.Key, record.Key, record.Value!)), static saved =>
        {
            var (mode, name, record) = saved;
            var type = typeof(DataStorage).Assembly.GetType(name, throwOnError: true)!;
            // The type is known just as text, so the generic helper is closed over it by
            // reflection.
            var stored = typeof(StoredRecordsTests).GetMethod(nameof(ReadAndWrite), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(type).Invoke(null, [record.ToJsonString(), Enum.Parse<JsonUtil.SerializerMode>(mode)]);
            AssertSame(record, JsonNode.Parse((string)stored!)!);
        });
    }

    [Fact]
    public void EveryMemberOfTheServersStateKeepsItsName()
    {
        var folder = Directory.CreateTempSubdirectory("cobble-ford-test-").FullName;
        var file = Path.Combine(folder, "game.json");
        File.Copy(Path.Combine(samples, "Server", "game.json"), file);
        // The fixed clock keeps passing time out of the state, and the file is compared after the
        // server has been disposed.
        using (var server = new Backend(folder, static () => new(2026, 12, 1, 9, 0, 0, DateTimeKind.Utc))) _ = server.Game;
        AssertSame(Read(Path.Combine(samples, "Server", "game.json")), Read(file));
        Folders.Delete(folder);
    }

    static string ReadAndWrite<T>(string record, JsonUtil.SerializerMode mode) => JsonUtil.Serialize(JsonUtil.Deserialize<T>(record, mode), mode);

    static JsonNode Read(string file) => JsonNode.Parse(File.ReadAllText(file))!;

    /// <summary>
    /// DeepEquals ignores the order of members in an object, but not the order of array elements.
    /// </summary>
    static void AssertSame(JsonNode saved, JsonNode now) =>
        Assert.True(JsonNode.DeepEquals(saved, now), $"Saves have {saved.ToJsonString()}\nwhich is now {now.ToJsonString()}");
}
