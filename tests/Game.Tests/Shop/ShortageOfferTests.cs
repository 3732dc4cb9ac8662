/*
 * Checks when an offer for money appears because the player lacks gems, coins or energy, and what
 * happens once it is taken or declined. Most tests start the game, cause the shortage and then use
 * the fixture's Buy or Leave on the offer; two build a trigger group by hand and ask it directly.
 * Config goes into Values before Start, which passes it to the game. Payments wait in the Asked
 * queue until a test answers them, so a popup can be closed or the game killed around a purchase.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class ShortageOfferTests : ShopOfferFixture
{
    /// <summary>
    /// Looked up anew at each use: null while no offer is shown, and possibly another offer after a
    /// purchase.
    /// </summary>
    UIFomoOfferPopup? Offer => Shown<UIFomoOfferPopup>();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_speed_up_goes_on_after_the_offer_is_taken_and_the_board_is_free_after_it_is_declined(bool takes)
    {
        Start(6, onBoard: true);
        var container = EmptyContainer();
        // The gems have to be gone before the recharge is requested, or it would simply be paid
        // for and no offer would come.
        SpendAllGems();
        container.Recharge(null);
        Settle();

        if (takes) Buy(Offer!.Node);
        else Leave(Offer);

        Assert.Equal(takes, container.hasCapacity);
        // After a purchase some gems must be left, yet fewer than the 45 that an offer brings in
        // the test of the answers, which shows that the recharge was paid from them. After
        // declining there are none.
        Assert.InRange(ProfileStorage.numGems, takes ? 1 : 0, takes ? 44 : 0);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_declines_an_offer_of_coins_finds_the_coin_packs(bool takes)
    {
        Start(12);
        // Far more than the player owns, so the spending fails and calls up the offer.
        CurrencyManager.instance.coinsSystem.SpendCoins(100_000, default, default);
        Settle();

        if (takes) Buy(Offer!.Node);
        else Leave(Offer);

        Assert.Equal(!takes, Parts.Tabs.CheckCurrentTabID(TabIds.Shop));
    }

    /// <summary>
    /// Two callers ask before the first offer is settled. The second is turned away at once with
    /// "not shown", so its answer stands first in the list. The first hears "shown, not purchased"
    /// when the popup is left, although its payment is still open.
    /// </summary>
    [Fact]
    public void Every_caller_gets_exactly_one_answer()
    {
        Start(6);
        List<string> answers = [];
        Ask("first");
        Ask("second");
        Settle();
        PressBuy(Offer!.Node);
        Leave(Offer);
        // Read before the store answers. The late payment must still add its 45 gems, but it must
        // not answer the first caller again.
        var gems = ProfileStorage.numGems;
        Asked.Dequeue()(TestPayment.Paid);
        Settle();
        Host.ClosePopups();

        Assert.Equal(["second False False", "first True False"], answers);
        Assert.Equal(gems + 45, ProfileStorage.numGems);

        void Ask(string name) => FomoOffersManager.TriggerCurrency(
            5, (isShown, purchased) => answers.Add($"{name} {isShown} {purchased}"),
            Sink(name == "first" ? EnumNotEnoughTrigger.not_enough_gems_unlock_item : EnumNotEnoughTrigger.not_enough_coins));
    }

    /// <summary>
    /// The same shortage arises in two places. On the board the energy popup comes first and
    /// leaving it brings the offer; from the energy bar the offer comes first and leaving it brings
    /// the popup.
    /// </summary>
    [Fact]
    public void Without_energy_the_popup_comes_first_on_the_board_and_the_offer_first_at_the_bar()
    {
        Values["out_of_energy_v2"] = false;
        Start(6, onBoard: true);
        SpendAllGems();
        Host.SpendAllEnergy();
        CurrencyManager.instance.energySystem.EnergyRequest();
        Settle();
        Assert.Null(Offer);
        Leave(Shown<BuyEnergyPopupViewBasic>());
        Leave(Offer);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);

        Host.StayAway(TimeSpan.FromMinutes(30));
        // Time away can bring energy back, so it is spent again before the bar is used.
        Host.SpendAllEnergy();
        Parts.Get<EnergyFeature>().ShowEnergyTopUp();
        Settle();
        Leave(Offer);
        Buy(Shown<BuyEnergyPopupViewBasic>()!.Node.GetBelow<StoreBuyButton>()!.Node);
        Assert.Equal(250, ProfileStorage.numEnergy);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }

    /// <summary>
    /// Follows a sale through two years. Both offers take two purchases before their badge
    /// disappears, and after the common one is sold out the super one takes its place.
    /// </summary>
    [Fact]
    public void A_holiday_sale_is_bought_out_offer_by_offer_and_comes_back_the_next_year()
    {
        Values["special_offers_pool"] = """{"offers":[]}""";
        Start(9);
        // Next year's date lies ahead of the clock on whatever day the test runs, so time only
        // moves forward.
        RestartAt(new(Stage.Clock.UtcNow.Year + 1, 2, 13));
        Buy(Offer!.Node);
        // The rest of the offer doesn't pop up again by itself; the player gets back to it through
        // its badge.
        Assert.Null(Offer);

        Host.Tap(FindBadge(BadgesType.badge_valentine_common_offer)!);
        Settle();
        Buy(Offer!.Node);
        Assert.Null(FindBadge(BadgesType.badge_valentine_common_offer));
        for (var purchase = 0; purchase < 2; purchase++)
        {
            Host.Tap(FindBadge(BadgesType.badge_valentine_super_offer)!);
            Settle();
            Buy(Offer!.Node);
        }

        Assert.Null(FindBadge(BadgesType.badge_valentine_super_offer));
        // A year later the purchase counts no longer apply, and the sale starts over with its
        // first offer.
        RestartAt(Stage.Clock.UtcNow.AddYears(1));
        Assert.Equal("valentine_common", Offer?.offerData.offer.id);

        // Four days on, the sale is over, so both popup and badge must be gone though nothing was
        // bought this time.
        Host.StayAway(TimeSpan.FromDays(4));
        Settle();
        Settle();
        Assert.Null(Offer);
        Assert.Null(FindBadge(BadgesType.badge_valentine_common_offer));
    }

    /// <summary>
    /// The super offer is used up by two purchases, and the next in the list has to show its badge
    /// straight away.
    /// </summary>
    [Fact]
    public void The_next_offer_of_a_sale_gets_its_badge_at_once_also_during_a_cooldown()
    {
        Values["special_offers_pool"] = """{"offers":[]}""";
        Values["fomo_triggers_config_2"] = new FomoTriggerGroup.Config[]
        {
            new("sale", ["fomo_offer"], 2, "01/01/2020", 0, 36500, 99, 0, 60, ["valentine_super", "mother_super"], "sequence_purchase"),
        };
        Start(9);
        Buy(Offer!.Node);
        // One minute more than the 60 in the config above. No such wait follows the second
        // purchase, so the new badge has to appear while the pause still runs.
        Host.StayAway(TimeSpan.FromMinutes(61));
        Host.Tap(FindBadge(BadgesType.badge_valentine_super_offer)!);
        Settle();
        Buy(Offer!.Node);
        Assert.Null(FindBadge(BadgesType.badge_valentine_super_offer));
        Assert.NotNull(FindBadge(BadgesType.badge_mother_super_offer));
    }

    /// <summary>
    /// The store confirms the payment and the game is killed before anything else can run.
    /// </summary>
    [Fact]
    public void A_holiday_slot_that_was_paid_just_before_a_crash_counts_against_its_limit()
    {
        Values["special_offers_pool"] = """{"offers":[]}""";
        Start(9);
        RestartAt(new(Stage.Clock.UtcNow.Year + 1, 2, 13));
        PressBuy(Offer!.Node.Find("valentine_big")!);
        Asked.Dequeue()(TestPayment.Paid);
        // Started twice: the first start has to pick up the purchase, and the second must not
        // count it again.
        for (var start = 0; start < 2; start++)
        {
            Restart(isKilled: true);
            Start();
            Host.ClosePopups();
        }

        Assert.Equal(1, FomoTriggerGroupPurchaseManager.CurrentPurchaseLimit("valentine_sale", "valentine_common", "valentine_big"));
    }

    [Fact]
    public void Bubbles_wait_while_an_offer_is_open()
    {
        Start(6, onBoard: true);
        var old = Parts.GameState.fieldItems[^1];
        // Read before the item is removed, as the bubble takes over its cell and its layer.
        var (cell, layer) = (old.Cell, old.Node.Parent!);
        TutorialOccasion.Remove(Host, old);
        var data = ResourcesPack.instance.GetItemObjectByCode("vg4")!.currentItemData.Clone();
        var bubble = Parts.GameState.AddItem(data, false, cell, true, layer, isItBubble: true)!;
        Settle();
        Host.ClosePopups();

        FomoOffersManager.TriggerCurrency(5, null, Sink(EnumNotEnoughTrigger.not_enough_gems_unlock_item));
        // Read with the offer already open, so the five seconds that follow must leave it
        // unchanged. Once the offer is left, the timer has to run on from there.
        var left = ProfileStorage.GetBubbleTimer(bubble.id);
        Host.FastForward(TimeSpan.FromSeconds(5));
        Assert.Equal(left, ProfileStorage.GetBubbleTimer(bubble.id));

        Leave(Offer);
        Settle();
        Assert.InRange(ProfileStorage.GetBubbleTimer(bubble.id), 1, left - 1);
    }

    /// <summary>
    /// The setting decides which of the two windows comes first. The popup is therefore left either
    /// before or after the offer is checked, and nothing may stay open at the end.
    /// </summary>
    [Theory]
    [InlineData("sidejob", "sj_hearts", false, EnumNotEnoughTrigger.sj_not_enough_energy_to_speed_up_container)]
    [InlineData("workshop", "ws_kites", true, EnumNotEnoughTrigger.ws_not_enough_energy_to_speed_up_container)]
    public void A_speed_up_without_energy_on_an_activity_brings_popup_and_offer_in_the_order_that_is_set(
        string activity, string variant, bool isOfferFirst, EnumNotEnoughTrigger trigger)
    {
        Values["activities_schedule"] = Jobs.Plan([[(activity, variant)], [], [], [], [], [], []]);
        Values["special_offers_pool"] = """{"offers":[]}""";
        Values["energy_offers_prioritized_over_popup"] = isOfferFirst;
        Start(10, jobs: true);
        Host.StartJob();
        Host.SpendAllEnergy();

        // Calls the item's speed-up action directly, as its button would. A locked item is passed
        // over.
        Parts.GameState.fieldItems.Where(static item => !item.isLocked).OfType<IOutOfEnergyTrigger>().First().buttonSpeedUpEnergyTrigger!();
        Settle();

        if (!isOfferFirst) Leave(Shown<BuyEnergyPopupViewBasic>());
        Assert.Equal(trigger, Offer?.offerData.trigger);
        Leave(Offer);
        if (isOfferFirst) Leave(Shown<BuyEnergyPopupViewBasic>());
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }

    /// <summary>
    /// The pool has a (priority 3, 30 gems), b and c (both priority 1, 50 gems). By priority the
    /// lowest number wins, and b stands before c. By tier the offer has to cover what is missing:
    /// for 40, a is too small and b fits; for 90 none does. The group's limit is three, so a fourth
    /// request gets nothing.
    /// </summary>
    [Theory]
    [InlineData("priority", 0, "b b b")]
    [InlineData("sequence", 0, "a b c")]
    [InlineData("tier", 40, "b b b")]
    [InlineData("tier", 90, "- - -")]
    public void A_group_selects_by_its_rule_up_to_its_limit(string selection, int missing, string expected)
    {
        var group = Group(selection);
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 3).Select(_ => group.Trigger(EnumNotEnoughTrigger.fomo_offer, missing)?.id ?? "-")));
        Assert.Null(group.Trigger(EnumNotEnoughTrigger.fomo_offer, missing));
    }

    /// <summary>
    /// With a cooldown of 30 minutes, 29 are too few and 30 are enough. A clock set back by ten
    /// hours ends the cooldown too, as the player would otherwise wait those hours as well.
    /// </summary>
    [Theory]
    [InlineData(29, false)]
    [InlineData(30, true)]
    [InlineData(-600, true)]
    public void A_cooldown_ends_in_time_and_outlasts_no_clock_that_was_set_back(int minutes, bool answers)
    {
        var group = Group("priority", cooldown: 30);
        Assert.NotNull(group.Trigger(EnumNotEnoughTrigger.fomo_offer, 0));
        Host.Time.SetWallClock(Stage.Clock.UtcNow.AddMinutes(minutes));
        Assert.Equal(answers, group.Trigger(EnumNotEnoughTrigger.fomo_offer, 0) is not null);
    }

    /// <summary>
    /// One slot names a product that doesn't exist and another isn't in the pool. Both are
    /// reported, and the offer opens with the single slot that is left.
    /// </summary>
    [Fact]
    public void An_offer_with_faulty_slots_shows_the_rest_and_asks_before_it_closes()
    {
        ExpectFaults("Slot not found. Id: gone", "Product not found: nothing");
        Values["fomo_slots_pool"] = """
            [{"slot_id":"unsold","style":"slot_gems","tier":"nothing","gems":9,"discount_badge_type":"off"},
            {"slot_id":"good","style":"slot_gems","tier":"usd_0.99","gems":9,"discount_badge_type":"off"}]
            """;
        Values["fomo_offers_pool"] = """[{"offer_id":"o","slots":["unsold","gone","good"],"fomo_popup":true,"loc_string_header":"fomo_or"}]""";
        Values["fomo_triggers_config_2"] = "[]";
        Values["fomo_triggers_config"] = new FomoTriggersConfig(1, 0, [new("g", ["not_enough_coins"], 0, "01/01/2020", 0, 36500, 9, 0, 0, ["o"], "random")]);
        Start(6);
        CurrencyManager.instance.coinsSystem.SpendCoins(1_000_000, EnumCurrencySinkType.Shop, EnumCurrencySink.GF_SpeedUpContainer);
        Settle();
        Assert.Single(Offer!.Node.ReadyButtons(ButtonRole.Buy));

        // Going back opens a question instead of closing the offer. Closing that question or
        // choosing "Stay" keeps the offer open; only "Leave" ends it.
        Leave(Offer);
        Host.Tap(Shown<FomoPopup>()!.GetCloseButton!);
        Settle();
        Assert.Null(Shown<FomoPopup>());

        foreach (var answer in (string[])["Stay", "Leave"])
        {
            Leave(Offer);
            Host.Tap(answer);
            Settle();
        }

        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        FomoOffersManager.TriggerCoins(null);
        Assert.Null(Offer);
    }

    /// <summary>
    /// Clears the job's board of all but containers and empties the unlocked ones, which has to
    /// bring the offer by itself, with no purchase tried.
    /// </summary>
    [Fact]
    public void Empty_containers_on_a_holiday_job_bring_its_offer()
    {
        Values["activities_schedule"] = Jobs.Daily(("sidejob", "sj_hearts"));
        Values["special_offers_pool"] = """{"offers":[]}""";
        Start(9, jobs: true);
        Host.ClosePopups();
        Host.StartJob();
        Host.ClosePopups();
        foreach (var item in Parts.GameState.fieldItems.Where(static item => item is not IContainerIsEmpty).ToList()) TutorialOccasion.Remove(Host, item);
        foreach (var container in Parts.GameState.fieldItems.OfType<ItemContainer>().Where(static item => !item.isLocked).ToList()) Empty(container);
        Host.FastForward(TimeSpan.FromSeconds(4));
        Assert.Equal(EnumNotEnoughTrigger.sj_vd_containers_empty, Offer?.offerData.trigger);
    }

    /// <summary>
    /// Builds a group with a limit of three from offers that differ only in id, priority and gems,
    /// so that a test can tell which rule made the choice. The cooldown is in minutes.
    /// </summary>
    FomoTriggerGroup Group(string selection, int cooldown = 0)
    {
        LoadGame();
        FomoOffer[] pool = [OfferOf("a", 3, 30), OfferOf("b", 1, 50), OfferOf("c", 1, 50)];
        return new(new("g", ["fomo_offer"], 0, "01/01/2020", 0, 36500, 3, cooldown, 0, ["a", "b", "c"], selection), pool);

        static FomoOffer OfferOf(string id, int priority, int gems) =>
            new(new(id, slots: [id], priority: priority), [new(new(id, "slot_gems", "usd_0.99", gems, discount_badge_type: "off"))]);
    }

    /// <summary>
    /// Restarts with the clock moved by the distance to that time. It needs a running game, whose
    /// clock it reads, and starts the next one without a level, so that progress and purchases are
    /// kept.
    /// </summary>
    void RestartAt(DateTime utc)
    {
        Restart(utc - Stage.Clock.UtcNow);
        Start();
    }

    /// <summary>
    /// Leaves the board with a single container that has nothing left to give. The other items are
    /// removed from a copy of the list, because the list changes as they go.
    /// </summary>
    ItemContainer EmptyContainer()
    {
        foreach (var item in Parts.GameState.fieldItems.ToList()) TutorialOccasion.Remove(Host, item);
        var container = (ItemContainer)TutorialOccasion.Put(Host, "fridge", 4);
        Empty(container);
        return container;
    }

    /// <summary>What comes out is thrown away, so that there is room for all of it.</summary>
    void Empty(ItemContainer container)
    {
        // The limit of 200 taps keeps a container that never runs dry from hanging the test; the
        // check at the end then fails instead.
        for (var taps = 0; container.hasCapacity && taps < 200; taps++)
        {
            foreach (var item in Parts.GameState.fieldItems.Where(static item => item is not IContainerIsEmpty).ToList()) TutorialOccasion.Remove(Host, item);
            // Each tap is given its energy beforehand, so that a shortage of energy can't stop the
            // emptying or bring up an offer of its own.
            CurrencyManager.instance.energySystem.AddEnergy(1, EnumCurrencySourceType.Unknown, EnumCurrencySource.Unknown);
            container.Select(withAnim: true, default);
            Host.Frame(TimeSpan.FromSeconds(0.3));
        }

        Assert.False(container.hasCapacity);
    }
}
