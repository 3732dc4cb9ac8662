/*
 * Plays the team features through the game's screens against a server inside the same process, and
 * checks what is shown, stored, paid and reported. A test starts the game, puts other people on
 * the server as TeamMate objects, then taps, types and waits through Host. Trouble comes in two
 * ways: IsStopped takes the whole server down, while LossyLink and LossySocket pass requests on
 * and withhold what comes back. Scene, Teams and Screen look up the running scene at each use, so
 * they still hold after a restart. Alerts are recorded only in games begun with Start.
 */
using Kestova.Game.App;
using Kestova.Game.Content;
using Kestova.Game.Mail;
using Kestova.Game.Screens;
using Kestova.Game.Teams;
using Kestova.Game.Ui;
using Kestova.Services;
using Nakama;
using static Kestova.Game.Social.ISocialMessage;

namespace Kestova.Game.Tests;

/// <summary>The real game, played through its screens, with other people on the server inside it.</summary>
public sealed class TeamScreensTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// Filled in the order of showing by the handler that Start adds. The tests compare the whole
    /// list, so an unexpected or repeated alert fails them too.
    /// </summary>
    readonly List<AlertType> alerts = [];

    MainSceneParts Scene => Stage.Root.GetBelow<MainScene>()!.parts;

    SocialController Teams => Scene.Get<SocialController>();

    TeamsTabState? Screen => Stage.Root.GetBelow<TeamsTab>()!.Current;

    [Fact]
    public void ALeaderFoundsAcceptsChatsGetsEnergyPromotesAndRemoves()
    {
        Start();
        var gems = ProfileStorage.numGems;
        Host.FoundPrivateTeam("Moon Moths", "Robin");
        // The price of 50 gems is held in reservedGemsForCreatingTeam until the outcome is known.
        // A reserve of 0 shows that the payment is settled, not just taken.
        Assert.Equal((gems - 50, 0, true), (ProfileStorage.numGems, ProfileStorage.reservedGemsForCreatingTeam, Teams.team!.isPrivate));

        var ada = new TeamMate(Host, "Ada").Join("Moon Moths");
        Host.Wait(0.5);
        Host.Choose("ui_clubs_admin_view_button");
        Host.TapNode("Accept");
        Host.ClosePopups();
        Assert.False(Shows(Text("ui_clubs_admin_invite_body")));

        ada.OpenChat().Say("<size=900>hello");
        Host.Enter("Welcome!");
        // Markup in somebody else's message has to appear as the characters that were typed;
        // otherwise a member could blow up the text in everyone's chat.
        Assert.True(Find("<size=900>hello")!.IsPlain);
        Assert.Equal(("Robin", "Welcome!"), (ada.Messages[0].userName, ada.Messages[0].content.message));

        Host.Choose("ui_clubs_chat_ask");
        ada.Help();
        Host.Wait(0.5);
        Assert.True(Shows("1/5"));
        // One help out of five already brings a letter, and claiming it gives 5 energy.
        Assert.Equal(5, ClaimEnergyLetter());

        var coins = ProfileStorage.numCoins;
        ada.AskForEnergy();
        Host.Wait(0.5);
        Host.Choose("ui_clubs_chat_reuest_enegry_button");
        // The second press on the same request must not pay again: the coins rise by 10, not by
        // 20.
        Host.Choose("ui_clubs_chat_reuest_enegry_button");
        Assert.Equal(coins + 10, ProfileStorage.numCoins);

        Host.TapNode("Team info");
        Select("Ada");
        Host.Choose("ui_clubs_admin_user_coleader_popup_header");
        Answer(yes: true);
        Assert.True(Shows(Text("ui_clubs_info_list_role_coleader")));

        // Four yes clicks, 0.3 seconds apart, must not be enough to remove Ada. In the first round
        // a no after a further pause still keeps her; in the second a yes at the same moment
        // removes her.
        foreach (var isSure in (bool[])[false, true])
        {
            Select("Ada");
            Host.Choose("ui_clubs_admin_user_remove_popup_header");
            for (var clicks = 0; clicks < 4; clicks++) Answer(yes: true, pause: 0.3);
            Host.Wait(0.5);
            Answer(isSure);
            Assert.Equal((!isSure, !isSure), (ada.User.inTeam, Shows("Ada")));
        }

        Assert.Empty(alerts);
    }

    /// <summary>
    /// Three clicks fall on one spot while the list changes beneath it. At 0.25 seconds apart only
    /// the first may count, which makes a team of 2 with the leader; at 0.65 all three count, which
    /// makes 4.
    /// </summary>
    [Theory]
    [InlineData(0.25, 1)]
    [InlineData(0.65, 3)]
    public void OnlyDeliberateClicksGoOnAdmittingApplicants(double pause, int admitted)
    {
        Start();
        Host.FoundPrivateTeam("Moon Moths", "Robin");
        // Four people apply for three clicks, so that each click still has an applicant to meet.
        foreach (var name in (string[])["Ada", "Bob", "Cat", "Dan"]) new TeamMate(Host, name).Join("Moon Moths");
        Host.Wait(0.5);
        Host.Choose("ui_clubs_admin_view_button");
        Host.ClickOn(Host.PointOf(Stage.Root.Find("Accept")!), clicks: 3, pause);
        Assert.Equal(1 + admitted, Teams.team!.count);
    }

    [Fact]
    public void ARequestToJoinIsDeclinedOrAcceptedAndAMemberCanBeRemoved()
    {
        Start();
        var (ada, bo) = (new TeamMate(Host, "Ada").Found("Larks", open: false), new TeamMate(Host, "Bob").Found("Swifts", open: false));
        Host.JoinTeam("Larks", "Robin");
        Host.PressKey(Key.Escape);
        Host.Wait(0.5);
        Assert.True(Shows(Text("ui_clubs_list_request_info_header")));

        Host.ViewTeam("Larks");
        // The answer arrives while Robin is looking at the team, so the open view itself has to
        // change: the refusal appears and the button for recalling the request goes.
        ada.Manage(ada.Team.Decline, "Robin");
        Host.Wait(0.5);
        Assert.Equal((true, false), (Shows(Text("ui_clubs_list_request_denied_body")), Shows(Text("ui_clubs_info_recall_button"))));
        Host.PressKey(Key.Escape);
        Host.Wait(0.5);
        Assert.True(Shows(Text("ui_clubs_list_request_denied_header")));

        // A new search replaces the notice about the refusal, which would otherwise stay above its
        // results.
        Host.Enter("Swifts");
        Assert.False(Shows(Text("ui_clubs_list_request_denied_header")));
        Host.Choose("ui_clubs_admin_view_button");
        Host.Choose("ui_clubs_info_join_button");
        bo.Manage(bo.Team.Accept, "Robin");
        Host.Wait(0.5);
        Assert.IsType<TeamsTabStateMyTeam>(Screen);

        // Promotion lets Robin try to remove members, but not Bob, who leads the team: this ends
        // in an alert instead of the yes-no question.
        bo.Manage(bo.Team.Promote, "Robin");
        Host.TapNode("Team info");
        Select("Bob");
        Host.Choose("ui_clubs_admin_user_remove_popup_header");
        Assert.Equal([AlertType.socialRemoveLeaderError], alerts);

        bo.Manage(bo.Team.Ban, "Robin");
        Host.Wait(0.5);
        Assert.IsType<TeamsUnlockedState>(Screen);
        // After the ban the tab is back at the search, where Swifts can still be viewed, but
        // joining is marked as unavailable.
        Host.Choose("ui_clubs_admin_view_button");
        Assert.True(Shows(Text("ui_clubs_disclaimer_join_unvailable")));
        Assert.Equal(SocialState.Unlocked, Teams.socialState);

        // A declined request, unlike a ban, leaves the way in open: as soon as Larks is an open
        // team, the same player joins it at once.
        ada.Team.Update("Larks", "Come in", ada.Team.avatar, 0, openedTeam: true, 50, null);
        Host.Wait(0.5);
        Host.PressKey(Key.Escape);
        Host.Wait(0.5);
        Host.ViewTeam("Larks");
        Host.Choose("ui_clubs_info_join_button");
        Assert.Equal("Larks", Teams.team?.name);
    }

    [Fact]
    public void AnAcceptanceWhoseNoticeGotLostShowsWhenTheConnectionIsBack()
    {
        Start();
        new TeamMate(Host, "Ada").Found("Larks", open: false);
        Host.JoinTeam("Larks", "Robin");
        var server = Outside.Services.LocalServer;
        server.IsStopped = true;
        // Changes the stored rank directly while the server is down, so no notice goes out and the
        // game has to ask for itself on its return. The last in the roster is Robin, who came
        // after Ada.
        server.Backend.Game.Change(static world =>
            world.State.Teams.Values.Single(static team => team.Name == "Larks").Roster[^1].Rank = LocalServer.Rank.Member);
        server.IsStopped = false;
        Host.WaitUntil(() => Screen is TeamsTabStateMyTeam, patience: 10);
    }

    [Fact]
    public void AMessageThatArrivedAlthoughItsAnswerGotLostLeavesTheField()
    {
        Start();
        Host.JoinTeam("Ford", "Robin");
        // The laptop uses the player's own account, so what it says counts as said by the player.
        var laptop = new TeamMate(Host, "Robin", account: UserIdentifiers.userId2).Join("Ford Friends");
        var server = Outside.Services.LocalServer;
        server.IsStopped = true;
        Host.Enter("Hello");
        Assert.Equal([AlertType.socialGenericError], alerts);

        server.IsStopped = false;
        Host.Wait(5);
        // Plays the lost message turning up in the chat. Its text and author equal those of the
        // text that failed, which is how the game can tell that it arrived and may empty the
        // field.
        laptop.Say("Hello");
        Host.WaitUntil(() => Screen!.Node.GetBelow<TextField>()!.Text == "");
    }

    [Fact]
    public void WhileTheServerIsDownTheScreenSaysSoAndNothingIsLostOrDoubled()
    {
        Start();
        var (server, gems) = (Outside.Services.LocalServer, ProfileStorage.numGems);
        server.IsStopped = true;
        Host.FoundPrivateTeam("Moon Moths", "Robin");
        Host.WaitUntil(() => alerts.Count > 0, patience: 30);
        Host.Choose("ui_clubs_create");
        // The first attempt has already taken the 50 gems. A second one while the server is down
        // may only raise another alert, not take 50 more.
        Assert.Equal((2, gems - 50), (alerts.Count, ProfileStorage.numGems));

        server.IsStopped = false;
        // No team was founded, so the gems come back by themselves once the server can be asked.
        Host.WaitUntil(() => ProfileStorage.numGems == gems, patience: 30);
        Host.ViewTeam("Ford");
        Host.Choose("ui_clubs_info_join_button");
        var ada = new TeamMate(Host, "Ada").Join("Ford Friends");
        Host.Choose("ui_clubs_chat_ask");
        ada.Help();
        ada.AskForEnergy();
        // This unsent text has to outlive the loss of the connection and the reloading of the
        // chat; it is checked near the end.
        Host.Write("Half a thought");
        Host.Wait(0.5);
        var coins = ProfileStorage.numCoins;
        Host.Choose("ui_clubs_chat_reuest_enegry_button");

        server.IsStopped = true;
        // The coins for the help must appear soon, although the server goes down right after the
        // press.
        Host.WaitUntil(() => Shows($"{coins + 10}"), patience: 2.5);
        Host.FastForward(TimeSpan.FromSeconds(20));
        Assert.True(Shows(Text("ui_clubs_no_connection")));
        // While the server is down, claiming brings nothing and must not use up the letter: the
        // same letter gives its 5 energy after the return, and the mail counter then drops to 0.
        Assert.Equal(0, ClaimEnergyLetter());

        server.IsStopped = false;
        new TeamMate(Host, "Bob").Join("Ford Friends").Say("Missed me?");
        Host.WaitUntil(() => Shows("Missed me?"));
        Assert.False(Shows(Text("ui_clubs_no_connection")));
        Assert.Equal("Half a thought", Screen!.Node.GetBelow<TextField>()!.Text);
        Assert.Equal(5, ClaimEnergyLetter());
        Assert.Equal(0, Scene.Get<MailFeature>().Counter.numberOfEmailsWithEnergy);
    }

    /// <summary>
    /// A broken connection and a gateway's 504 both leave open whether the server did the work, so
    /// the game must treat neither as a refusal.
    /// </summary>
    [Theory]
    [InlineData(WebOutcome.NoConnection, 0)]
    [InlineData(WebOutcome.HttpError, 504)]
    public void ATeamIsPaidAlsoWhenTheAnswerGotLost(WebOutcome outcome, int status)
    {
        // Only the answer is lost: the link waits for the server before it returns the loss, so
        // the team exists and the 50 gems are owed.
        var link = new LossyLink { Loses = "create_group", Loss = new(outcome, "The answer got lost.") { Status = status } };
        StartGame(new() { Level = 15, Services = new() { GameServer = link } });
        Host.OpenTeams();
        var gems = ProfileStorage.numGems;
        Host.FoundPrivateTeam("Moon Moths", "Robin");
        Host.WaitUntil(() => Screen is TeamsTabStateMyTeam);
        Assert.Equal((gems - 50, 0), (ProfileStorage.numGems, ProfileStorage.reservedGemsForCreatingTeam));
    }

    /// <summary>
    /// The account can't tell at first either. Where Ada's team has the name already, none is founded; the player joins hers and soon leads it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APriceWithoutAnAnswerIsSettledWhenTheNetworkReturns(bool isFounded)
    {
        var link = StartOnLossyLink();
        var ada = new TeamMate(Host, "Ada").Found(isFounded ? "Larks" : "Moon Moths", open: true);
        var gems = ProfileStorage.numGems;
        // The address only has to contain this text, so it matches create_group and the later
        // questions about groups as well.
        link.Loses = "group";
        Host.FoundPrivateTeam("Moon Moths", "Robin");
        // Waits for a second failed request, so that a question after the founding has gone
        // unanswered too. Until one is answered, the price has to stay in reserve, neither spent
        // nor returned.
        Host.WaitUntil(() => Lines.Count(static line => line.StartsWith("A request to the game server ended", StringComparison.Ordinal)) > 1);
        Assert.Equal((gems - 50, 50), (ProfileStorage.numGems, ProfileStorage.reservedGemsForCreatingTeam));

        link.Loses = null;
        if (!isFounded)
        {
            Host.ViewTeam("Moon");
            Host.Choose("ui_clubs_info_join_button");
            // Once Ada has left, Robin leads a team of exactly the wanted name. The game must not
            // take it for the one that it tried to found, and has to return the 50 gems.
            ada.Leave();
        }

        Host.WaitUntil(() => ProfileStorage.reservedGemsForCreatingTeam == 0, patience: 15);
        Assert.Equal((isFounded ? gems - 50 : gems, "Moon Moths"), (ProfileStorage.numGems, Teams.team?.name));
    }

    /// <summary>The game is killed before it hears whether the server has founded the team.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void GemsPaidForATeamComeBackUnlessItWasFounded(bool isFounded)
    {
        Start();
        var gems = ProfileStorage.numGems;
        // With the server down the request can't found anything, which gives the case where the
        // gems must come back.
        Outside.Services.LocalServer.IsStopped = !isFounded;
        Host.Choose("ui_clubs_create");
        Host.Write("Moon Moths", field: 0);
        Host.Choose("ui_clubs_create");
        Host.Write("Robin");
        Host.PressKey(Key.Enter);
        Host.WaitUntil(() => ProfileStorage.numGems == gems - 50);
        if (isFounded)
        {
            // The server inside the game answers in the same frame, so this puts back what another one's answer would have changed.
            Host.WaitUntil(() => Teams.team is not null);
            ProfileStorage.reservedGemsForCreatingTeam = 50;
            Host.Wait(3);
        }

        // The second start shows that settling happens once: where no team was founded, a repeated
        // refund would leave the player with 50 gems too many.
        for (var start = 0; start < 2; start++)
        {
            Restart(isKilled: true);
            StartGame();
            Host.WaitUntil(() => Teams.socialUser is not null);
            Assert.Equal((isFounded ? gems - 50 : gems, 0), (ProfileStorage.numGems, ProfileStorage.reservedGemsForCreatingTeam));
        }
    }

    /// <summary>A request that is complete has left the chat, and still tells who has helped.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void AHelpIsPaidOnceAlsoWhenTheGameIsKilledBeforeTheAnswer(int otherHelpers)
    {
        Start();
        var ada = new TeamMate(Host, "Ada").Found("Moon Moths", open: true);
        ada.AskForEnergy();
        Host.JoinTeam("Moon", "Robin");
        var coins = ProfileStorage.numCoins;
        Host.Choose("ui_clubs_chat_reuest_enegry_button");
        Host.WaitUntil(() => ProfileStorage.numCoins == coins + 10);

        // The server inside the game answers in the same frame, so this makes the help unpaid again.
        var request = Teams.team!.channel!.messages.Single(static message => message.content.kind is MessageKind.EnergyRequested);
        StoredList.Write<string>("SocialController.unpaidHelps", [request.id]);
        Host.Wait(3);
        // The player's help and four more make five, which completes the request. The payment then
        // has to work without the request being in the chat.
        for (var i = 0; i < otherHelpers; i++)
        {
            var mate = new TeamMate(Host, $"Helper {i}").Join("Moon Moths");
            mate.Team.Refresh(null);
            Host.Wait(0.3);
            mate.OpenChat().Help();
        }

        // The first help paid 10, and marking it as unpaid makes the next start pay 10 more, hence
        // 20. The second start must leave it at that instead of going to 30.
        for (var start = 0; start < 2; start++)
        {
            Restart(isKilled: true);
            StartGame();
            Host.WaitUntil(() => Teams.chat.IsLive);
            Assert.Equal(coins + 20, ProfileStorage.numCoins);
        }
    }

    /// <summary>The chat stays connected, and shows the help before its answer is given up or after that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHelpWhoseAnswerGotLostIsPaidAtOnce(bool isLate)
    {
        var link = JoinTeamThatAsksForEnergy();
        var coins = ProfileStorage.numCoins;
        link.Loses = "energy_send";
        // If this is false, the server has finished before the game learns of the loss, so the
        // chat can show the help first. If it is true, the loss is returned without waiting for
        // the server.
        link.IsLate = isLate;
        Host.Choose("ui_clubs_chat_reuest_enegry_button");
        Host.WaitUntil(() => Shows("1/5"));
        Host.Wait(3);
        // Compares the stored coins and the number on the screen, after a wait in which a second
        // payment would have come to light.
        Assert.Equal((coins + 10, true), (ProfileStorage.numCoins, Shows($"{coins + 10}")));
    }

    [Fact]
    public void AHelpOfWhichTheChatDoesntHearIsPaidOnce()
    {
        var link = JoinTeamThatAsksForEnergy();
        var coins = ProfileStorage.numCoins;
        // Requests still get their answers; only what the socket brings is dropped. The game
        // therefore learns of its help from the answer alone, and the chat goes on showing the
        // request as open.
        link.IsChatDead = true;
        Host.Choose("ui_clubs_chat_reuest_enegry_button");
        // Switching the chat off and on makes it load again, after which the button is pressed a
        // second time for the same request.
        foreach (var isOn in new[] { false, true }) Teams.SetChatState(isOn);
        Host.Choose("ui_clubs_chat_reuest_enegry_button");

        (link.IsChatDead, Outside.Services.LocalServer.IsStopped) = (false, true);
        // A second without the server breaks the connection, so the chat has to be opened anew,
        // now with its messages getting through. It then shows the help, which must not be paid a
        // second time.
        Host.Wait(1);
        Outside.Services.LocalServer.IsStopped = false;
        Host.WaitUntil(() => Shows("1/5"), patience: 30);
        Assert.Equal(coins + 10, ProfileStorage.numCoins);
    }

    [Fact]
    public void UnreadMessagesAndTheCooldownSurviveARestartAndASilencedChatCountsNone()
    {
        Start();
        Host.JoinTeam("Ford", "Robin");
        Host.Choose("ui_clubs_chat_ask");
        var ada = new TeamMate(Host, "Ada").Join("Ford Friends");
        // Messages count as unread only while the player is elsewhere, so the tab has to be left
        // before Ada writes.
        Host.TapNode("home tab");
        ada.Say("One");
        ada.Say("Two");
        Host.Wait(0.5);
        Teams.SetChatState(false);
        ada.Say("Unseen");
        Host.Wait(0.5);
        Assert.Equal("2", Unread());

        Restart();
        // The tab stays closed here, because opening it would clear the count that is being
        // checked.
        Start(opensTeams: false);
        Host.Wait(1);
        Assert.Equal("2", Unread());

        Host.OpenTeams();
        Host.TapNode("Ask for energy");
        Host.Enter("Anybody?");
        // The first alert shows that the cooldown from before the restart still holds, the second
        // that the chat is still switched off and takes no message.
        Assert.Equal([AlertType.socialRequestCooldown, AlertType.socialChatSwitch], alerts);
        Assert.Equal((null, false, false), (Unread(), Shows("One"), Shows(Text("ui_clubs_chat_ask"))));
    }

    [Fact]
    public void AChatThatCouldntBeOpenedAtTheStartIsOpenedLaterAndCountsWhatIsUnread()
    {
        Start();
        Host.JoinTeam("Ford", "Robin");
        Restart();
        StartGame(new() { Services = new() { LocalServer = { IsStopped = true } } });
        var server = Outside.Services.LocalServer;
        // Takes the server down at the moment of signing in, so that the account is known but the
        // chat can't be opened yet.
        Teams.signedIn += () => server.IsStopped = true;
        server.IsStopped = false;
        Host.WaitUntil(() => Teams.socialUser is not null, patience: 30);
        Host.Wait(0.5);
        server.IsStopped = false;
        var ada = new TeamMate(Host, "Ada").Join("Ford Friends");
        ada.Say("One");
        Host.WaitUntil(() => Teams.chat.IsLive, patience: 30);
        ada.Say("Two");
        Host.Wait(0.5);
        // Ada's arrival counts along with "One" and "Two". The first two of these happened before
        // the chat was live, so they have to be counted from its history.
        Assert.Equal("3", Unread());
    }

    [Fact]
    public void WhoComesIntoATeamSeesItAsItIsNow()
    {
        Start();
        new TeamMate(Host, "Ada").Found("Moon Moths", open: true, description: "Be\nkind\nor\nbe\ngone");
        var bob = new TeamMate(Host, "Bob").Join("Moon Moths");
        bob.AskForEnergy();
        bob.Say("Bye");
        bob.Leave();
        bob.Join("Moon Moths");
        Host.ViewTeam("Moon");
        // Line breaks in a description become spaces, so that five lines can't stretch the team's
        // view.
        Assert.True(Shows("Be kind or be gone"));

        Host.Choose("ui_clubs_info_join_button");
        new TeamMate(Host, "Cat").Join("Moon Moths").AskForEnergy();
        Host.Enter("Robin");
        Host.Wait(1);
        // Ada, Bob, Cat and Robin make 4. Bob's request for energy ended when he left and doesn't
        // return with him, so Cat's is the only one.
        Assert.Equal((4, 1), (Teams.team!.count, Teams.chat.energyRequestCount));

        Host.FastForward(TimeSpan.FromMinutes(20));
        // The times in the chat have to move on by themselves, without a new message to redraw
        // them.
        Assert.Contains(Stage.Root.AllBelow<Label>(), static label => label.IsRunning && label.Text.StartsWith("20m", StringComparison.Ordinal));
    }

    [Fact]
    public void TheSettingsSearchAndLeaveOnlyOnceTeamsAreOpen()
    {
        Start(opensTeams: false);
        Scene.Get<Screens.SettingsFeature>().Show();
        Host.Wait(0.6);
        Host.Choose("ui_settings_button_search_club");
        // Until the tab has been opened for the first time, the search in the settings ends in an
        // alert and must not create an account on the server.
        Assert.Equal([AlertType.socialIsLocked], alerts);
        Assert.Equal("", UserIdentifiers.nakamaUserId);

        Host.OpenTeams();
        Host.TapNode("home tab");
        Scene.Get<Screens.SettingsFeature>().Show();
        Host.Wait(0.6);
        Host.Choose("ui_settings_button_search_club");
        Host.Enter("Ford");
        Host.Choose("ui_clubs_admin_view_button");
        Host.Choose("ui_clubs_info_join_button");
        Host.Enter("Robin");
        Assert.Equal("Ford Friends", Teams.team?.name);

        Host.PressKey(Key.Escape);
        Host.PressKey(Key.Escape);
        Host.Wait(0.6);
        Host.Choose("ui_settings_button_leave_club");
        // Leaving from the settings has to end the membership in the controller as well, and put
        // the state back to Unlocked.
        Answer(yes: true);
        Assert.Equal((SocialState.Unlocked, null), (Teams.socialState, Teams.team));
    }

    [Fact]
    public void ARequestIsTakenBackATakenNameCostsNothingAndOpeningATeamAdmitsThoseWhoWait()
    {
        Start();
        var gems = ProfileStorage.numGems;
        Host.JoinTeam("Mill", "Robin");
        Host.Choose("ui_clubs_info_recall_button");
        Assert.Equal((false, false), (Teams.socialUser!.inTeam, Shows(Text("ui_clubs_list_request_info_header"))));

        Host.Choose("ui_clubs_create");
        // One step of this control makes the new team closed, so that Ada has to wait for
        // admission. The same control in the edit view opens it again further down.
        Host.Tap(Screen!.Node.Find("More")!);
        // "No" is too short, and "ford friends" is taken although its case differs. Both must cost
        // nothing and raise the two alerts checked at the end, in this order; only the third name
        // is paid for.
        foreach (var (name, paid) in new[] { ("No", 0), ("ford friends", 0), ("Moon Moths", 50) })
        {
            Host.Write(name, field: 0);
            Host.Choose("ui_clubs_create");
            Assert.Equal(gems - paid, ProfileStorage.numGems);
        }

        new TeamMate(Host, "Ada").Join("Moon Moths");
        Host.TapNode("Team info");
        Host.Choose("ui_clubs_edit");
        Host.Write("We fly at dusk");
        Host.Tap(Stage.Root.GetBelow<TeamEditView>()!.Node.Find("More")!);
        Host.Choose("ui_clubs_save");
        // Saving the team as open lets Ada in without an Accept, and must leave no popup behind.
        Assert.Equal((true, true, false), (Shows("We fly at dusk"), Shows("Ada"), OpenedPopupTracker.anyPopupsOpened));
        Assert.Equal([AlertType.socialTeamNameLengthError, AlertType.socialTeamNameAlreadyTaken], alerts);
    }

    [Fact]
    public void WhatThePlayerDoesOnAnotherDeviceShowsWhenTheTabIsOpened()
    {
        Start();
        // The laptop shares the player's account, so its joining and leaving change the team of
        // the running game without any action there.
        var laptop = new TeamMate(Host, "Robin", account: UserIdentifiers.userId2).Join("Ford Friends");
        Reopen();
        Assert.IsType<TeamsTabStateMyTeam>(Screen);

        laptop.Leave();
        Host.Wait(0.5);
        Host.JoinTeam("Ford", "ロビン");
        Assert.True(Shows(MergeLocalization.GetLocalization("ui_clubs_chat_joined", "ロビン")));
        Host.Write("Dear Fords");

        // The last member who leaves ends the team.
        Teams.LeaveTeam(Teams.team!, null, fromSettingsPopup: false, declineRequest: true);
        Host.Wait(0.5);
        laptop.Found("Larks", open: true);
        Reopen();
        // The text begun for the old team must not turn up in the field of the new one.
        Assert.Equal(("Larks", ""), (Teams.team?.name, Screen!.Node.GetBelow<TextField>()!.Text));
        laptop.Leave();
        Reopen();
        Assert.IsType<TeamsUnlockedState>(Screen);

        void Reopen()
        {
            // Going to another tab and back is what makes the game ask the server for the current
            // team.
            Host.TapNode("home tab");
            Host.OpenTeams();
        }
    }

    [Fact]
    public void TheChatFollowsWhatThePlayerPostsAfterALongMessageAndTheCaretStays()
    {
        Start();
        Host.JoinTeam("Ford", "Robin");
        // 28 times 15 characters and 27 spaces make 447, long enough for the message to push the
        // chat's rows out of place.
        Host.Enter(string.Join(' ', Enumerable.Repeat("long words here", 28)));
        Host.Wait(1);
        Host.Choose("ui_clubs_chat_ask");
        Host.Wait(1);
        // At 0 the rows stand where the newest one is in view, so the chat has followed the
        // player's own request.
        Assert.Equal(0, Screen!.Node.Find("Rows")!.Y);

        Host.Write("Anybody?");
        // The first tap sends the text and the second finds an empty field. Neither may take the
        // caret away, or a phone's keyboard would close between two messages.
        for (var click = 0; click < 2; click++) Host.Tap(Screen.Node.Find("Send")!);
        Assert.True(Screen.Node.GetBelow<TextField>()!.IsEditing);
    }

    [Fact]
    public void TeamsOfThePlayersLanguageAreSuggestedFirst()
    {
        Start();
        new TeamMate(Host, "Ada").Found("Larks", open: true);
        new TeamMate(Host, "Uwe").Found("Lerchen", open: true, language: "de");
        MergeLocalization.SelectLocale("de");
        var names = new List<string>();
        Teams.GetSuitableTeams(2, (_, teams) => names.AddRange(teams!.Select(static team => team.name)));
        Host.Wait(0.5);
        // Both teams are expected, so the language decides the order and doesn't filter. Lerchen
        // was founded second, so the order of founding doesn't explain the result.
        Assert.Equal(["Lerchen", "Larks"], names);
    }

    /// <summary>All services are on, so that the web shop and the offerwall listen to the same account.</summary>
    [Fact]
    public void TheWayIntoATeamAndOutIsReported()
    {
        StartGame(new() { Level = 15, Services = GameSetup.EverythingOn });
        Host.Wait(1);
        Host.OpenTeams();
        var ada = new TeamMate(Host, "Ada").Found("Larks", open: false);
        // "R!" is too short for a name, which gives the one enter_name_failure; the later try with
        // "Robin" goes through.
        Host.JoinTeam("Larks", "R!");
        Host.PressKey(Key.Escape);
        Host.Wait(0.6);
        Host.ClosePopups();
        Host.Choose("ui_clubs_info_join_button");
        Host.Enter("Robin");
        ada.Manage(ada.Team.Accept, "Robin");
        ada.AskForEnergy();
        Host.Wait(0.6);
        Host.Enter("Hello");
        Host.TapNode("home tab");
        Host.OpenTeams();
        ada.Manage(ada.Team.Ban, "Robin");
        Host.Wait(0.6);

        // Whole lists are compared here and below, so an event that is sent twice or out of order
        // fails as well as a missing one.
        Assert.Equal(
            ["search_section_entrance social", "team_name_search social Larks", "view_team_info social Larks"],
            Reported("interacts_social_before", "action", "placement", "team_name"));
        Assert.Equal(["R! user TooShort"], Reported("enter_name_failure", "name", "type", "reason"));
        Assert.Equal(["join Enrollee closed", "left Ban closed ban"], Reported("interacts_team", "action", "role", "team_type", "reason"));
        // The number is that of the open energy requests at each entry: 0 when Robin is accepted,
        // 1 after Ada has asked.
        Assert.Equal(
            ["entrance_to_social_ms 0", "message_sent", "entrance_to_social_ms 1"],
            Reported("interacts_social_after", "action", "number_requests"));

        // Joins the wanted fields of each report in the given order and leaves out those that it
        // lacks, which is why "message_sent" stands without a number.
        IEnumerable<string> Reported(string name, params string[] fields) => Stage.Events(name).Select(report =>
            string.Join(' ', fields.Select(field => report.TryGetProperty(field, out var value) ? $"{value}" : null).OfType<string>()));
    }

    static string Text(string key) => MergeLocalization.GetLocalization(key);

    void Start(bool opensTeams = true)
    {
        StartGame(new() { Level = 15 });
        UIPoppingAlert.shown += (_, alert) => alerts.Add(alert);
        if (opensTeams) Host.OpenTeams();
    }

    /// <summary>
    /// Needs the exact text on a running label. Where several match, the last in the tree is taken.
    /// </summary>
    Label? Find(string text) => Stage.Root.AllBelow<Label>().LastOrDefault(label => label.IsRunning && label.Text == text);

    /// <summary>
    /// Gives null both when there is no badge and when it is hidden, so a count of nothing is never
    /// the text "0".
    /// </summary>
    string? Unread() => Scene.Tabs.GetFtuePointer(TabIds.Teams).Find("Count") is { Active: true } badge ? badge.GetBelow<Label>()!.Text : null;

    bool Shows(string text) => Find(text) is not null;

    void Select(string member)
    {
        Host.Tap(member);
        Host.Wait(0.6);
    }

    void Answer(bool yes, double pause = 0.7)
    {
        // The first child of Buttons is yes, the second no. The pause comes after the tap, and
        // callers shorten it to imitate hasty clicks.
        Host.Tap(Stage.Root.GetBelow<TeamsYesNoPopup>()!.Node.Find("Buttons")!.Children[yes ? 0 : 1]);
        Host.Wait(pause);
    }

    /// <summary>Returns the link to the server, which can lose answers from now on.</summary>
    LossyLink StartOnLossyLink()
    {
        var link = new LossyLink();
        StartGame(new() { Level = 15, Services = new() { GameServer = link } });
        Host.OpenTeams();
        return link;
    }

    /// <summary>
    /// Nothing is lost yet when this returns: Ada's request is open, Robin is a member, and the
    /// caller then chooses on the link what fails.
    /// </summary>
    LossyLink JoinTeamThatAsksForEnergy()
    {
        var link = StartOnLossyLink();
        new TeamMate(Host, "Ada").Found("Moon Moths", open: true).AskForEnergy();
        Host.JoinTeam("Moon", "Robin");
        return link;
    }

    /// <summary>Returns the energy that it has brought.</summary>
    int ClaimEnergyLetter()
    {
        // Measures the gain instead of reading the letter, so a claim that the server didn't
        // confirm counts as 0.
        var before = ProfileStorage.numEnergy;
        Scene.Get<MailFeature>().ShowMailBoxPopup();
        Host.Wait(0.6);
        Host.Choose("ui_clubs_mail_energy_mail_header");
        Host.Choose("ui_chest_button_claim");
        Host.ClosePopups();
        return ProfileStorage.numEnergy - before;
    }

    /// <summary>Leads to the server inside the game, and loses the answers of one function or whatever the sockets bring.</summary>
    sealed class LossyLink : IServerLink
    {
        /// <summary>
        /// A part of the request's address; null lets all answers through. It can change while the
        /// game runs.
        /// </summary>
        public string? Loses { get; set; }

        /// <summary>What the game gets instead, from its own connection or from a proxy.</summary>
        public WebReply Loss { get; init; } = new(WebOutcome.NoConnection, "The answer got lost.");

        /// <summary>Whether the server gets the request only after the game has given it up.</summary>
        public bool IsLate { get; set; }

        public bool IsChatDead { get; set; }

        public Uri Address => Real.Address;

        public string Key => Real.Key;

        public bool IsLocal => true;

        public bool IsReachable => true;

        /// <summary>
        /// Looked up at each use, so the link isn't tied to the services of one start.
        /// </summary>
        static IServerLink Real => Outside.Services.LocalServer.GameLink;

        public async Task<WebReply> Send(WebRequest request)
        {
            // The request goes to the real link in either case, even if its answer is then
            // dropped. This is what sets a lost answer apart from a server that is down.
            var answer = Real.Send(request);
            if (Loses is null || !request.Address.Contains(Loses, StringComparison.Ordinal)) return await answer;
            if (!IsLate) await answer;
            return Loss;
        }

        /// <summary>
        /// The socket gets a function, not the present value, so that a later change of IsChatDead
        /// reaches sockets that are already open.
        /// </summary>
        public ISocketAdapter CreateSocketAdapter() => new LossySocket(Real.CreateSocketAdapter(), () => IsChatDead);
    }

    /// <summary>
    /// Passes everything to the real socket except incoming messages while isDead is true. The
    /// connection still looks sound to the game and sending goes on; the dropped messages aren't
    /// delivered later.
    /// </summary>
    sealed class LossySocket(ISocketAdapter real, Func<bool> isDead) : ISocketAdapter
    {
        public event Action? Connected { add => real.Connected += value; remove => real.Connected -= value; }

        public event Action<string>? Closed { add => real.Closed += value; remove => real.Closed -= value; }

        public event Action<Exception>? ReceivedError { add => real.ReceivedError += value; remove => real.ReceivedError -= value; }

        public event Action<ArraySegment<byte>>? Received
        {
            // Subscribes a wrapper that asks isDead for each message, so the chat can fall silent
            // and recover without a new subscription.
            add => real.Received += message =>
            {
                if (!isDead()) value?.Invoke(message);
            };
            // The real socket knows only the wrapper, so removing the given handler would do
            // nothing; throwing makes such a call visible.
            remove => throw new NotSupportedException();
        }

        public bool IsConnected => real.IsConnected;

        public bool IsConnecting => real.IsConnecting;

        public Task ConnectAsync(Uri uri, int timeout) => real.ConnectAsync(uri, timeout);

        public Task SendAsync(ArraySegment<byte> buffer, bool reliable, CancellationToken canceller) => real.SendAsync(buffer, reliable, canceller);

        public Task CloseAsync() => real.CloseAsync();
    }
}
