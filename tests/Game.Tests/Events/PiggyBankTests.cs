/*
 * The piggy bank is filled with energy, bought through a test store and followed over its chain of
 * two lots. Start installs the chain and a store prompt that only keeps its reply, so a test
 * decides when and how a payment is answered. PressBuy opens the prompt, and Buy also answers it
 * and waits for the payout. Time away and kills between these steps show that a paid bank pays
 * once and that the chain moves on by its clock.
 */
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Ui;
using Kestova.Purchasing;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>Two piggy banks of a day each, with ten gold for a unit of energy and a cooldown of two days.</summary>
public sealed class PiggyBankTests() : GameFixture(keepsData: true)
{
    readonly AnalyticsReader reports = new();
    /// <summary>
    /// Stays null until the store asks for a payment, so null after a press means that no purchase
    /// was begun.
    /// </summary>
    Action<TestPayment>? answer;

    PiggyBank Piggy => Host.Piggy();

    [Fact]
    public void TheChainRunsToItsCooldownAndBeginsAgain()
    {
        Start();
        var gems = ProfileStorage.numGems;
        Assert.True(Stage.Root.GetBelow<PiggyBankPopupView>()!.IsShown);

        // 49 energy make 490 gold, just under the 500 from which the first lot can be bought. The
        // next 21 bring it to 700.
        PlayingEvents.FeedPiggy(49);
        PressBuy();
        Assert.Null(answer);

        PlayingEvents.FeedPiggy(21);
        Assert.Equal(700, new ItemPack(Piggy.States.Current!.lotUnit!).x);
        Buy(TestPayment.Declined);
        Assert.Equal((gems, 700), (ProfileStorage.numGems, Piggy.Fill!.Gold));

        Buy(TestPayment.Paid);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        Assert.Equal((gems + 700, new PiggyBankFill(0, 800, 2000, RewardType.Gems)), (ProfileStorage.numGems, Piggy.Fill));

        // 300 energy would make 3000 gold, but the second lot holds 2000. Together with the first
        // 700 that gives 2700 gems.
        PlayingEvents.FeedPiggy(300);
        Buy(TestPayment.Paid);
        Assert.Equal((gems + 2700, false), (ProfileStorage.numGems, Piggy.IsActive));
        Assert.Equal([700, 2000], Reported("piggy_bank_purchase", "amount_of_coins"));
        // The first bank only passed its buying mark. The second passed that mark and its upper
        // limit, hence 1, 1 and 2.
        Assert.Equal([1, 1, 2], Reported("piggy_bank_milestone_fill", "milestone"));

        // The cooldown is 48 hours: after 47 the chain is still off, and one more hour starts it
        // from the first lot.
        Restart(TimeSpan.FromHours(47));
        Start();
        Assert.False(Piggy.IsActive);
        Restart(TimeSpan.FromHours(1));
        Start();
        Assert.Equal(new(0, 1, "first"), Piggy.States.Step);
    }

    /// <summary>
    /// After an hour away the second lot is running. After 30 hours its 24 have passed too, so no
    /// lot is left, but the paid gold must still arrive.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "second")]
    [InlineData(0, 30, "")]
    [InlineData(1, 30, "")]
    public void APaidPiggyPaysOnceWheneverTheGameIsKilled(double seconds, int hoursAway, string nextLot)
    {
        Start();
        var gems = ProfileStorage.numGems;
        PlayingEvents.FeedPiggy(70);
        PressBuy();
        answer!(TestPayment.Paid);
        Pass(seconds);

        // The second run has no time away. It only checks that another start doesn't pay again.
        for (var run = 0; run < 2; run++)
        {
            Restart(TimeSpan.FromHours(run == 0 ? hoursAway : 0), isKilled: true);
            Start();
            Pass(2);
            Assert.Equal((gems + 700, nextLot), (ProfileStorage.numGems, Piggy.States.Step.LotId));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APiggyThatRunsOutInItsPopupCanBeBoughtUntilThatCloses(bool buys)
    {
        Start(currency: RewardType.Energy);
        PlayingEvents.FeedPiggy(70);
        var (popup, energy) = (Host.OpenPiggy(), ProfileStorage.numEnergy);
        // 25 hours outlast the lot's 24 while its popup is open. Buying there still pays and leads
        // to the second lot, but closing it unbought ends the chain.
        Host.StayAway(TimeSpan.FromHours(25));
        Pass(2);
        Assert.False(Piggy.IsActive);

        Host.Tap(buys ? popup.Node.Find("Buy")! : popup.GetCloseButton!);
        Pass(1);
        answer?.Invoke(TestPayment.Paid);
        Pass(10);

        Assert.Equal(buys ? (energy + 700, "second") : (energy, ""), (ProfileStorage.numEnergy, Piggy.States.Step.LotId));
    }

    [Fact]
    public void ACardTellsOfEachTriggerAndStaysLongerWhenThePiggyIsFull()
    {
        Start();
        Host.GoToBoard();

        // The fed energy adds up to 9, 10, 59, 65, 105 and 110. Cards come at 10, at 65 and when
        // the limit of 100 is passed, and a bank that is already full brings no further card.
        foreach (var (energy, seconds) in (ReadOnlySpan<(int, int)>)[(9, 0), (1, 5), (49, 0), (6, 5), (40, 30), (5, 0)])
        {
            PlayingEvents.FeedPiggy(energy);
            var stayed = 0;
            for (; Stage.Root.GetBelow<PiggyBankInterruptiveWindowView>() is { isShown: true }; stayed++) Pass(1);
            // The upper bound leaves room for the card's movement. For 0 seconds it also is 0, so
            // no card may appear at all.
            Assert.InRange(stayed, seconds, seconds * 1.4);
            Pass(1);
        }
    }

    [Fact]
    public void AnUnusableChainIsReportedAndNeverStarts()
    {
        ExpectFaults("Invalid piggy config");

        Start(currency: RewardType.Coins);

        Assert.False(Piggy.IsActive);
    }

    /// <summary>
    /// A lot can be bought from value gold on and holds no more than max. Its duration is in hours.
    /// </summary>
    static object State(string id, string iap, int value, int max) =>
        new { lot = new { id, iap, items = new[] { new { id = "gold_pb", value, max } } }, duration = 24 };

    void Start(RewardType currency = RewardType.Gems)
    {
        object[] chain = [State("first", "piggy_small", 500, 1000), State("second", "piggy_medium", 800, 2000)];
        var config = new { isActive = true, level_from = 7, chain, chain_cooldown = 48, exchange_rate = 10, rewards_type = (int)currency };
        AnalyticsHub.Connect(reports);
        StartGame(new() { Level = 7, Values = { [ConfigPiggyBank.KEY] = config } });
        ((LocalStore)Outside.Services.Store).Prompt = (_, _, reply) => answer = reply;
        // The store must be ready before a test presses Buy, or no prompt would come.
        Host.WaitUntil(static () => Purchaser.initialized);
        Pass(1);
    }

    void PressBuy()
    {
        // Clears the reply of an earlier purchase, which would otherwise look like a new prompt.
        answer = null;
        Host.Tap(Host.OpenPiggy().Node.Find("Buy")!);
        Pass(1);
    }

    /// <summary>
    /// Works only when the bank holds enough gold to be bought. Otherwise no prompt comes, and
    /// calling the missing reply throws.
    /// </summary>
    void Buy(TestPayment payment)
    {
        PressBuy();
        Purchaser.showAlert = static (_, _, _) => { };
        answer!(payment);
        Pass(12);
    }

    void Pass(double seconds) => Host.FastForward(TimeSpan.FromSeconds(seconds));

    /// <summary>
    /// Joins the reader's two lists by index and gives one number from each report of that name, in
    /// the order they were sent.
    /// </summary>
    IEnumerable<int> Reported(string name, string key) =>
        reports.Details.Where((_, i) => reports.Events[i] == name).Select(data => (int)data[key]);
}
