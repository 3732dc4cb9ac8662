/*
 * Pins down how JsonUtil writes and reads JSON, by comparing whole texts and object values. Most
 * tests take a SerializerMode, because Default and Fast obey different rules for names, nulls and
 * computed properties. The sample classes at the end are shared by the tests, and the order, names
 * and initial values of their members are part of the expected texts, so a change there has to be
 * carried into the literals above. The last tests cover threads: what happens off the main thread,
 * and where the answer of an asynchronous read arrives.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Kestova.Game.Economy;
using static Kestova.Game.Core.JsonUtil;

namespace Kestova.Game.Tests;

public sealed class JsonUtilTests : GameFixture
{
    public enum Kind
    {
        Plain,
        Rare,
    }

    /// <summary>
    /// Default writes nulls as null, takes the name from JsonPropertyName and adds the computed
    /// Sum, here 3 + 7 = 10. Fast turns a null string or list into an empty one, writes capacity
    /// under its field name and leaves Sum out. Both write the enum as a number and skip the
    /// ignored field.
    /// </summary>
    [Theory]
    [InlineData(SerializerMode.Default, """{"title":null,"cells":null,"kind":1,"drops":3,"secret":7,"next":null,"Sum":10}""")]
    [InlineData(SerializerMode.Fast, """{"title":"","cells":[],"kind":1,"capacity":3,"secret":7,"next":null}""")]
    public void WritesWhatTheModeTakesInTheOrderOfItsDeclaration(SerializerMode mode, string expected) =>
        Assert.Equal(expected, Serialize(new Crate { kind = Kind.Rare, capacity = 3 }, mode));

    /// <summary>
    /// Default matches "KIND" without regard to case, takes an enum by name and turns the number 12
    /// into the text "12". To Fast "drops" is an unknown key, so the 9 is passed over and capacity
    /// stays 5. Whole values in other notations count as integers: 5.0, and 50e-1, which is 5.
    /// </summary>
    [Theory]
    [InlineData(SerializerMode.Default, """{"drops":"5","KIND":"rare","unknown":{"a":[1]},"title":12}""", "12")]
    [InlineData(SerializerMode.Fast, """{"capacity":5,"kind":1,"unknown":{"a":[1]},"drops":9}""", "kept")]
    [InlineData(SerializerMode.Default, """{"drops":5.0,"kind":1.0}""", "kept")]
    [InlineData(SerializerMode.Fast, """{"capacity":50e-1,"kind":"1"}""", "kept")]
    public void ReadsWhatItKnowsAndKeepsTheRest(SerializerMode mode, string text, string title)
    {
        var crate = Deserialize<DefaultCrate>(text, mode)!;
        // The 4 in late comes from the initializer and "kept" from the constructor, so this also
        // proves that absent keys leave both untouched.
        Assert.Equal((5, Kind.Rare, title, 4), (crate.capacity, crate.kind, crate.title, crate.late));
    }

    [Theory]
    [InlineData(SerializerMode.Default)]
    [InlineData(SerializerMode.Fast)]
    public void TakesAPriceInItsShortForm(SerializerMode mode)
    {
        var text = Serialize(new ItemPack("coins", 100), mode);
        Assert.Equal("""{"s":"coins","x":100}""", text);
        Assert.Equal(100, Deserialize<ItemPack>(text, mode)!.x);
    }

    [Fact]
    public void TheGeneralModeKeepsEveryShape()
    {
        // The text is compared whole after the round trip, so the dictionary order z, a, m, the
        // unescaped "ä<" and the form of dates and spans must all survive. 3000000000 is beyond
        // the range of int and therefore has to come back as a long.
        const string text = """{"cells":[["a","b","c"],["d","e","f"]],"counts":{"z":1,"a":2,"m":3},"kind":"Rare","byKind":{"Rare":0.5},"since":"2026-01-05T10:03:12Z","wait":"1.02:03:04","any":{"whole":3000000000,"half":0.5,"yes":true,"list":["ä<"],"none":null}}""";
        var shapes = Deserialize<Shapes>(text, SerializerMode.Default)!;
        Assert.Equal("f", shapes.cells[1, 2]);
        Assert.Equal(3000000000L, shapes.any["whole"]);
        Assert.Equal(DateTimeKind.Utc, shapes.since.Kind);
        Assert.Equal(text, Serialize(shapes, SerializerMode.Default));
    }

    /// <summary>
    /// Nulls vanish but zeros stay: title, cells and next are gone, while kind and drops are
    /// written as 0.
    /// </summary>
    [Fact]
    public void LeavesNullsOutWhenAsked() =>
        Assert.Equal("""{"kind":0,"drops":0,"secret":7,"Sum":7}""", Serialize(new Crate(), SerializerMode.Default, NullValueHandling.Ignore));

    [Theory]
    [InlineData(SerializerMode.Default)]
    [InlineData(SerializerMode.Fast)]
    public void KeepsANullOnlyWhereOneIsDeclared(SerializerMode mode)
    {
        // The text also holds a comment and a trailing comma, which both modes have to accept.
        const string text = """
            {
                "amount": null, "name": null, "own": null, "note": null, "unknown": null, "late": 2,
                "tiles": [null, {"name": "a", "amount": null}, null], "chests": [null, {"tiles": [null]}, /* last */ null],
                "numbers": [null, 3, null,], "names": {"a": null, "b": {"amount": null}}, "rows": [null, [null, 4], []]
            }
            """;
        var shelf = Deserialize<Shelf>(text, mode)!;
        // A null for a member declared without a question mark counts as absent, so the initial
        // values 5, "shelf" and 9 remain.
        Assert.Equal((5, "shelf", 9, 2), (shelf.amount, shelf.name, shelf.own.capacity, shelf.late));
        // The array is declared with nullable elements and keeps its nulls in place; chests and
        // numbers are not, so their nulls are dropped and the lists get shorter.
        Assert.Equal([null, 5, null], shelf.tiles.Select(static tile => tile?.amount));
        Assert.Equal([null], Assert.Single(shelf.chests).tiles);
        Assert.Equal(3, Assert.Single(shelf.numbers));
        // What follows is asked of the general mode alone: a nullable string that becomes null,
        // dictionaries, nested lists and a list at the top level.
        if (mode is SerializerMode.Fast) return;
        Assert.Null(shelf.note);
        Assert.Equal(5, Assert.Single(shelf.names).Value.amount);
        Assert.Equal([[4], []], shelf.rows);
        Assert.Equal("a", Assert.Single(Deserialize<List<Shelf>>("""[null,{"name":"a"}]""", mode)!).name);
    }

    /// <summary>
    /// Null elements are dropped, so [null,"b"] counts 1, and both "null" and an empty text give an
    /// empty array instead of null. Without the wrapper the fast mode rejects a list at the top
    /// level.
    /// </summary>
    [Theory]
    [InlineData("""["a","b"]""", 2)]
    [InlineData("""[null,"b"]""", 1)]
    [InlineData("null", 0)]
    [InlineData("", 0)]
    public void AWrapperCarriesLists(string text, int count)
    {
        Assert.Equal(count, Deserialize<string[]>(text, SerializerMode.FastWithWrapper)!.Length);
        Assert.Throws<JsonException>(() => Deserialize<string[]>("[]", SerializerMode.Fast));
    }

    [Theory]
    [InlineData("{\"capacity\":")]
    [InlineData("[1]")]
    [InlineData("{\"capacity\":\"many\"}")]
    [InlineData("{\"capacity\":5.5}")]
    public void BrokenTextIsAnError(string text)
    {
        Assert.Throws<JsonException>(() => Deserialize<Crate>(text, SerializerMode.Fast));
        // The key is renamed because Default knows this field as "drops". Under "capacity" the bad
        // values would be skipped as unknown and no exception would come.
        Assert.Throws<JsonException>(() => Deserialize<Crate>(text.Replace("capacity", "drops", StringComparison.Ordinal), SerializerMode.Default));
    }

    /// <summary>
    /// A "$type" entry has to remain plain data: the exact type check fails if the reader builds
    /// the class named there.
    /// </summary>
    [Fact]
    public void TextFromOutsideCreatesNoTypes()
    {
        const string text = """{"a":{"$type":"System.IO.FileInfo, System.Private.CoreLib","fileName":"x"}}""";
        var value = Deserialize<Dictionary<string, object>>(text, SerializerMode.Default)!["a"];
        Assert.IsType<Dictionary<string, object>>(value);
    }

    /// <summary>
    /// The anonymous type has a property without a setter or JsonInclude. The fast mode must throw
    /// and name the attribute, rather than silently write an object without the value.
    /// </summary>
    [Fact]
    public void TheFastModeRefusesARecordThatItWouldLose() =>
        Assert.Contains(
            "[JsonInclude]",
            Assert.Throws<NotSupportedException>(() => Serialize(new { Coins = 7 }, SerializerMode.Fast)).Message,
            StringComparison.Ordinal);

    [Fact]
    public void TheFastModeWorksOnTheMainThreadOnly()
    {
        var text = "";
        var other = new Thread(() => text = Serialize(new Crate(), SerializerMode.Fast));
        other.Start();
        other.Join();
        // "drops" proves that the general converter did the work, since the fast one would have
        // written "capacity". Join comes first, so the text is complete when it is read here.
        Assert.Contains("\"drops\"", text, StringComparison.Ordinal);
        Assert.Equal("[JsonUtil] Serialize<Crate> off the main thread, using the general converter", Assert.Single(Warnings));
    }

    [Theory]
    [InlineData("""{"drops":5}""", 5, 0)]
    [InlineData("{", null, 1)]
    public void ReadsInTheBackgroundAndAnswersOnTheMainThread(string text, int? expected, int errors)
    {
        var answers = new List<(int? Capacity, bool IsMainThread)>();
        DeserializeAsync<Crate>(text, crate => answers.Add((crate?.capacity, IsMainThread)));
        // Nothing may be answered before a frame runs. The loop below pumps frames on this thread
        // until the callback has come, for at most 20 seconds; broken text is answered too, with
        // null and one logged error.
        Assert.Empty(answers);
        Assert.True(SpinWait.SpinUntil(() => { Host.Frames(); return answers.Count > 0; }, TimeSpan.FromSeconds(20)));
        Assert.Equal((expected, true), Assert.Single(answers));
        Assert.Equal(errors, Errors.Count(static line => line.StartsWith("Can't Deserialize to Crate\n{\n", StringComparison.Ordinal)));
    }

    public class Crate
    {
        public string? title;
        public List<string>? cells;
        public Kind kind;
        [JsonPropertyName("drops")] public int capacity;
        /// <summary>
        /// Private, yet written in both modes because of JsonInclude.
        /// </summary>
        [JsonInclude] int secret { get; set; } = 7;
        public Crate? next;
        [JsonIgnore] public int hidden = 1;

        public int Sum => capacity + secret;
    }

    public sealed class DefaultCrate : Crate
    {
        public int late = 4;

        public DefaultCrate() => title = "kept";
    }

    public sealed class Shelf
    {
        public int amount = 5;
        public string name = "shelf";
        public Crate own = new() { capacity = 9 };
        public string? note = "none yet";
        public int late;
        public Shelf?[] tiles = [];
        public List<Shelf> chests = [];
        public int[] numbers = [];
        public Dictionary<string, Shelf> names = [];
        public List<int[]> rows = [];
    }

    public sealed class Shapes
    {
        public string[,] cells = new string[0, 0];
        public Dictionary<string, int> counts = [];
        /// <summary>
        /// The attribute makes this member appear as "Rare", whereas the same enum in Crate is
        /// written as 1.
        /// </summary>
        [JsonConverter(typeof(JsonStringEnumConverter))] public Kind kind;

        public Dictionary<Kind, float> byKind { get; set; } = [];

        public DateTime since;
        public TimeSpan wait;
        public Dictionary<string, object> any = [];
    }
}
