/*
 * The daily challenge is played with small amounts whose sums tell which rewards were paid. Start
 * launches the game and notes the coin balance, Earn turns experience into challenge progress, and
 * Won gives the coins gained since. Tests then claim by hand, let the day run out or restart the
 * game. After a restart they call StartGame directly, because Start would take a new balance and
 * hide what was paid in between.
 */
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests.Events;

public sealed class DailyChallengeTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// The thresholds are totals: 10 pays 1 coin and 20 pays 10. Beyond that, each further 5 pays a
    /// repeatable reward, first the predefined 1000 and then 10000 from the pool. The powers of ten
    /// keep the rewards apart in a sum.
    /// </summary>
    const string Config = """
        {"records": [{"id": "dc_first_steps", "randomChestId": "random_chest_picnic",
          "goals": [{"currencyRequired": 10, "reward": {"s": "coins", "x": 1}}, {"currencyRequired": 20, "reward": {"s": "coins", "x": 10}}],
          "repeatableGoal": {"currencyRequired": 5, "rewardsPredefined": [{"s": "coins", "x": 1000}],
            "rewardsPool": [{"s": "coins", "x": 10000}]}}]}
        """;

    /// <summary>
    /// The single drop with the only weight makes the outcome certain: 100 coins.
    /// </summary>
    const string Chest = """
        {"title": "ui_random_chest_picnic", "content": [{"item": {"s": "coins", "x": 1}, "dropChance": [{"amount": 100, "weight": 1}]}]}
        """;

    /// <summary>The offers need the built-in chests to be in the pool.</summary>
    const string Chests = $$$"""
        {"records": {"random_chest_picnic": {{{Chest}}}, "random_chest_garden": {{{Chest}}},
          "random_chest_river": {{{Chest}}}, "random_chest_moon": {{{Chest}}} }}
        """;

    static readonly TimeSpan day = TimeSpan.FromDays(1);

    GameSetup player = new()
    {
        Level = 8,
        PlayerLevel = 15,
        DailyChallenge = true,
        Values = { ["daily_challenge_config"] = Config, ["random_chests_pool"] = Chests },
    };

    /// <summary>
    /// The field belongs to the test and not to the game, so it keeps its value over a Restart.
    /// </summary>
    int startCoins;

    int Won => CurrencyManager.instance.coinsSystem.balance - startCoins;

    DailyChallengeInitializer Challenge => Stage.Root.GetBelow<DailyChallengeInitializer>()!;

    [Fact]
    public void ThePopupPaysGoalsThenTheChestThenTheBonusAndTheNextDayBeginsAnew()
    {
        Start();
        Assert.True(Stage.Root.GetBelow<DailyChallengePopup>()!.IsShown);
        // 27 reaches both goals and one repeatable step at 25, which with the chest makes 1 + 10 +
        // 1000 + 100 = 1111.
        Earn(27);
        // The main reward is claimed while the goals are still uncollected, and that must pay
        // nothing.
        Challenge.Claim(DailyChallengeSave.MAIN_REWARD_IDX, Challenge.Node);
        Assert.Equal(0, Won);

        // The running totals fix the order of payment: the goal of 10 coins, the goal of 1, the
        // repeatable 1000 and last the chest's 100.
        foreach (var (button, won) in ((string, int)[])[("Collect", 10), ("Collect", 11), ("Collect", 1011), ("Open", 1111)])
        {
            Host.Tap(button);
            Pass(2);
            Assert.Equal(won, Won);
        }
        Host.ClosePopups();

        // All was collected by hand, so the end of the day adds no coins. It begins attempt 2 with
        // no progress and sends one completion report.
        Host.StayAway(day);
        Pass(2);
        Assert.Equal((1111, 2, 0), (Won, Challenge.save.Data.attempt, Challenge.save.Data.currency));
        Assert.Contains("manual", Assert.Single(Stage.Events("activity_complete")).ToString());
    }

    [Fact]
    public void AClaimAtTheBoardSurvivesAKillDuringItsFlight()
    {
        Start();
        Host.GoToBoard();
        Earn(12);
        Host.Tap(Challenge.widget!.Node.Find("Icon")!);
        Pass(1);
        Assert.True(Stage.Root.GetBelow<DailyChallengePopup>() is { IsShown: true } && Won == 0);
        Host.ClosePopups();

        // The kill follows the tap at once, with no time for the coins to fly. The coin must be
        // there after the restart and the goal no longer claimable, while the progress of 12
        // stays.
        Host.Tap(Challenge.widget.Node.Find("Claim")!);
        Restart(isKilled: true);
        StartGame(player);
        Assert.Equal((1, 12, false), (Won, Challenge.save.Data.currency, Challenge.progressManager.hasRewardsForClaim));
    }

    [Theory]
    [InlineData("popup open")]
    [InlineData("game closed")]
    [InlineData("date unreadable")]
    public void WhatIsReachedIsPaidOnceAtTheEnd(string how)
    {
        Start();
        // 36 reaches 10, 20, 25, 30 and 35. With the chest that is 1 + 10 + 100 + 1000 + 2 * 10000
        // = 21111.
        Earn(36);
        if (how is "popup open")
        {
            Host.StayAway(day);
            Pass(2);
            Assert.False(OpenedPopupTracker.anyPopupsOpened);
        }
        else
        {
            // The assignment inside the text damages the end date and names the expected fault in
            // one step. SaveState must follow, or the restart would not read the changed date.
            if (how is "date unreadable") ExpectFaults($"Saved date has error: {Challenge.save.Data.endDate = "never"}");
            Challenge.save.SaveState();
            // An unreadable date gets no time away, so the date alone must end the challenge.
            Restart(how is "game closed" ? 3 * day : default);
            StartGame(player);
        }
        Assert.Equal(21111, Won);
        // A second start after a kill must neither pay again nor bring back the old progress.
        Restart(isKilled: true);
        StartGame(player);
        Assert.Equal((21111, true, 0), (Won, Challenge.save.IsActive, Challenge.save.Data.currency));
    }

    /// <summary>
    /// Goals and chest make 111 and are paid in all rows. A step of 0 or a missing repeatable goal
    /// adds nothing, while a missing pool still leaves the predefined 1000. Replacing a key's name
    /// is what makes that part missing.
    /// </summary>
    [Theory]
    [InlineData("\"currencyRequired\": 5", "\"currencyRequired\": 0", 111)]
    [InlineData("rewardsPool", "nothing", 1111)]
    [InlineData("repeatableGoal", "nothing", 111)]
    public void ABrokenRepeatableGoalStopsPaying(string part, string replacement, int won)
    {
        player = player with { Values = new(player.Values) { ["daily_challenge_config"] = Config.Replace(part, replacement) } };
        Start();
        Earn(36);
        Restart(day);
        StartGame(player);
        Assert.Equal(won, Won);
    }

    [Fact]
    public void ItOpensWithItsLevel()
    {
        // Level 7 is one short of the challenge, so the ten points earned there must not count
        // once level 8 opens it.
        player = player with { Level = 7 };
        Start();
        Earn(10);
        Assert.Null(Challenge.widget);
        ProfileStorage.numLevels++;
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.EnteredHomeTab);
        Pass(1);
        Assert.Equal((true, 0), (Stage.Root.GetBelow<DailyChallengePopup>()!.IsShown, Challenge.save.Data.currency));
    }

    [Fact]
    public void EveryDayHasItsOwnPayableChallengeAlsoInTenYears()
    {
        // 3653 days are ten years with their leap days. No config is passed, so the built-in
        // challenges are tested.
        Restart(3653 * day);
        StartGame(new() { Level = 12, DailyChallenge = true });
        var variants = new HashSet<string>();
        for (var days = 0; days < 7; days++)
        {
            var record = Challenge.save.Data.record;
            // Add returns false for an id seen before, so seven days in a row need seven different
            // challenges.
            Assert.True(Challenge.save.IsActive && variants.Add(record.id));
            Assert.NotNull(ResourcesPack.randomChestsPoolConfig!.GetConfigById(record.randomChestId));
            Assert.All(record.goals, static goal => Assert.True(goal.reward.CheckIfEligible()));
            Host.StayAway(day);
            Pass(1.5);
        }
    }

    void Start()
    {
        StartGame(player);
        Pass(1);
        // The balance is read a second after the start, so coins that the start itself brings
        // don't count as won.
        startCoins = CurrencyManager.instance.coinsSystem.balance;
    }

    void Earn(int experience)
    {
        CurrencyManager.instance.expSystem.AddExp(experience, silent: true);
        // The first touch only closes the chest's tooltip.
        Stage.Root.GetBelow<RandomChestTooltip>()?.Hide();
        Pass(1.5);
    }

    void Pass(double seconds) => Host.FastForward(TimeSpan.FromSeconds(seconds));
}
