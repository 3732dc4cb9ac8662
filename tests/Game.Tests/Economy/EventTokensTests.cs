/*
 * Checks that event tokens are counted only between SetupAvailableEventToken and
 * SetEventUnavailable. The three events of the token system write to one list, which shows both
 * what was accepted and in which order listeners hear of it.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class EventTokensTests : ContentFixture
{
    [Fact]
    public void CountOnlyWhileAnEventTakesThem()
    {
        var tokens = CurrencyManager.instance.eventTokenSystem;
        var calls = new List<string>();
        tokens.onEventTokensUpdated += balance => calls.Add($"has {balance}");
        tokens.onEventTokensEarned += (amount, source) => calls.Add($"{amount} from {source}");
        tokens.onEventTokensSpent += amount => calls.Add($"spent {amount}");

        // No event is set up yet, so these five tokens are dropped and nothing is raised.
        tokens.AddEventTokens(5, EventTokenEarnData.CurrencySource.orders);
        Assert.Empty(calls);
        EventTokenDistributionController.SetupAvailableEventToken(new(null, null, "token"));
        tokens.AddEventTokens(5, EventTokenEarnData.CurrencySource.orders);
        tokens.SpendEventTokens(1);
        EventTokenDistributionController.SetEventUnavailable();
        tokens.SpendEventTokens(1);
        // The change is announced before the new balance. The spending after SetEventUnavailable
        // leaves no trace, so the balance stays at 5 - 1 = 4.
        Assert.Equal(["5 from orders", "has 5", "spent 1", "has 4"], calls);
        // ResetAmount returns the old balance and stores 0. It runs before the read beside it, and
        // the default of -1 would reveal a missing key.
        Assert.Equal((4, 0), (tokens.ResetAmount(), DataStorage.GetInt(EventTokenSystem.EVENT_TOKENS_AMOUNT_KEY, false, -1)));
    }
}
