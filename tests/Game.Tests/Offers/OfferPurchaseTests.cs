/*
 * Checks that what is bought in an offer is granted exactly once, whatever interrupts the
 * purchase. The tests configure offers or use the built-in ones, start the game, press a slot and
 * answer the payment, then compare the wallet with a snapshot taken earlier. Kills are played by
 * restarting at a chosen moment, and a start after that has to settle what is owed. Further tests
 * cover which offer comes next after a payment, a refusal or a closing, and how chained slots move
 * up. Configuration has to be in place before the start that is meant to use it.
 */
using Kestova.Game.Economy;
using Kestova.Game.Offers;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class OfferPurchaseTests : OfferFixture
{
    /// <summary>
    /// The tail of a slot: it closes its own items array, but the caller supplies the id, the price
    /// and the outer braces. Gems, energy and coins show in the wallet, the two pieces of item_vg3
    /// in the rewards box, and the last two goods are checked through their own systems.
    /// </summary>
    const string Goods = """
        "limit":1,"items":[{"id":"gems","value":70},{"id":"energy","value":40},{"id":"coins","value":300},{"id":"endless_energy","value":3600},
        {"id":"item_vg3","value":2},{"id":"no_ads","value":1}]
        """;

    /// <summary>
    /// How far a purchase gets before the game is killed. Each value selects the steps that run
    /// between the payment and the first restart.
    /// </summary>
    public enum Ending
    {
        Never,
        BeforeTheGameHears,
        BeforeTheGrant,
        InTheChest,
    }

    /// <summary>
    /// Read anew at each use, and a tuple is a value, so a copy kept in a variable stays as it was
    /// while the game goes on.
    /// </summary>
    static (int Gems, int Energy, int Coins) Wallet => (ProfileStorage.numGems, ProfileStorage.numEnergy, ProfileStorage.numCoins);
    static int Boxed => RewardsBox.GetMainFieldRewards().items.Count;

    [Theory]
    [InlineData("\"iap\":\"usd_1.99\"", 0, Ending.Never)]
    [InlineData("\"iap\":\"usd_1.99\"", 0, Ending.BeforeTheGameHears)]
    [InlineData("\"iap\":\"usd_1.99\"", 0, Ending.BeforeTheGrant)]
    [InlineData("\"iap\":\"usd_1.99\"", 0, Ending.InTheChest)]
    [InlineData("\"iap\":\"free\"", 0, Ending.BeforeTheGrant)]
    [InlineData("\"altPrice\":[{\"id\":\"coins\",\"value\":30}]", 30, Ending.Never)]
    [InlineData("\"altPrice\":[{\"id\":\"coins\",\"value\":30}]", 30, Ending.BeforeTheGrant)]
    [InlineData("\"altPrice\":[{\"id\":\"rv\",\"value\":1}]", 0, Ending.InTheChest)]
    public void EveryWayToPayGrantsEachUnitOnce(string price, int coinsSpent, Ending killed)
    {
        // The group's limit of one purchase is what lets the last Ask below expect no offer.
        Configure([Offer("A", slots: $$"""{"id":"A_1",{{price}},{{Goods}}}""")], Group("A", "'purchaseLimit':1"));
        Start();
        var (before, boxed) = (Wallet, Boxed);
        if (price.Contains("rv")) Pass(7);
        Ask();
        Press("A_1");
        if (price.Contains("usd")) Pay();
        if (price.Contains("rv"))
        {
            Pass(6);
            ((LocalAdMediation)Outside.Services.AdMediation).Showing!.Close();
        }

        // After Pay no frame has run yet, so skipping this wait kills the game while it still
        // knows nothing of the money. The other endings need the chest to be up first.
        if (killed is not Ending.BeforeTheGameHears) Host.WaitUntil(() => Scene.ChestScreen.IsShown);
        if (killed is Ending.BeforeTheGrant) Stage.Application.Device.Minimise();
        if (killed is Ending.InTheChest) Pass(0.5);
        if (killed is Ending.Never) CloseChests();
        // One restart shows that an interrupted grant is completed; the second shows that it isn't
        // repeated.
        for (var start = 0; start < 2; start++)
        {
            Restart(isKilled: true);
            Start();
            CloseChests();
        }

        // For the price of 30 coins the balance rises by 300 - 30 = 270; with the other prices it
        // rises by the full 300.
        Assert.Equal((before.Gems + 70, before.Energy + 40, before.Coins + 300 - coinsSpent), Wallet);
        Assert.Equal(boxed + 2, Boxed);
        Assert.True(CurrencyManager.instance.endlessEnergySystem.isActive);
        Assert.True(Purchasing.IAPNoAdsManager.IsPurchased());
        Assert.Equal("", Ask());
        // The endless energy lasts 3600 seconds, which is 60 minutes, so 61 minutes away must end
        // it.
        Host.StayAway(TimeSpan.FromMinutes(61));
        Pass(2);
        Assert.False(CurrencyManager.instance.endlessEnergySystem.isActive);
    }

    [Fact]
    public void EnergyForAVideoIsReportedAsEnergyFromAds()
    {
        var reports = new AnalyticsReader();
        Configure([Offer("A", slots: """{"id":"A_1","altPrice":[{"id":"rv","value":1}],"items":[{"id":"energy","value":40}]}""")], Group("A"));
        Start();
        AnalyticsHub.Connect(reports);
        Pass(7);
        Ask();
        Press("A_1");
        Pass(6);
        ((LocalAdMediation)Outside.Services.AdMediation).Showing!.Close();
        CloseChests();
        // Events and Details run in parallel, so the index of the last energy event finds its
        // details.
        Assert.Equal(40, reports.Details[reports.Events.LastIndexOf("earned_currency_energy")]["amount_ads"]);
    }

    [Fact]
    public void APriceThatIsShortInOneResourceTakesNothing()
    {
        // Gems are listed twice, so the whole price is 120 gems and 30 energy. Checking each entry
        // by itself would compare only 60 gems with the wallet, and paying entry by entry could
        // take the energy before the shortage is noticed.
        var price = """ "altPrice":[{"id":"energy","value":30},{"id":"gems","value":60},{"id":"gems","value":60}] """;
        Configure([Offer("A", slots: $$"""{"id":"A_1",{{price}},{{Goods}}}""")], Group("A"));
        Start();
        var before = Wallet;
        Ask();
        Press("A_1");
        CloseChests();
        Assert.Equal(before, Wallet);
    }

    [Fact]
    public void ClosingDuringAPaymentDeclinesNothingAndACancelledOneGrantsNothing()
    {
        var slot = """{"id":"ID_1","iap":"usd_0.99","items":[{"id":"gems","value":5}]}""";
        // If closing counted as a decline, the chain would go on to B. The final Ask expects A,
        // which shows that neither the back press nor the cancelled payment moved it.
        Configure([Offer("A", slots: slot), Offer("B")], Group("A", "'chained':true,'offersTree':{'offerId':'A','decline':{'offerId':'B'}}"));
        Start();
        var before = Wallet;
        Ask();
        Press("A_1");
        Popup!.HandleBack();
        Pay(TestPayment.Cancelled);
        Pass(1);
        Assert.Equal(before, Wallet);
        Assert.Equal("A", Ask());
    }

    /// <summary>
    /// In the first two rows the late payment uses up the group's only purchase, so nothing opens
    /// next, even where a decline would lead to B. In the third there is no such limit, and the
    /// payment brings A back instead of B.
    /// </summary>
    [Theory]
    [InlineData("'purchaseLimit':1", "")]
    [InlineData("'purchaseLimit':1,'offersTree':{'offerId':'A','decline':{'offerId':'B'}}", "")]
    [InlineData("'offersTree':{'offerId':'A','decline':{'offerId':'B'}}", "A")]
    public void APaymentThatIsAnsweredAfterTheOfferWasLeftCountsForItsGroup(string group, string next)
    {
        var slot = """{"id":"ID_1","iap":"usd_0.99","limit":1,"items":[{"id":"gems","value":5}]}""";
        Configure([Offer("A", slots: slot), Offer("B")], Group("A", group));
        Start();
        var before = Wallet;
        Ask();
        Press("A_1");
        // The minute away comes before the closing because the offer has to be gone, as the next
        // check confirms, while its payment is still unanswered.
        Host.StayAway(TimeSpan.FromMinutes(1));
        Close();
        Assert.Equal("", Shown);
        Pay();
        CloseChests();
        Assert.Equal(before.Gems + 5, Wallet.Gems);
        Assert.Equal(next, Ask());
    }

    /// <summary>The welcome offer has more to sell afterwards.</summary>
    [Theory]
    [InlineData(7, "welcome_offer", "welcome_small")]
    [InlineData(8, "starter_pack", "starter_pack_1")]
    public void AnOfferThatIsPaidAtTheNextStartDoesNotStayOpenWithItsChest(int level, string offer, string slot)
    {
        (Values["offers_self_opening_per_start"], Values["preroll_popups_cooldowns"]) = (1, "[]");
        Start(level, builtIn: true);
        CompleteLevel();
        Open(offer);
        Press(slot);
        Pay();
        // The restart follows Pay without a frame between them, so the grant falls to the next
        // start, where an offer may also open by itself.
        Restart(TimeSpan.FromHours(12), isKilled: true);
        Start(level, builtIn: true);
        Pass(2);
        Assert.Equal((true, ""), (Scene.ChestScreen.IsShown, Shown));
        CloseChests();
        Assert.Equal("", Shown);
    }

    [Theory]
    [InlineData(TestPayment.Paid)]
    [InlineData(TestPayment.Cancelled)]
    public void AnOfferThatWasOpenedAgainDuringItsPaymentStaysOpenOnlyWhileItIsForSale(TestPayment payment)
    {
        Start(level: 8, builtIn: true);
        CompleteLevel();
        Open("starter_pack");
        Press("starter_pack_1");
        Host.StayAway(TimeSpan.FromMinutes(1));
        Close();
        Open("starter_pack");
        // Keeps the second popup, so that the end of the test can tell an offer that stayed open
        // from one that was closed and opened again.
        var opened = Popup;
        Pay(payment);
        Pass(1);
        Assert.Equal(payment is TestPayment.Paid, Scene.ChestScreen.IsShown);
        // A paid offer must leave no popup at all, whereas a cancelled one must leave the very
        // same instance.
        Assert.Same(payment is TestPayment.Paid ? null : opened, Popup);
    }

    [Fact]
    public void BuyingAllGivesTheChoicesOnceAndItsChestOpens()
    {
        Start(level: 14, builtIn: true);
        Host.StayAway(TimeSpan.FromDays(5));
        Scene.Screens.CallTabWindows();
        Host.ClosePopups();
        var before = Wallet;
        Open("weekend_market");
        Assert.Contains(Popup!.Node.AllBelow<Label>(), static label => label.Text == "All in one: -24%");
        Press("market_all");
        Pay();
        // Waits only for the first change of the wallet, so the check below also requires that the
        // three amounts arrive together.
        Host.WaitUntil(() => Wallet != before);
        Assert.Equal((before.Gems + 440, before.Energy + 200, before.Coins + 800), Wallet);
        // New baselines after the purchase is granted, so that only what the chest adds counts
        // below. Either the wallet or the rewards box may grow, so the kind of reward doesn't
        // matter.
        var boxed = Boxed;
        before = Wallet;
        CloseChests();
        Host.WaitUntil(() => Wallet != before || Boxed > boxed);
        Assert.Null(Offers.Triggered.Find("weekend_market"));
    }

    [Theory]
    [InlineData(Ending.BeforeTheGameHears)]
    [InlineData(Ending.InTheChest)]
    public void BuyingAllSurvivesAKillAndUsesTheOfferUp(Ending killed)
    {
        // The slot that sells everything reuses both constants, so its one purchase is worth 10
        // gems and 50 coins.
        const string Gems = """{"id":"gems","value":10}""", Coins = """{"id":"coins","value":50}""";
        const string Slots = $$"""
            {"id":"A_1","iap":"usd_0.99","items":[{{Gems}}]},{"id":"A_2","iap":"usd_1.99","items":[{{Coins}}]},
            {"id":"A_all","iap":"usd_2.99","items":[{{Gems}},{{Coins}}]}
            """;
        const string Style = """
            'styleId':'double_v2','chooseOne':true,'optionalElements':[false,false,false,false,true,false,false],'localisation':['','','','']
            """;
        Configure([Offer("A", Style, Slots)], Group("A", "'purchaseLimit':1"));
        Start();
        var before = Wallet;
        Ask();
        Press("A_all");
        Pay();
        // The other ending skips this and kills the game before it has had a frame to hear of the
        // payment.
        if (killed is Ending.InTheChest) Pass(0.7);
        for (var start = 0; start < 2; start++)
        {
            Restart(isKilled: true);
            Start();
            CloseChests();
        }

        Assert.Equal((before.Gems + 10, before.Energy, before.Coins + 50), Wallet);
        Assert.Equal("", Ask());
    }

    [Fact]
    public void TheWelcomeBonusCanBeFetchedAfterTheGeneratorHasArrived()
    {
        Start(level: 7, builtIn: true);
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.LevelComplete);
        Host.ClosePopups();
        Open("welcome_offer");
        var energy = Wallet.Energy;
        // Pressed before anything is paid, the bonus must give nothing. The energy is still the
        // same after the purchase, so the early press isn't made up for later either.
        Press("welcome_bonus");
        Press("welcome_small");
        Pay();
        CloseChests();
        Assert.Equal(energy, Wallet.Energy);
        Assert.Empty(Popup!.Node.ReadyButtons(ButtonRole.Buy));

        Restart(isKilled: true);
        Start(level: 7, builtIn: true);
        Host.ClosePopups();
        Open("welcome_offer");
        Press("welcome_bonus");
        Pass(0.5);
        Assert.Equal(energy + 100, Wallet.Energy);
        // Fetching the bonus was the last thing left in the offer, which therefore is no longer
        // triggered.
        Assert.Null(Offers.Triggered.Find("welcome_offer"));
    }

    [Fact]
    public void TheChainMovesUpAndRemembersHowFarItHasCome()
    {
        Start(level: 11, builtIn: true);
        Host.ClosePopups();
        Open("stepping_stones");
        var before = Wallet;
        // The second stone is pressed out of turn and the first one twice, all without a frame
        // between them. Only one grant of 15 energy may come of it.
        Press("stone_2");
        Press("stone_1");
        Press("stone_1");
        Close();
        // Escape right after a stone was taken leaves the offer open.
        Assert.Equal("stepping_stones", Shown);
        Pass(2);
        Assert.Equal(before with { Energy = before.Energy + 15 }, Wallet);
        // Six stones are visible at a time: with the first one taken, the window is 2 to 7.
        Assert.Equal([2, 3, 4, 5, 6, 7], VisibleStones());

        Restart(isKilled: true);
        Start(level: 11, builtIn: true);
        Host.ClosePopups();
        Open("stepping_stones");
        Assert.Equal([2, 3, 4, 5, 6, 7], VisibleStones());

        // Looks the popup up on each call, since the restart replaces it.
        IEnumerable<int> VisibleStones() => Enumerable.Range(1, 12).Where(number => Popup!.Node.Find($"Slot stone_{number}")!.IsLive);
    }

    [Fact]
    public void TheChainMovesUpAlsoPastASlotThatCanBeBoughtAgain()
    {
        // Slot 1 may be taken twice but is pressed only once. The chain has to pass it all the
        // same, so 3 to 7 remain after slots 1 and 2.
        var slots = string.Join(',', Enumerable.Range(1, 7).Select(static number =>
            $$"""{"id":"A_{{number}}","iap":"free","limit":{{(number == 1 ? 2 : -1)}},"items":[{"id":"coins","value":1}]}"""));
        Configure([Offer("A", "'styleId':'endless_v1','colors':['#2E9BD8'],'optionalElements':[false,false],'localisation':['']", slots)], Group("A"));
        Start();
        Ask();
        foreach (var number in (int[])[1, 2])
        {
            Press($"A_{number}");
            Pass(3);
        }

        Assert.Equal([3, 4, 5, 6, 7], Enumerable.Range(1, 7).Where(number => Popup!.Node.Find($"Slot A_{number}")!.IsLive));
    }

    /// <summary>Puts the offers up that come with a level.</summary>
    void CompleteLevel()
    {
        // Clears the screen before the trigger and again after it, so that callers open their
        // offer with no other popup in the way.
        Host.ClosePopups();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.LevelComplete);
        Pass(1);
        Host.ClosePopups();
    }

    void Open(string offerId)
    {
        // Fails here if the offer hasn't been triggered, rather than later at a missing popup or
        // button.
        Assert.True(LiveOpsOffersEntryPointManager.TryShowTriggeredOfferById(offerId));
        Pass(0.7);
    }
}
