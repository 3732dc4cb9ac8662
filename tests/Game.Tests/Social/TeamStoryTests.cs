/*
 * Plays out the life of teams between several players: founding, asking to join, chat, energy
 * help, promotion, bans, leaving and deletion, and also teams run by villagers. Each player has a
 * client of its own, so one team is a different object on each side, and what one player does
 * reaches the others with a delay. That is why a test acts through one player and then uses Until
 * on another's objects before it asserts. The first two tests run on both kinds of server.
 */
using Kestova.Game.Economy;
using Kestova.Game.Social;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialTeam;

namespace Kestova.Game.Tests;

public sealed class TeamStoryTests : ServerFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TwoPlayersGoThroughATeamsWholeLife(bool overTheNetwork)
    {
        if (overTheNetwork) UseWebServer();
        var (ann, bob) = (SignIn("Ann", level: 20), SignIn("Bob", level: 13));
        var team = Found(ann, "Tüftler", open: false);

        var found = Assert.Single(Get<List<ISocialTeam>>(done => bob.Client.GetTeamsByName("TÜFT", 50, done)));
        Assert.Equal(("We test", 10, true, 20, "team_logo_02"),
            (found.description, found.levelRequired, found.isPrivate, found.score, found.avatar));
        // Bob's client hands out the same object for the same team, so the later checks on found
        // see what becomes of his membership.
        Assert.Same(found, Join(bob, "Tüftler"));
        Assert.Equal(ResultCode.FailureValidation, Try<ISocialChannel>(done => bob.Client.JoinTeamChat(found, done)));

        Until(() => team.enrollees.Count == 1);
        var applicant = team.enrollees[0];
        Do(done => team.Accept(ann.User, applicant, done));
        // Bob's client opens the chat by itself once he is accepted. The score is the sum of the
        // members' levels, 20 + 13 = 33.
        Until(() => found.channel is { connected: true });
        Assert.Equal((Role.Member, 33), (found.GetUserRole(bob.User), found.score));

        // Quotes, backslashes, a line break, markup and right-to-left text have to pass through
        // the nested JSON unchanged.
        const string Awkward = "\"Grüße\" \\n \\\\ <b>{こんにちは}</b>, 🦔\nمرحبا\\";
        Say(bob, Awkward);
        Say(ann, "Welcome");
        Until(() => ann.Texts.Count == 2 && bob.Texts.Count == 2);
        Assert.Equal(["Bob: " + Awkward, "Ann: Welcome"], ann.Texts);

        Get<EnergyRequestData>(done => bob.Client.RequestEnergy(2, 3600, done));
        Assert.Equal(ResultCode.FailureValidationServer, Try<EnergyRequestData>(done => bob.Client.RequestEnergy(2, 3600, done)));
        Until(() => ann.EnergyRequest is not null);
        Do(ann.Help);
        // The request has room for two helps, but a second one from the same player is refused.
        Assert.Equal(ResultCode.FailureServer, Try(ann.Help));
        Until(() => bob.EnergyRequest!.content.message.Contains(ann.User.userId, StringComparison.Ordinal));

        var letter = Assert.Single(LettersOf(bob));
        Assert.Equal((LetterKind.Energy, 5, "Ann"), (letter.kind, letter.energyAttached, letter.userNameFrom));
        Do(done => bob.Client.mailbox!.Delete(letter, done));
        Assert.Empty(LettersOf(bob));

        Do(done => team.Promote(ann.User, applicant, done));
        Until(() => found.GetUserRole(bob.User) is Role.CoLeader);
        Do(done => team.Demote(ann.User, applicant, done));
        Until(() => found.GetUserRole(bob.User) is Role.Member);

        Do(done => team.Ban(ann.User, applicant, done));
        // Bob's open request leaves the chat together with him. Promotion and demotion add no
        // notification, so the list below has three entries.
        Until(() => !bob.User.inTeam && ann.EnergyRequest is null);
        Assert.Equal([NotificationCode.Accepted, NotificationCode.MailboxNewMessage, NotificationCode.Ban], bob.Notifications);
        Assert.Null(found.channel);
        Assert.Equal(ResultCode.UserBanned, Try<ISocialTeam>(done => bob.Client.JoinTeam(found, done)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AServerRestartLosesAndDoublesNothing(bool overTheNetwork)
    {
        if (overTheNetwork) UseWebServer();
        var (ann, bob) = (SignIn("Ann"), SignIn("Bob"));
        Found(ann);
        Join(bob);
        Say(ann, "Before");
        Get<EnergyRequestData>(done => bob.Client.RequestEnergy(5, 3600, done));
        Do(MailGems);

        StopServer();
        Until(() => !ann.Chat.connected && !bob.Chat.connected);
        foreach (var player in new[] { ann, bob }) Assert.Equal(ResultCode.FailureInternet, Try(player.Chat.Reconnect));
        StartServer();

        // Bob is still waiting for his next attempt, and so misses all of this.
        Do(ann.Chat.Reconnect);
        Say(ann, "After");
        Do(ann.Help);
        Do(MailGems);
        Assert.False(bob.Chat.connected);

        Host.Wait(4);
        Until(() => bob.Chat.connected && bob.Notifications.Count == 2);
        Say(bob, "Back");
        Until(() => bob.Texts.Count >= 3);
        Assert.Equal(["Ann: Before", "Ann: After", "Bob: Back"], bob.Texts);
        Assert.Contains(ann.User.userId, bob.EnergyRequest!.content.message, StringComparison.Ordinal);
        // The newest letter comes first. MailGems ran before and after the restart with the same
        // id, ws1, and yet there is only one letter with 7 gems.
        Assert.Equal([(5, 0), (0, 7)], LettersOf(bob).Select(static letter =>
            (letter.energyAttached, letter.itemsAttached.Sum(static pack => pack.x))));

        void MailGems(Action<Result> done) => bob.Client.SendMailWithRewards("ui_workshop_name", "ws1", [new(ItemPack.GEMS, 7)], done);
    }

    [Fact]
    public void ALeavingLeaderHandsOverAndTheLastOneEndsTheTeam()
    {
        var (ann, bob, cat, dan) = (SignIn("Ann"), SignIn("Bob", level: 12), SignIn("Cat", level: 30), SignIn("Dan"));
        var team = Found(ann, open: false, size: 3);
        foreach (var player in new[] { bob, cat, dan }) Join(player);
        // Opening the team takes in those who wait, in their order, until its three places are
        // filled by Ann, Bob and Cat. Dan goes on waiting.
        Do(done => team.Update("Testers", "", "team_logo_01", 0, openedTeam: true, 3, done));
        Assert.Equal(["Dan"], team.enrollees.Select(static user => user.userName));
        Until(() => bob.Team.channel is { connected: true });

        Do(done => ann.Client.LeaveTeam(team, done));
        // The lead goes to Cat, of level 30, and not to Bob, of level 12, who asked to join before
        // her.
        Until(() => bob.Team.superAdmin?.userName == "Cat");
        foreach (var player in new[] { bob, cat }) Do(done => player.Client.LeaveTeam(player.Team, done));
        Until(() => !dan.User.inTeam);
        // Dan wasn't moved up into a freed place: the end of the team is the only thing he is
        // told.
        Assert.Equal([NotificationCode.Deleted], dan.Notifications);
        Assert.Null(FindTeam(dan));
    }

    [Fact]
    public void AMemberLearnsOfWhoCameBeforeTheChatWasOpenAndOfANewTeamName()
    {
        var (ann, bob, cat) = (SignIn("Ann"), SignIn("Bob"), SignIn("Cat"));
        var (team, joined) = (Found(ann), FindTeam(bob));
        Get<ISocialTeam>(done => bob.Client.JoinTeam(joined, done));
        Join(cat);
        OpenChat(bob);
        // These are Ann, Bob and Cat. Cat came while Bob had no open channel to hear of it, so
        // opening the chat has to bring his list of members up to date.
        Assert.Equal(3, joined.count);

        Do(done => team.Update("Larks", "We sing", "team_logo_03", 5, true, 50, done));
        Do(joined.Refresh);
        Assert.Equal(("Larks", "We sing"), (joined.name, joined.description));
    }

    [Fact]
    public void ADeclinedPlayerMayAskAgainButWaitsForOneTeamOnly()
    {
        var (ann, bob) = (SignIn("Ann"), SignIn("Bob"));
        var team = Found(ann, open: false);
        var asked = Join(bob);
        Until(() => team.enrollees.Count == 1);
        Do(done => team.Decline(ann.User, team.enrollees[0], done));
        Assert.Equal(Role.Declined, FindTeam(bob).GetUserRole(bob.User));
        // The refusal is remembered but has no meaning while the team is open: Bob shows as
        // NotMember then, and as Declined again when the team closes.
        foreach (var (isOpen, role) in new[] { (true, Role.NotMember), (false, Role.Declined) })
        {
            Do(done => team.Update("Testers", "", "", 0, isOpen, 50, done));
            Do(asked.Refresh);
            Assert.Equal(role, asked.GetUserRole(bob.User));
        }

        Join(bob);
        Assert.Equal(Role.Enrollee, asked.GetUserRole(bob.User));
        Until(() => team.enrollees.Count == 1);
        // Case, a zero-width space and a variation selector don't make a name different, so all
        // three count as the taken name Testers.
        foreach (var name in new[] { "TESTERS", "Test\u200Bers", "Testers\uFE0F" })
        {
            Assert.Equal(ResultCode.FailureValidationServer, Try<ISocialTeam>(done => bob.Client.CreateTeam(name, 50, "", 0, "", true, "en", done)));
        }

        // Founding a team of his own withdraws Bob's request to join Ann's.
        Found(bob, "Others");
        Until(() => team.enrollees.Count == 0);
    }

    [Fact]
    public void VillagersAcceptGreetAskAndHelp()
    {
        LoadGame();
        var ann = SignIn("Ann");
        var offered = Get<List<ISocialTeam>>(done => ann.Client.GetSuitableTeams(15, "en", 50, done));
        // False sorts before true and OrderBy is stable, so the lists are equal only if open teams
        // already come first. The last offer is then a private one, which Ann has to wait for.
        Assert.Equal(offered.OrderBy(static team => team.isPrivate), offered);
        Assert.All(offered, static team => Assert.InRange(team.levelRequired, 0, 15));

        var joined = Join(ann, offered[^1].name);
        Assert.Equal(Role.Enrollee, joined.GetUserRole(ann.User));
        Pass(minutes: 5);
        Assert.Equal([ann.User], joined.users.Where(static user => !user.isComputer));

        Content.MergeLocalization.SelectLocale("de");
        Pass(minutes: 1);
        Assert.Matches("Willkommen|Hallo", Assert.Single(ann.Texts));
        Do(ann.Help);

        Get<EnergyRequestData>(done => ann.Client.RequestEnergy(5, 3600, done));
        Pass(minutes: 5);
        Assert.Single(LettersOf(ann));
        Pass(minutes: 160);
        // One villager had helped after the first five minutes. By minute 165 five different ones
        // have, as many as the request asked for.
        Assert.Equal(5, LettersOf(ann).DistinctBy(static letter => letter.userIdFrom).Count());

        void Pass(int minutes)
        {
            // One long frame moves the clock by minutes, and the ten seconds after it let the
            // results reach the client.
            Host.Frame(TimeSpan.FromMinutes(minutes));
            Host.Wait(10);
        }
    }
}
