/*
 * Checks the currency bar inside the running game: its counters, timers, dimming, level star and
 * the icons that fly to it. The constructor starts the game and waits a second so that the labels
 * have settled before a test reads them. Tests then change the currency systems directly or tap
 * nodes, let time pass and read the labels through Read. CurrencyBarState and FlyingCurrency are
 * called directly where the rule under test is theirs.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class CurrencyBarTests : GameFixture
{
    readonly Node bar;

    public CurrencyBarTests()
    {
        bar = StartGame().Find("Currency bar")!;
        Host.Wait(1);
    }

    static CurrencyManager Currencies => CurrencyManager.instance;

    [Fact]
    public void CountsUpToWhatThePlayerHas()
    {
        Assert.Equal(("100", "100", "100", "1"), (Read("Energy"), Read("Coins"), Read("Gems"), Read("Level")));
        Currencies.coinsSystem.AddCoins(900, default, default);
        Host.Wait(0.2);
        // After 0.2 seconds the label must be on its way between 100 and 1000, not at either end.
        Assert.InRange(int.Parse(Read("Coins")), 101, 999);
        // Coins added during the count must lead it on to the new total, 100 + 900 + 1000.
        Currencies.coinsSystem.AddCoins(1000, default, default);
        Host.Wait(1);
        Assert.Equal("2000", Read("Coins"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TellsWhenTheNextEnergyComesBackAndHowLongItIsEndless()
    {
        Currencies.energySystem.SpendEnergy(1, default, default, default);
        // One unit of energy takes 120 seconds. After 2.5 seconds 117.5 remain, which is shown
        // rounded up as 1:58; waiting 118 more passes the 120 and clears the label.
        Host.Wait(2.5);
        Assert.Equal(("99", "1:58"), (Read("Energy"), Read("Energy", "Time")));
        Host.Wait(118);
        Assert.Equal(("100", ""), (Read("Energy"), Read("Energy", "Time")));

        Currencies.endlessEnergySystem.AddSeconds(60, silent: false);
        Host.Wait(4.5);
        Assert.Equal("00:58", Read("Endless energy", "Left"));
        Host.Wait(60);
        Assert.False(bar.Find("Endless energy")!.Active);
    }

    /// <summary>Each step opens or closes a popup; the bar is undimmed and interactive only when all are closed.</summary>
    [Theory]
    [InlineData("A B x x", "0.35 0.35 0.35 1")]
    [InlineData("A A x", "0.35 0.35 1")]
    [InlineData("A B A x x", "0.35 0.35 0.35 0.35 1")]
    [InlineData("x", "1")]
    public void IsDimmedWhileAPopupIsOpen(string steps, string expected)
    {
        Dictionary<string, Node> popups = new() { ["A"] = new("A"), ["B"] = new("B") };
        // Select is lazy: the steps, and the assertion inside them, run only while string.Join
        // reads the sequence below. Reading it a second time would repeat the steps on the shared
        // state.
        var seen = steps.Split(' ').Select(step =>
        {
            // A name opens that popup and any other step closes the latest one. Opening a popup
            // that is already in the list does not add it twice, so "A A x" is bright again after
            // one close and "A B A" after two. A close with nothing open changes nothing.
            if (popups.TryGetValue(step, out var popup)) CurrencyBarState.SetInactiveTopPanel(popup);
            else CurrencyBarState.SetPreviousState();
            Assert.Equal(CurrencyBar.ColorFactor == 1, CurrencyBar.RaycastTarget);
            // Invariant formatting keeps the decimal point whatever the machine's culture, as the
            // expected strings need.
            return FormattableString.Invariant($"{CurrencyBar.ColorFactor}");
        });
        Assert.Equal(expected, string.Join(' ', seen));
    }

    [Fact]
    public void ThePlayerRisesFromTheStar()
    {
        var star = bar.Find("Level")!;
        var dot = star.Find("Red dot")!;
        Assert.False(dot.Active);
        Host.Tap(star);
        Host.Wait(1);
        var popup = Stage.Root.Find("Player level")!;
        // Passes when the button is missing as well as when it exists but is not live; only a live
        // button yields a non-null value.
        Assert.Null(popup.Find("Level up") is { IsLive: true } node ? node : null);
        Host.PressKey(Key.Escape);
        Host.Wait(1);

        // Adding exactly the target fills the level. The player stays on level 1 until the button
        // is tapped, and the red dot reports it at once.
        Currencies.expSystem.AddExp(Currencies.expSystem.TargetExp, silent: false);
        Assert.True(dot.Active);
        Host.Tap(star);
        Host.Wait(1);
        Host.Tap(popup.Find("Level up")!);
        Host.Wait(1);
        Assert.False(dot.Active);
        Assert.Equal((2, "2"), (Currencies.expSystem.CurrentLevelNum, Read("Level")));
        // The rewards of the new level are put into the rewards box, where they wait for the
        // player.
        Assert.NotEmpty(RewardsBox.GetMainFieldRewards().items);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        Assert.Empty(Errors);
    }

    /// <summary>Icons that fly in one batch report their arrival once.</summary>
    [Theory]
    [InlineData(ConsumableType.coins, 1, 1)]
    [InlineData(ConsumableType.gems, 5, 1)]
    [InlineData(ConsumableType.gems, 0, 0)]
    [InlineData(ConsumableType.experience, 3, 2)]
    [InlineData(ConsumableType.rechargeBooster, 3, 1)]
    public void TellsWhenWhatWasWonHasLanded(ConsumableType type, int count, int expected)
    {
        var (landed, told) = (0, 0);
        var once = new OnceInvokedActionCommand(() => told++);
        // Only the first of these extra targets can take part: its filter accepts GameField, the
        // second wants Shop, and the third accepts any source but has no node to fly to.
        // Experience is expected to land twice in all, the other kinds at most once.
        FlyingCurrency.AddCurrencyAdditionalTarget(ConsumableType.experience, () => bar, static source => source is EnumCurrencySourceType.GameField);
        FlyingCurrency.AddCurrencyAdditionalTarget(ConsumableType.experience, () => bar, static source => source is EnumCurrencySourceType.Shop);
        FlyingCurrency.AddCurrencyAdditionalTarget(ConsumableType.experience, static () => null, static _ => true);
        FlyingCurrency.CreateAndFlyCanvas(type, default, null, 0.1f, count, Land, EnumCurrencySourceType.GameField);
        Host.Wait(0.3);
        // By 0.3 seconds only the booster has reported its arrival; the other icons are still in
        // flight.
        Assert.Equal(type is ConsumableType.rechargeBooster ? 1 : 0, landed);
        Host.Wait(1);
        // The landing callback may run more than once, but the command passes on just the first
        // call, so told never exceeds 1.
        Assert.Equal((expected, Math.Min(expected, 1)), (landed, told));
        Assert.Empty(Errors);

        void Land()
        {
            landed++;
            once.Execute();
        }
    }

    string Read(string name, string? part = null)
    {
        var node = bar.Find(name)!;
        // Takes the first label whose node is not named "Text", within the named part if one is
        // given.
        return (part is null ? node : node.Find(part)!).AllBelow<Label>().First(static label => label.Node.Name is not "Text").Text;
    }
}
