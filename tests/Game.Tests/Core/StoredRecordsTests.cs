using System.Reflection;
using System.Text.Json.Nodes;

namespace Kestova.Game.Tests.Core;

public sealed class StoredRecordsTests
{
    /// <summary>
    /// The sample has a record of each kind that players' saves hold, under its type, with all its members. Saves are read by these
    /// names, so a renamed member would lose its value without a word.
    /// </summary>
    [Fact]
    public void EveryMemberOfASavedRecordKeepsItsName()
    {
        JsonUtil.CaptureMainThread();
        var sample = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Samples", "stored-records.json")))!.AsObject();
        Assert.All(sample.SelectMany(static mode => mode.Value!.AsObject(), static (mode, record) => (mode.Key, record.Key, record.Value!)), static saved =>
        {
            var (mode, name, record) = saved;
            var type = typeof(DataStorage).Assembly.GetType(name, throwOnError: true)!;
            var stored = typeof(StoredRecordsTests).GetMethod(nameof(ReadAndWrite), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(type).Invoke(null, [record.ToJsonString(), Enum.Parse<JsonUtil.SerializerMode>(mode)]);
            Assert.True(JsonNode.DeepEquals(record, JsonNode.Parse((string)stored!)), $"Saves have {record.ToJsonString()}\nwhich is now {stored}");
        });
    }

    static string ReadAndWrite<T>(string record, JsonUtil.SerializerMode mode) => JsonUtil.Serialize(JsonUtil.Deserialize<T>(record, mode), mode);
}
