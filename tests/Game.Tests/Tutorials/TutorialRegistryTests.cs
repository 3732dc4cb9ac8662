/*
 * Checks which tutorials the registry switches on from the remote list, and how the manager
 * reports starts and completions out of turn. Both log errors instead of throwing, so the tests
 * compare the logged texts along with the resulting state.
 */
using Kestova.Game.Tutorials;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class TutorialRegistryTests : ValuesFixture
{
    /// <summary>
    /// An unknown name is reported and the rest of the list still counts. Names are case-sensitive,
    /// and a number is refused.
    /// </summary>
    [Theory]
    [InlineData("""{"ftueList":["FirstV2","Dancing","Storage"]}""", EnumFtue.FirstV2 | EnumFtue.Storage, "There is no suitable value for: Dancing")]
    [InlineData("""{"ftueList":["firstv2","262144"]}""", EnumFtue.None, "There is no suitable value for: firstv2", "There is no suitable value for: 262144")]
    [InlineData("{}", EnumFtue.None, "Active ftue list has no data.")]
    [InlineData(null, EnumFtue.None, "Active ftue list has no data.")]
    public void KnowsWhatIsOn(string? value, EnumFtue expected, params string[] errors)
    {
        AllowFaults("'ftue_registry' has no built-in default");
        FlexValues.Setup(BuiltIn(value is null ? [] : [Text("ftue_registry", value)]));
        var registry = new FTUERegistry();
        registry.Init();
        // The flags that are on are joined into one value, so a single comparison also catches
        // extra ones.
        Assert.Equal(expected, Enum.GetValues<EnumFtue>().Where(registry.IsFTUEOn).Aggregate(EnumFtue.None, static (all, one) => all | one));
        Assert.Equal(errors, Errors.Select(static error => error.Replace("[FTUE] ", "", StringComparison.Ordinal)));
    }

    [Fact]
    public void LetsOneRunAtATime()
    {
        var manager = new FTUEManager();
        manager.CompleteFtue(EnumFtue.Storage);
        manager.StartFtue(EnumFtue.Bubbles);
        manager.StartFtue(EnumFtue.Storage);
        // The later start wins despite the logged error.
        Assert.Equal(EnumFtue.Storage, manager.activeFtue);
        Assert.Collection(
            Errors,
            static error => Assert.EndsWith("Completion wrong FTUE: None -> Storage", error, StringComparison.Ordinal),
            static error => Assert.EndsWith("Starting FTUE while another is active: Bubbles -> Storage", error, StringComparison.Ordinal));
    }
}
