/*
 * Checks how FlexValues picks a value from its layers and what it reports on the way. The tests
 * put built-in entries below the server's values, read through the typed getters and count the
 * logged lines. Repeated updates show that reports and notifications don't pile up. The last test
 * does the same for a provider, which holds on to its parsed record between updates.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class FlexValuesTests : ValuesFixture
{
    [Fact]
    public void TheLastLayerThatHasAValueDecides()
    {
        // Before any Setup the caller's default is the answer, and a text without one is empty.
        Assert.Equal((1, "", true), (FlexValues.GetLong("energy", 1), FlexValues.GetString("name"), FlexValues.GetBool("sale", true)));

        // The text "7.0" still reads as the whole number 7, while the empty name counts as no
        // value and lets the built-in "Ford" through.
        SetOnServer(new { energy = "7.0", name = "", sale_now = true, price = new { gems = 3 } });
        FlexValues.Setup(
            BuiltIn(Number("energy", 5), Number("coins", 6), Text("name", "Ford"), Text("price", """{"gems":2}"""), Text("none", "")),
            LoadNimbra());

        Assert.Equal(7, FlexValues.GetLong("energy", 1));
        Assert.Equal(5, FlexValues.GetLong("energy", 1, forceDefault: true));
        Assert.Equal(6, FlexValues.GetLong("coins", 1));
        Assert.Equal("Ford", FlexValues.GetString("name", "other"));
        // A forced default returns the built-in text even when it is empty, and not the caller's
        // "other".
        Assert.Equal("", FlexValues.GetString("none", "other", forceDefault: true));
        // The name is looked up as sale_now: the dot matches an underscore and the hyphen is
        // passed over.
        Assert.True(FlexValues.GetBool("sale.n-ow"));
        Assert.Equal(3, FlexValues.GetObject<Price>("price")?.gems);
    }

    [Theory]
    [InlineData("twelve")]
    [InlineData("1,5")]
    [InlineData("1.5")]
    [InlineData("99999999999999999999")]
    [InlineData("")]
    public void AValueThatCantBeReadLeavesTheOneBelowIt(string text)
    {
        SetOnServer(new { energy = text });
        FlexValues.Setup(BuiltIn(Number("energy", 5)), LoadNimbra());
        Assert.Equal(5, FlexValues.GetLong("energy", 1));
        Assert.False(FlexValues.GetBool("energy"));
        // One error for each of the two reads. The number falls back to the built-in 5, the flag
        // to false.
        Assert.Equal(["Wrong value, switch to default for key: energy", "Wrong value, switch to default for key: energy"], Errors);
    }

    [Fact]
    public void WhatIsLeftOutOfARecordIsReportedOnceWithItsKey()
    {
        SetOnServer(new { price = """{"gems":null,"gem":3,"old":null}""" });
        var nimbra = LoadNimbra();
        FlexValues.Setup(BuiltIn(), nimbra);
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal(0, FlexValues.GetObject<Price>("price")?.gems);
            // A fresh load makes the second round read the record again, which must not repeat the
            // warnings.
            nimbra.ForceUpdate();
            Until(() => nimbra.loaded);
        }

        Assert.Contains("price", Assert.Single(Warnings, static line => line.Contains("null", StringComparison.Ordinal)));
        Assert.Single(Warnings, static line => line.Contains("price", StringComparison.Ordinal) && line.EndsWith(": gem, old", StringComparison.Ordinal));
    }

    [Fact]
    public void ANameThatNothingKnowsIsReportedOnce()
    {
        SetOnServer(new { energy = 6, energy_cots = 7 });
        var nimbra = LoadNimbra();
        FlexValues.Setup(BuiltIn(Number("energy", 5)), nimbra);
        for (var time = 0; time < 2; time++) FlexValues.ForceUpdate();
        // The search for "energy" would also catch a warning about the known key, so a single hit
        // proves that only the misspelt one is reported.
        Assert.Contains("'energy_cots'", Assert.Single(Warnings, static line => line.Contains("energy", StringComparison.Ordinal)));
    }

    [Fact]
    public void SubscribersHearOfEachUpdateOnceAndInTheirOrder()
    {
        var story = "";
        var nimbra = LoadNimbra();
        FlexValues.Setup(nimbra);
        // The same container is set up twice. If it were subscribed to twice, each word of the
        // story would appear twice.
        FlexValues.Setup(BuiltIn(), nimbra);
        FlexValues.onUpdated += () => story += "items ";
        // Sits between the other two to show that a subscriber that throws costs one error and
        // doesn't keep the next from being called.
        FlexValues.onUpdated += static () => throw new InvalidOperationException("broken");
        FlexValues.onUpdated += () => story += "seasons ";

        nimbra.ForceUpdate();
        Until(() => nimbra.loaded);

        Assert.Equal("items seasons ", story);
        Assert.Single(Errors);
    }

    [Fact]
    public void AProviderKeepsItsRecordUntilThereIsABetterOne()
    {
        ExpectFaults("price can't be parsed");
        var nimbra = LoadNimbra();
        FlexValues.Setup(nimbra);
        var provider = new RemoteConfigParameterProvider<Price>("price");
        var heard = new List<int>();
        provider.onUpdated += price => heard.Add(price.gems);
        // Without a value there is still a record, with its fields at their defaults.
        Assert.Equal(0, provider.GetCurrentConfig().gems);

        // Only the first text is a usable record. The broken and the empty one must neither
        // replace the 4 nor notify anyone.
        foreach (var text in new[] { """{"gems":4}""", "{gems", "" })
        {
            SetOnServer(new { price = text });
            nimbra.ForceUpdate();
            Until(() => nimbra.loaded);
        }

        Assert.Equal(4, provider.GetCurrentConfig().gems);
        Assert.Equal([4], heard);
    }
}
