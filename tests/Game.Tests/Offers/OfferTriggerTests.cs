/*
 * Plays the offer system from outside: it configures groups of offers, starts the game, lets time
 * pass, gives occasions and checks which offer popup is open. Configure and changes to Values come
 * before the Start or restart that is to use them, and Ask, Play or a signal then supplies the
 * occasion. Play turns one word of a story into such an action, and the theory over Stories
 * compares Shown after it. Much of the JSON is written with single quotes, which keeps the tables
 * readable.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Kestova.Game.Content;
using Kestova.Game.Events;
using Kestova.Game.Offers;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class OfferTriggerTests : OfferFixture
{
    /// <summary>
    /// Rules of a group: A comes first, a purchase leads to B and a refusal to C. B and C have no
    /// branches, so after either of them the next occasion begins again at A, as the story "tree"
    /// shows.
    /// </summary>
    const string Tree = "'offersTree':{'offerId':'A','purchase':{'offerId':'B'},'decline':{'offerId':'C'}}";
    const string Decline = "'offersTree':{'offerId':'A','decline':{'offerId':'C'}}";
    const string Timed = "'durationM':60,'badgeEnabled':true,'groupId':'shelf'";
    /// <summary>
    /// A window of three hours from 18:00 UTC every day. In the story "schedule" one purchase uses
    /// up the limit for its window, +1440 lands at the same time of the next day, where A is on
    /// offer again, and +180, a whole window's length, ends outside wherever in the window it
    /// began.
    /// </summary>
    const string Evenings = "'schedule':{'type':'day','startDateUTC':'2020-01-01T18:00:00Z','recurrenceEvery':1,'durationH':3}";
    const string Home = "'triggers':[{'type':'AppStart'},{'type':'EnteredHomeTab'}]";

    /// <summary>
    /// The rules of A's group and of B's (null for none), what the offers have, and a story. "ask" runs short of gems, "home" enters the
    /// village, "+N" lets minutes pass, and what follows a colon is the offer that is open after the step.
    /// </summary>
    public static TheoryData<string, string, string?, string, string> Stories => new()
    {
        { "level gate", "'levelFrom':7", null, "", "ask:" },
        { "other trigger", "'triggers':[{'type':'not_enough_energy_spend_attempt'}]", null, "", "ask: home:" },
        { "after the energy popup", "'triggers':[{'type':'not_enough_energy_spend_attempt'}]", null, "", "energy: close:A close:" },
        { "priority", "'priority':2", "'priority':1", "", "ask:B close:A close:" },
        { "one of an offer group", "'priority':2", "'priority':1", Timed, "ask:B close: restart ask:B close:" },
        { "tree", Tree, null, "", "ask:A buy: restart ask:B close: ask:A close: restart ask:C close: ask:A" },
        { "timed offer stays until it runs out", Tree, null, Timed, "ask:A close: +59 restart ask:A close: +2 ask:C" },
        { "runs out while open", Tree, null, Timed + ",'optionalElements':[true]", "ask:A +61 wait: ask:C" },
        { "runs out while open, without a timer", Tree, null, Timed, "ask:A +61 wait: ask:C" },
        { "chain", Tree + ",'chained':true", null, Timed, "ask:A close:C close: ask:A buy:B buy:" },
        { "a chain opens no others", Home + ",'chained':true," + Decline, Home, "'durationM':60", "wait:A close:C close:" },
        { "chain with a limit", Tree + ",'chained':true,'purchaseLimit':1", null, Timed, "ask:A buy: ask: +90 restart ask:" },
        { "purchase limit", "'purchaseLimitInSequence':1,'showCap':5", null, Timed, "ask:A buy: restart ask: +90 ask:" },
        { "group cooldown", "'groupCooldown':30", null, "", "ask:A close: +29 restart ask: +2 ask:A" },
        { "purchase cooldown", Tree + ",'purchaseCooldown':30", null, "", "ask:A buy: +29 restart ask: +2 ask:B" },
        { "session limit", "'sessionLimit':1", null, "", "ask:A close: ask: restart ask:A" },
        { "limits outlast a purchase", "'groupCooldown':30,'purchaseCooldown':60,'sessionLimit':1", null, "", "ask:A buy: ask: restart ask: +31 ask: +30 ask:A buy: +61 ask:" },
        { "schedule", Evenings + ",'purchaseLimit':1", null, Timed, "ask: +370 ask:A buy: ask: restart +1440 ask:A close: +180 ask:" },
        { "show cap", Home + ",'showCap':2", null, Timed, "wait:A close: restart wait:A close: restart wait: home:" },
        { "no shows at all", Home + ",'showCap':0", null, Timed, "wait: home:" },
        { "one unasked offer for each start", Home, Home, "'durationM':60,'badgeEnabled':true", "wait:A close: home: restart wait:A" },
        { "tokens belong to the wheel", "'triggers':[{'type':'out_of_wof_tokens'},{'type':'AppStart'}]", null, "", "wait: tokens:A" },
    };

    /// <summary>
    /// Each story is split at its spaces into steps, and each step at its colon. Take "group
    /// cooldown": ask:A opens A, close: expects nothing open, +29 and restart are only played, ask:
    /// still falls within the 30 minutes, and after +2, at 31 minutes, ask:A succeeds. The restart
    /// in between shows that the cooldown outlives the session.
    /// </summary>
    [Theory]
    [MemberData(nameof(Stories))]
    public void TheRulesSayWhichOfferAppears(string name, string groupA, string? groupB, string offer, string story)
    {
        Values.Remove("offers_self_opening_per_start");
        // A null groupB leaves B without a group, so only A's tree can lead to it; an empty string
        // gives it a group without extra rules. C has no group in any story and depends on a tree.
        Configure([Offer("A", offer), Offer("B", offer), Offer("C", offer)], groupB is null ? [Group("A", groupA)] : [Group("A", groupA), Group("B", groupB)]);
        Start();
        foreach (var (number, step) in story.Split(' ').Index())
        {
            var parts = step.Split(':');
            Play(parts[0]);
            // Only a step with a colon is checked. "close:" splits into two parts, the second one
            // empty, and so demands that no offer is open; "restart" has a single part and passes
            // unchecked.
            if (parts is [_, var expected]) Assert.True(expected == Shown, $"{name}, step {number + 1} ({step}): '{Shown}' is open.");
        }
    }

    /// <summary>
    /// The windows count from Monday 3 March 2025, 09:00, and their end is exclusive: 48 hours are
    /// over at exactly 09:00 on the 5th. Every second day gives the 3rd and the 5th but not the
    /// 4th. Every second week gives the weeks of the 3rd and the 17th, so Friday the 21st is open
    /// until 14:00, while Friday the 14th is in a skipped week. With a duration of -1 the end comes
    /// from endDateUTC.
    /// </summary>
    [Theory]
    [InlineData("'type':'none','durationH':48", "03-05 08:59", "03-05 09:00")]
    [InlineData("'type':'none','durationH':48", "03-05 09:00", null)]
    [InlineData("'type':'none','durationH':48", "03-03 08:59", null)]
    [InlineData("'type':'none','durationH':-1,'endDateUTC':'2025-03-04T00:00:00Z'", "03-03 10:00", "03-04 00:00")]
    [InlineData("'type':'day','recurrenceEvery':2,'durationH':3", "03-05 11:00", "03-05 12:00")]
    [InlineData("'type':'day','recurrenceEvery':2,'durationH':3", "03-04 11:00", null)]
    [InlineData("'type':'week','recurrenceEvery':2,'weekdays':['mn','Friday'],'durationH':5", "03-21 13:00", "03-21 14:00")]
    [InlineData("'type':'week','recurrenceEvery':2,'weekdays':['mn','Friday'],'durationH':5", "03-14 13:00", null)]
    [InlineData("'type':'week','recurrenceEvery':2,'weekdays':['mn','Friday'],'durationH':5", "03-17 15:00", null)]
    public void AScheduleIsOpenInItsWindows(string members, string moment, string? end)
    {
        var json = JsonNode.Parse($"{{'startDateUTC':'2025-03-03T09:00:00Z',{members}}}".Replace('\'', '"'))!.AsObject();
        var isOpen = ScheduleEntryParser.Parse(json, "").TryGetAvailableTimeData(
            DateTime.Parse($"2025-{moment}", CultureInfo.InvariantCulture), out _, out var closing);
        Assert.Equal(end, isOpen ? closing.ToString("MM-dd HH:mm", CultureInfo.InvariantCulture) : null);
    }

    [Fact]
    public void ABrokenOfferIsLeftOutWithOneLineAndTheCallerIsAnswered()
    {
        (string Id, string Offer, string Group)[] broken =
        [
            ("odd style", "'styleId':'nonsense'", ""),
            ("no slots", "'slots':[]", ""),
            ("null slots", "'slots':null", ""),
            ("two prices", "'slots':[{'id':'x','iap':'usd_0.99','altPrice':[{'id':'gems','value':1}],'items':[{'id':'gems','value':1}]}]", ""),
            ("no goods", "'slots':[{'id':'x','iap':'usd_0.99','items':[{'id':'gems','value':0}]}]", ""),
            ("wrong count", "'styleId':'big_art_v1'", ""),
            ("no picture", "'remoteAssetPackId':'absent'", ""),
            ("no days", "", "'schedule':{'type':'day','startDateUTC':'2020-01-01','recurrenceEvery':0,'durationH':3}"),
            ("schedule in words", "", "'schedule':'daily'"),
            ("odd schedule", "", "'schedule':{'type':'yearly'}"),
        ];
        // A lower priority number is served first, as the story "priority" shows, so 9 puts the
        // good group behind any with a smaller number. A broken offer among those that slipped
        // through would open instead and fail the test.
        Configure(
            [.. broken.Select(static each => Offer(each.Id, each.Offer)), Offer("good")],
            [.. broken.Select(static each => Group(each.Id, each.Group)), Group("good", "'priority':9")]);
        AllowFaults("is left out");
        Start();

        var answers = new List<bool>();
        Assert.Equal("good", Ask((_, purchased) => answers.Add(purchased)));
        Assert.Empty(answers);
        Play("buy");
        Assert.Equal([true], answers);
        Assert.All(broken, each => Assert.Single(Lines, line => line.Contains($"'{each.Id}'")));
    }

    /// <summary>
    /// With the no-ads purchase made, A may not be shown, and the same call must go on to B
    /// although B's trigger has another name. The caller is answered once, after B is closed, and
    /// not for the skipped offer.
    /// </summary>
    [Fact]
    public void AnOfferThatMayNotBeShownHoldsNobodyUp()
    {
        var noAds = Offer("A", "'styleId':'no_ads_v1','optionalElements':[false,false],'localisation':['','']");
        Configure([noAds, Offer("B")], Group("A", trigger: "not_enough_energy_spend_attempt"), Group("B", trigger: "main_not_enough_energy_to_use_container"));
        Start();
        Purchasing.IAPNoAdsManager.SetPurchased();
        var answers = 0;
        LiveOpsOffersEntryPointManager.CallTriggerNotEnough(
            (_, _) => answers++, Analytics.EnumNotEnoughTrigger.main_not_enough_energy_gems_energy_spend_attempt);
        Pass(1);
        Assert.Equal(("B", 0), (Shown, answers));
        Close();
        Assert.Equal(1, answers);
    }

    /// <summary>
    /// A goes on opening for the rest of its 60 minutes although its group has gone. B shares the
    /// groupId in Timed and has to wait: closing A opens nothing, and only after 61 minutes does B
    /// get its turn and A leave the triggered offers.
    /// </summary>
    [Fact]
    public void AnOfferWhoseGroupIsWithdrawnStaysForItsTimeAndBlocksItsSuccessor()
    {
        string[] offers = [Offer("A", Timed), Offer("B", Timed)];
        Configure(offers, Group("A"));
        Start();
        Assert.Equal("A", Ask());

        Configure(offers, Group("B"));
        Play("restart");
        Assert.Equal("A", Ask());
        Close();
        Assert.Equal("", Shown);
        Play("+61");
        Assert.Equal("B", Ask());
        Assert.Null(Offers.Triggered.Find("A"));
    }

    /// <summary>Also where the old tree would go on with an offer that the pool has lost.</summary>
    [Theory]
    [InlineData("'offersTree':{'offerId':'A'}")]
    [InlineData(Decline)]
    public void ChangedRulesHoldAsSoonAsNoOfferIsUp(string tree)
    {
        // These offers have no duration, so nothing keeps A alive once it is closed, and the new
        // rules hold at the next start. With the Decline tree C would have been next, but it is no
        // longer in the pool, and B opens.
        Configure([Offer("A"), Offer("C")], Group("A", $"'triggerGroupId':'one',{tree}"));
        Start();
        Assert.Equal("A", Ask());
        Close();
        Configure([Offer("A"), Offer("B")], Group("B", "'triggerGroupId':'one'"));
        Play("restart");
        Assert.Equal("B", Ask());
    }

    /// <summary>As version 1.0.0 has stored them: its steps go on beyond the end of the tree.</summary>
    [Theory]
    [InlineData("'ss':'0','a':0", 0, "C")]
    [InlineData("'ss':'00','a':0", 0, "A")]
    [InlineData("'ss':'000','a':1", 0, "C")]
    [InlineData("'ss':'1','a':0", 1, "")]
    public void AGroupGoesOnFromAnOlderSave(string state, int limit, string expected)
    {
        // The saved string may be longer than the tree, which has only A and C here. One 0 goes on
        // with C, two run past the end and return to A, and three give C again. In the last row a
        // 1 meets a purchase limit of 1 and nothing opens, while the limit of 0 in the other rows
        // blocks nothing.
        var group = Group("A", $"{Decline},'purchaseLimit':{limit}");
        Configure([Offer("A"), Offer("C")], group);
        Start();
        const string Never = "12/31/9999 23:59:59", Before = "01/01/2025 12:00:00";
        var save = $"'ed':'{Never}','ad':'{Before}','lsd':'{Before}','pd':null,'es':0,'hd':0,'rd':'{Never}','sc':0,'scv':-1,{state}".Replace('\'', '"');
        DataStorage.SetString("LiveOpsOfferSystem.triggers_save_local", $$"""{"for A":{ {{save}},"tgd":{{group}} } }""", deviceSpecific: true);
        Play("restart");
        Assert.Equal(expected, Ask());
    }

    [Fact]
    public void AnOfferThatWasHeldBackComesAtTheNextOccasion()
    {
        // A uses up the one offer that may open by itself in this start, so B is held back after
        // the interstitial. B's cooldown of a day makes the second half telling: had being held
        // back counted as being shown, B would still be cooling down after the restart.
        Values["offers_self_opening_per_start"] = 1;
        Values["noads_active"] = true;
        Configure([Offer("A"), Offer("B")], Group("A", trigger: "AppStart"), Group("B", "'groupCooldown':1440", "InterstitialAdClosed"));
        Start();
        Assert.Equal("A", Shown);
        Close();
        Dispatcher.SendSignal("completed_interstitial");
        Pass(1);
        Assert.Equal("", Shown);

        Configure([Offer("B")], Group("B", "'groupCooldown':1440", "InterstitialAdClosed"));
        Play("restart");
        Dispatcher.SendSignal("completed_interstitial");
        Pass(1);
        Assert.Equal("B", Shown);
    }

    [Fact]
    public void NoAdsIsOfferedOnceAfterAnInterstitial()
    {
        Values.Clear();
        Values["noads_active"] = true;
        Start(builtIn: true);
        foreach (var expected in (string[])["no_ads_offer", ""])
        {
            Dispatcher.SendSignal("completed_interstitial");
            Pass(1);
            Assert.Equal(expected, Shown);
            Host.ClosePopups();
        }
    }

    [Fact]
    public void TheOfferwallsOfferLeadsToTheWallAndAnswersItsCaller()
    {
        // An empty list of slots is valid for this style, whereas the test of broken offers
        // expects an offer without a style of its own to be left out for it.
        Configure([Offer("A", "'styleId':'offerwall_offer_v1','slots':[]")], Group("A"));
        Start(wall: new());
        var (gems, answers) = (ProfileStorage.numGems, new List<bool>());
        Assert.Equal("A", Ask((_, purchased) => answers.Add(purchased)));
        Host.Tap(MergeLocalization.GetLocalization("ui_offer_errands_button"));
        Pass(1);
        Host.Tap("Finish task");
        Pass(1);
        Assert.Equal([true], answers);
        Assert.Equal(("", gems + Services.LocalOfferwall.TaskCredits), (Shown, ProfileStorage.numGems));
    }

    [Fact]
    public void TheOfferwallsBadgeNeedsOnlyItsOwnPlacement()
    {
        Values["offerwall_config"] = """{"level_from":1,"level_to":99,"placements":["badge"]}""";
        Configure([Offer("A", "'styleId':'offerwall_offer_v1','slots':[],'badgeEnabled':true")], Group("A", trigger: "AppStart"));
        Start(wall: new());
        Host.Tap(Stage.Root.GetBelow<OfferBadgeView>()!.Node);
        Pass(1);
        Host.Tap("Finish task");
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "A")]
    public void NothingIsSoldWhileAGiftOfEnergyIsDue(int energy, string expected)
    {
        Values["ftue_registry"] = """{"ftueList":["FirstV2","CompleteLevelV2","OutOfEnergy"]}""";
        Configure([Offer("A")], Group("A", trigger: "not_enough_energy_spend_attempt"));
        Start(tutorials: true);
        ProfileStorage.numEnergy = energy;
        LiveOpsOffersEntryPointManager.CallEntryPoint(null, EntryPoint.NotEnoughEnergySpendAttempt);
        Pass(0.7);
        Assert.Equal(expected, Shown);
    }

    [Fact]
    public void NothingOpensDuringADrag()
    {
        Configure([Offer("A")], Group("A"));
        Start();
        Host.Press(new(360, 1000));
        Host.Frames();
        // The pointer is still down, so the request opens nothing yet. It is not lost either:
        // after the release A appears without a second Ask.
        Assert.Equal("", Ask());
        Host.Release();
        Pass(0.5);
        Assert.Equal("A", Shown);
    }

    [Fact]
    public void ABadgeOpensItsOfferAndLeavesWithIt()
    {
        // The cooldown of 600 minutes outlasts the 61 that pass below, so A cannot be triggered
        // anew and bring a second badge after the first.
        Configure([Offer("A", Timed)], Group("A", "'groupCooldown':600", "AppStart"));
        Start();
        Host.Tap(Stage.Root.GetBelow<OfferBadgeView>()!.Node);
        Pass(1);
        Assert.Equal("A", Shown);
        Close();
        Play("+61");
        Pass(3);
        Assert.Null(Stage.Root.GetBelow<OfferBadgeView>());
    }

    [Fact]
    public void AnAssetPackBringsThePicturesThatItHas()
    {
        var look = "'styleId':'big_art_v1','optionalElements':[false,false,false],'localisation':['',''],'remoteAssetPackId':'spring'";
        Configure([Offer("A", $"{Timed},{look},'headerFontStyle':{{'c_face':'#123456','use_face_tex':true}}")], Group("A"));
        Start();
        Assert.Equal("", Ask());

        // Until now the offer's pack was unknown and nothing opened. Once the pack is registered
        // and SyncConfig has run, the same session can show the offer, without another Configure
        // or restart.
        RemoteAssetStorage.SetBuiltInAssetPacks([new() { id = "spring", localSpritesList = new Dictionary<string, string> { ["art"] = "🌷" } }]);
        RemoteAssetStorage.SyncConfig([], 6, Stage.Clock.UtcNow);
        Assert.Equal("A", Ask());
        Assert.Same(Stage.Pictures["🌷"], Popup!.Node.Find("Key art")!.Get<Picture>()!.Sprite);
        Assert.Equal("#123456", Popup.Node.Find("Ribbon")!.GetBelow<Label>()!.Style.Color);
    }

    [Theory]
    [InlineData(6, "")]
    [InlineData(7, "welcome_offer")]
    [InlineData(8, "starter_pack")]
    public void TheBuiltInOffersComeWithTheirLevels(int level, string offerId)
    {
        Values.Clear();
        Start(level, builtIn: true);
        Host.ClosePopups();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.LevelComplete);
        Assert.Equal(offerId, Shown);
    }

    void Play(string step)
    {
        switch (step)
        {
            case "ask": Ask(); break;
            case "close": Close(); break;
            case "wait": Pass(2); break;
            case "home":
                Scene.Screens.CallTabWindows();
                Pass(0.7);
                break;
            case "energy":
                Scene.Get<Economy.EnergyFeature>().ShowEnergyTopUp(fromTop: false);
                Pass(1);
                break;
            case "tokens":
                LiveOpsOffersEntryPointManager.CallEntryPoint(null, EntryPoint.OutOfTokens);
                break;
            case "buy":
                Press($"{Shown}_1");
                CloseChests();
                break;
            case "restart":
                Restart();
                Start();
                break;
            default:
                // Any other word must be a number of minutes. int.Parse accepts the leading plus,
                // so +59 is 59, and a misspelt step throws instead of passing unnoticed.
                Host.StayAway(TimeSpan.FromMinutes(int.Parse(step, CultureInfo.InvariantCulture)));
                break;
        }
    }
}
