/*
 * Checks that the offerwall and the partner link appear where they should and that what they owe
 * is paid exactly once, even if the game is killed on the way. Start launches the game with local
 * test services, gives due payments time to arrive and returns the gems. The tests compare that
 * number before and after a Restart, which keeps the stored data. Other cases cover the shop's
 * entries, a wall that fails and the partner's invitation.
 */
using Kestova.Ads;
using Kestova.Game.App;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class OfferwallTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// Linking is worth 50 gems and a milestone 7, which is where the sums below come from. The 9
    /// coins are listed too, but the tests expect them not to be paid.
    /// </summary>
    const string Partner = """
        {"isActive":true,"link":{"rewards":[{"s":"gems","x":50},{"s":"coins","x":9}]},"earn_tab":{"rewards":[{"s":"gems","x":7}]}}
        """;

    static LocalOfferwall Wall => (LocalOfferwall)Outside.Services.Offerwall!;

    /// <summary>
    /// The range includes level 5 but not 7. Without a service even a fitting level offers nothing.
    /// </summary>
    [Theory]
    [InlineData(4, true, false)]
    [InlineData(5, true, true)]
    [InlineData(7, true, false)]
    [InlineData(5, false, false)]
    public void IsOfferedWithinItsLevelsAndOnlyWithAService(int level, bool hasService, bool isOffered)
    {
        StartGame(new()
        {
            Level = level,
            Services = new() { Offerwall = hasService ? new LocalOfferwall() : null },
            Values = { ["offerwall_config"] = """{"level_from":5,"level_to":7,"placements":["badge"]}""" },
        });
        Assert.Equal(isOffered, OfferwallManager.GetAvailable(OfferwallManager.Placement.badge));
        Assert.False(OfferwallManager.GetAvailable(OfferwallManager.Placement.shop_gems));
    }

    /// <summary>The kill comes before the balance is known, before it is spent, before the answer is heard, and when it is a debt.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(10)]
    public void CreditsBecomeGemsOnceWhenTheWallIsGone(int? killAfterFrames)
    {
        var gems = Start();
        OfferwallManager.Show(OfferwallManager.Placement.shop_gems);
        Host.Wait(1);
        Wall.Credit(12);
        // A number kills the game that many frames after the credit, at different stages of the
        // payment. With null the wall stays open and a task adds further credits first. In both
        // cases no gems may arrive while the wall is open.
        Host.Frames(killAfterFrames ?? 10);
        Assert.Equal(gems, ProfileStorage.numGems);
        if (killAfterFrames is null) Press("Finish task");

        Restart(isKilled: true);
        // Start returns the gems after the restart, when the debt has been settled: the 12 credits
        // once, whichever frame was the last.
        Assert.Equal(gems + 12 + (killAfterFrames is null ? LocalOfferwall.TaskCredits : 0), Start());
        Assert.False(InterruptiveOverlay.isActive);
    }

    [Fact]
    public void TheShopOffersTheWallInBothOfItsPlaces()
    {
        Start();
        var shop = Stage.Root.GetBelow<MainScene>()!.parts.Get<Shop.ShopFeature>();
        shop.OpenShopTabOrWindow(null);
        Host.Wait(1);
        // Sections without such a tile give null, which OfType drops. The array is made before the
        // first click, so opening and closing the wall can't disturb the loop.
        var tiles = Stage.Root.AllBelow<Shop.ShopSectionView>().Select(static section => section.Node.Find("Offerwall")).OfType<Node>().ToArray();
        foreach (var tile in tiles)
        {
            tile.GetBelow<Button>()!.Click();
            Host.Wait(1);
            Host.PressKey(Key.Escape);
            Host.Wait(1);
        }

        foreach (var placement in (string[])["shop_gems", "shop_offers"])
        {
            Assert.Single(Stage.Events("offerwall_seen"), line => line.ToString().Contains(placement));
            Assert.Single(Stage.Events("offerwall_use"), line => line.ToString().Contains(placement));
        }
    }

    [Fact]
    public void AWallThatCannotBeShownLeavesTheGameFree()
    {
        ExpectFaults("content request FAILED");
        Start();
        Wall.IsFailing = true;
        OfferwallManager.Show(OfferwallManager.Placement.DefaultOfferWall);
        Host.Wait(1);
        // A failed request must remove both the overlay and any popup, as either would keep the
        // player from going on.
        Assert.False(InterruptiveOverlay.isActive || OpenedPopupTracker.anyPopupsOpened);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LinkingAndAMilestonePayOnce(bool isKilledBeforeTheServerAnswers)
    {
        var gems = Start();
        var coins = ProfileStorage.numCoins;
        TapPartnerBadge();
        Press("Link");
        Host.Tap("Link");
        Host.WaitUntil(static () => Outside.Services.Partner!.Status is PartnerStatus.Linked);
        // In one case the server has two seconds to answer. In the other the game is killed as
        // soon as the status is Linked, and the reward has to come with the next start.
        if (!isKilledBeforeTheServerAnswers) Host.Wait(2);
        Restart(isKilled: true);
        // The tuple is evaluated from left to right, so the coins are read after Start has loaded
        // the game and paid.
        Assert.Equal((gems + 50, coins), (Start(), ProfileStorage.numCoins));

        TapPartnerBadge();
        Press("Finish task");
        Restart(isKilled: true);
        Assert.Equal(gems + 57, Start());

        var partner = (LocalPartnerLink)Outside.Services.Partner!;
        ExpectFaults("cannot be parsed");
        // One milestone has a date long past and the other no readable date. Neither may pay, and
        // only the second may be reported as a fault.
        partner.Deliver(new("old", "2001-01-01T00:00:00Z"));
        partner.Deliver(new("odd", "yesterday"));
        Assert.Equal(gems + 57, ProfileStorage.numGems);
    }

    [Fact]
    public void TheRewardForLinkingComesWithTheNextSignInHoweverLateThatIs()
    {
        Start();
        Restart();
        var gems = Start();
        TapPartnerBadge();
        Press("Link");
        Host.Tap("Link");
        Host.WaitUntil(static () => Outside.Services.Partner!.Status is PartnerStatus.Linked);
        Restart(TimeSpan.FromDays(8), isKilled: true);
        // The partner is switched off by now and eight days have gone by, but a reward that was
        // earned by linking is still owed.
        Assert.Equal(gems + 50, Start(Partner.Replace("true", "false")));
    }

    [Fact]
    public void ThePartnerInvitesOnceAStart()
    {
        Start();
        TapPartnerBadge();
        Press("Link");
        Press("Link");
        Host.ClosePopups();

        Restart();
        // Adds an active popup to the configuration. The account was linked in the run before, so
        // this start can invite the player to earn more.
        Start(Partner.Replace("7}]", """7}],"popup":{"isActive":true}"""));
        // Calls the windows twice within one start; only the first call may bring the invitation.
        for (var visit = 0; visit < 2; visit++)
        {
            Stage.Root.GetBelow<MainScene>()!.parts.Screens.CallTabWindows();
            Host.Wait(1);
            Host.ClosePopups();
        }

        Assert.Single(Stage.Events("offerwall_popup_show"), static line => line.ToString().Contains("almedia_earn_more"));
    }

    /// <returns>The gems that the player has when everything that was due has been paid.</returns>
    int Start(string partner = Partner)
    {
        StartGame(new()
        {
            Level = 5,
            Services = new() { Settings = new() { Offerwalls = new() { TestWall = true, TestPartner = true } } },
            Values = { [AlmediaConfig.CONFIG_KEY] = partner },
        });
        // Payments from an earlier run arrive during these seconds. Without the wait the returned
        // gems would be too low, both as a starting value and as a result.
        Host.FastForward(TimeSpan.FromSeconds(12));
        Host.ClosePopups();
        return ProfileStorage.numGems;
    }

    void TapPartnerBadge()
    {
        Host.Tap(Stage.Root.GetBelow<MainScene>()!.parts.Menu.Node.Find(nameof(BadgesType.almedia))!);
        Host.Wait(1);
    }

    void Press(string text)
    {
        Host.Tap(text);
        Host.Wait(1.5);
    }
}
