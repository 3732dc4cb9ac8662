/*
 * Plays through the special offers and the shop's bundles: when an offer runs, when its popup
 * opens by itself, what a purchase gives and what outlasts a crash. The constructor fills the
 * remote values, and a test may replace them before it calls Start, which brings the game up at a
 * level. From then on the tests act through popups, badges and shop cards, and compare Running and
 * the player's balances. Payment requests queue up in Asked, where a test can answer one itself
 * and so choose the moment at which the game dies.
 */
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class SpecialOfferTests : ShopOfferFixture
{
    public SpecialOfferTests()
    {
        // All seven days are named, so the weekday holds nothing back unless a test narrows the
        // list. The space and the capital in " Mon" are part of the input that has to be
        // understood.
        Values["special_offers_weekdays"] = "sun, Mon,tue,wed,thu,fri,sat";
        Values["preroll_popups_limit"] = 5;
    }

    SpecialOfferPopup? Popup => Shown<SpecialOfferPopup>();

    /// <summary>
    /// Joined in the manager's own order, so a comparison checks the ids, their number and their
    /// order at once.
    /// </summary>
    static string Running => string.Join(' ', SpecialOfferManager.Running.Select(static offer => offer.id));

    [Fact]
    public void Two_offers_run_with_a_badge_each_but_only_one_opens_by_itself()
    {
        Start(20);
        Assert.Equal("welcome millers_chest", Running);
        Leave(Popup);
        Host.GoToBoard();
        Host.GoToVillage();
        Assert.Null(Popup);

        // Read before the purchase, so that the sums below show exactly what it gives: 520 gems
        // and 1500 coins.
        var (gems, coins) = (ProfileStorage.numGems, ProfileStorage.numCoins);
        Host.Tap(FindBadge(BadgesType.SpecialOffer2)!);
        Settle();
        Buy(Popup!.Node);

        Assert.Equal((gems + 520, coins + 1500), (ProfileStorage.numGems, ProfileStorage.numCoins));
        Assert.Null(Popup);
        Assert.Null(FindBadge(BadgesType.SpecialOffer2));
        Assert.NotNull(FindBadge(BadgesType.SpecialOffer1));
    }

    [Fact]
    public void A_sequence_rests_after_an_offer_and_then_goes_on_behind_it()
    {
        Start(12);
        Host.StayAway(TimeSpan.FromHours(49));
        Settle();
        Settle();
        Assert.Null(Popup);
        Assert.Null(FindBadge(BadgesType.SpecialOffer1));
        Assert.Empty(SpecialOfferManager.CheckForLevelTrigger());

        // The first offer has run out during the 49 hours away. After 70 more hours the sequence
        // still rests, and after another 2, which makes 72, the next offer runs.
        Restart(TimeSpan.FromHours(70));
        Start();
        Assert.Equal("", Running);
        Restart(TimeSpan.FromHours(2));
        Start();
        Assert.Equal("bakers_dozen", Running);
    }

    /// <summary>
    /// At level 4 the offer runs without opening, and from level 5 it opens too. Level 8 is past
    /// its levelEnd of 7, and the last row differs from the second only in the weekday.
    /// </summary>
    [Theory]
    [InlineData(4, "mon", "welcome", false)]
    [InlineData(5, "mon", "welcome", true)]
    [InlineData(8, "mon", "", false)]
    [InlineData(5, "tue", "", false)]
    public void Levels_and_weekdays_decide_at_the_start(int level, string weekdays, string running, bool opens)
    {
        Values["special_offers_weekdays"] = weekdays;
        Values["special_offers_pool"] = """
            {"offers":[{"id":"welcome","iapName":"usd_0.49","style":"easter_day","gems":[1],"showLimit":-1,"purchaseLimit":-1,
            "levelStart":-1,"levelEnd":7,"duration":1}]}
            """;
        Start(level);
        Assert.Equal((running, opens), (Running, Popup is not null));
    }

    [Fact]
    public void An_offer_that_gives_nothing_takes_no_money()
    {
        Values["special_offers_pool"] = """
            {"offers":[{"id":"welcome","iapName":"usd_0.49","style":"easter_day","gems":[-200],"showLimit":-1,"purchaseLimit":-1,
            "levelStart":-1,"levelEnd":7,"duration":1}]}
            """;
        Start(5);
        // The fault has to be announced before the click that causes it. With -200 gems the
        // purchase must stop before a payment is requested, so Asked stays empty.
        ExpectFaults("welcome gives nothing");
        Popup!.Node.ReadyButtons(ButtonRole.Buy).First().Click();
        Settle();
        Assert.Empty(Asked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_paid_just_before_a_crash_is_given_once_and_not_offered_again(bool isBundle)
    {
        Start(8);
        var gems = ProfileStorage.numGems;
        if (isBundle) Leave(Popup);
        PressBuy(isBundle ? OpenBundles().Find("offer_starter_1")! : Popup!.Node);
        // The payment succeeds, but no frame runs before the kill, so only what is already stored
        // can bring the goods.
        Asked.Dequeue()(TestPayment.Paid);
        // The first start hands over what was paid, and the second would reveal it being given
        // twice.
        for (var start = 0; start < 2; start++)
        {
            Restart(isKilled: true);
            Start();
            Host.ClosePopups();
        }

        Assert.Equal(gems + (isBundle ? 100 : 120), ProfileStorage.numGems);
        Assert.Equal(isBundle ? "welcome" : "", Running);
        Assert.Equal(isBundle, OpenBundles().Find("offer_starter_1") is null);
    }

    [Fact]
    public void The_shop_shows_two_bundles_until_asked_for_more_and_a_one_time_bundle_goes_when_bought()
    {
        Start(6);
        var bundles = OpenBundles();
        Buy(bundles.Find("offer_starter_1")!);
        Assert.Equal(["offer_1", "offer_2"], Ids());

        // The section's last button is the one that asks for more.
        bundles.AllBelow<Button>()[^1].Click();
        Settle();
        Assert.Equal(6, Ids().Length);

        string[] Ids() => [.. bundles.Children.Select(static card => card.Name).Where(static name => name.StartsWith("offer_", StringComparison.Ordinal))];
    }

    /// <summary>
    /// Must be called again after a restart, since the nodes of the earlier game are gone with it.
    /// The section is looked up only after the shop has settled.
    /// </summary>
    Node OpenBundles()
    {
        var shop = Parts.Get<ShopFeature>();
        shop.OpenShopTabOrWindow();
        Settle();
        return shop.Instantiator.ItemsView.Section<UIPackedShopOffers>().Node;
    }
}
