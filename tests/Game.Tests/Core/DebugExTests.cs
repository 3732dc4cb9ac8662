/*
 * Checks which lines get through the log's filters. SetDebugParams takes a level and a list of
 * modules to silence, and CheckInitialized puts them into effect, so both come before the first
 * line. The tests then compare what arrived in Lines or Errors.
 */
namespace Kestova.Game.Tests;

public sealed class DebugExTests : GameFixture
{
    [Theory]
    [InlineData("", 3)]
    [InlineData("loud", 3)]
    [InlineData("7", 3)]
    [InlineData("warning", 2)]
    [InlineData("1", 1)]
    [InlineData("None", 0)]
    public void AStoredLevelHoldsForEveryLine(string level, int lines)
    {
        // The error is allowed rather than expected, since level None keeps it out too. Level 1
        // lets errors through, 2 adds warnings, and an unknown name or number gives everything.
        AllowFaults("[IAP] an error");
        DebugEx.SetDebugParams(level, "");
        DebugEx.CheckInitialized();
        DebugEx.Log(LogModule.IAP, "a line");
        Log.Warning("a warning");
        DebugEx.LogError(LogModule.IAP, "an error");
        Assert.Equal(lines, Lines.Count);
    }

    [Fact]
    public void AModuleThatIsSwitchedOffOnlyReportsErrors()
    {
        ExpectFaults("[IAP] no price");
        // Names are trimmed and matched without regard to case. Entries that fit no module are
        // passed over.
        DebugEx.SetDebugParams("", "FTUE, iap ,12000,no module");
        DebugEx.CheckInitialized();
        Assert.Equal([LogModule.FTUE, LogModule.IAP], Enum.GetValues<LogModule>().Where(static module => !DebugEx.GetModuleLogging(module)));

        DebugEx.LogWarning(LogModule.IAP, "silent");
        // The line shows the inner exception's message, without the wrapper.
        DebugEx.LogException(LogModule.IAP, new ParsingException(new FormatException("no price")));
        DebugEx.LogWarningFormat(LogModule.Offers, "{0} of {1}", 1, 2.5);
        // A broken format must not throw out of a log call. The text is kept as it stands and its
        // arguments follow in brackets.
        DebugEx.LogFormat(LogModule.Offers, "{broken", 1);
        Assert.Equal(["[IAP] no price", "[Offers] 1 of 2.5", "[Offers] {broken (1)"], Lines);
    }

    [Fact]
    public void AnUnexpectedStateIsMarked()
    {
        Log.Error(new InfoException("no item"));
        Assert.Equal("[INFO] no item", Assert.Single(Errors));
    }
}
