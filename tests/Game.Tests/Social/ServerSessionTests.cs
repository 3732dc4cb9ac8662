/*
 * Checks what a player keeps when time, restarts, lost connections and pauses come between: the
 * stored session, the team, the chat and the letters. Days pass by advancing Host.Time, and the
 * server is stopped and started through the fixture. Two tests put a WatchedLink in front of an
 * in-process server to see which requests and sockets the client makes. It must be set in
 * Outside.Services before SignIn, which takes the link from there.
 */
using Kestova.Game.Social;
using Kestova.Services;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Tests;

public sealed class ServerSessionTests() : ServerFixture(keepsData: true)
{
    /// <summary>
    /// After 5 days the stored token still serves, so no sign-in call is made. After 6.5 days it is
    /// renewed, and after 61 the renewal no longer works, so the client falls back to signing in by
    /// its id.
    /// </summary>
    [Theory]
    [InlineData(5, "")]
    [InlineData(6.5, "refresh")]
    [InlineData(61, "refresh custom")]
    public void TheNextRunFindsItsAccountAndTeam(double daysAway, string expectedSignIns)
    {
        var ann = SignIn("Ann", storesTokens: true);
        Found(ann);
        Say(ann, "Remember me");
        Host.Close();
        var token = ann.Client.Session!.AuthToken;
        Assert.DoesNotContain(token[^20..], File.ReadAllText(Path.Combine(Stage.Folders.Data, "settings.txt")), StringComparison.Ordinal);

        // Ending a run inside a test resets everything, which a real end doesn't.
        string[] keys = ["nakama.authToken", "nakama.refreshToken"];
        var stored = Array.ConvertAll(keys, static key => DataStorage.GetString(key, true, ""));
        Restart(TimeSpan.FromDays(daysAway), isKilled: true);
        foreach (var (key, value) in keys.Zip(stored)) DataStorage.SetString(key, value, true);

        var link = new WatchedLink();
        // LocalServer has to be the server behind the link, as Backend, StopServer and StartServer
        // of the fixture go through it.
        Outside.Services = new() { GameServer = link, LocalServer = link.Server };
        var again = SignIn("Ann", storesTokens: true);
        Assert.Equal(expectedSignIns, string.Join(' ', link.Calls.Where(static call => call is "refresh" or "custom")));
        Get<ISocialTeam>(done => again.Client.GetUsersTeam(again.User, done));
        OpenChat(again);
        Assert.Equal(["Ann: Remember me"], again.Texts);
    }

    [Fact]
    public void AStoredSessionWhoseRenewalFailsStillGetsNotificationsLater()
    {
        SignIn("Ann", storesTokens: true).Client.Close();
        Host.Time.Advance(TimeSpan.FromDays(6.5));
        StopServer();
        var client = new SocialClientNakama(Link, storesTokens: true);
        Assert.Equal(ResultCode.FailureInternet, Try(done => client.Auth("player Ann", done)));

        StartServer();
        // The failed Auth must not cost the client its stored session: GetAccount is called
        // without another Auth and has to succeed now that the server is back.
        var (user, heard) = (Get<ISocialUser>(client.GetAccount), new List<NotificationCode>());
        client.onNotificationReceived += (code, _) => heard.Add(code);
        Backend.Game.Change(world => world.SendLetter(world.RequirePlayer(user.userId), new(LocalServer.LetterKind.Support)));
        Host.Wait(3);
        Assert.Equal([NotificationCode.MailboxNewMessage], heard);
    }

    [Fact]
    public void ADamagedStateFileCostsLittle()
    {
        ExpectFaults("is damaged");
        var ann = SignIn("Ann");
        Found(ann);
        Say(ann, "One change more");
        var file = Path.Combine(Stage.Folders.Data, "server", "game.json");
        // The newest file ends after 999 characters and can't be parsed, and the previous one gets
        // a null among a team's members. The count of 1 below shows that the previous file is used
        // and the null left out.
        File.WriteAllText(file, File.ReadAllText(file)[..999]);
        var before = file + ".previous";
        File.WriteAllText(before, File.ReadAllText(before).Replace("\"Roster\":[", "\"Roster\":[null,", StringComparison.Ordinal));

        Restart(isKilled: true);
        Assert.Equal(1, FindTeam(SignIn("Ann")).count);
    }

    [Fact]
    public void ALostSocketBacksOffAndALongPauseRenewsIt()
    {
        var link = new WatchedLink();
        Outside.Services = new() { GameServer = link, LocalServer = link.Server };
        var ann = SignIn("Ann");
        link.Connects.Clear();

        StopServer();
        // The 960 frames of a third of a second make 320 s, enough for the 16 expected gaps, which
        // add up to 240 + 30 = 270 s. Rounding to even seconds hides the delay of a frame: 4.33 s
        // counts as 4.
        for (var frame = 0; frame < 3 * 320; frame++) Host.Frame(TimeSpan.FromSeconds(1 / 3d));
        var gaps = link.Connects.Zip(link.Connects.Skip(1), static (one, next) => 2 * (int)Math.Round((next - one) / 2));
        Assert.Equal([2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30, 30], gaps.Take(16));

        StartServer();
        Host.Wait(31);
        // A pause of 119 s keeps the socket, while one of 120 s has it made anew.
        foreach (var (seconds, connects) in new[] { (119, 0), (120, 1) })
        {
            link.Connects.Clear();
            Stage.Application.Pause(true);
            Host.Time.Advance(TimeSpan.FromSeconds(seconds));
            Stage.Application.Pause(false);
            Host.Wait(3.5);
            Assert.Equal(connects, link.Connects.Count);
        }

        // After a profile is restored, the old account's notifications must not reach the new game.
        SocialClientNakama.ResetAll();
        Backend.Game.Change(world => world.SendLetter(world.RequirePlayer(ann.User.userId), new(LocalServer.LetterKind.Support)));
        Host.Wait(5);
        Assert.Empty(ann.Notifications);
        Assert.Single(link.Connects);
    }

    [Fact]
    public void OfflineNothingIsSentAndTheChatComesBackByItself()
    {
        var (ann, bob) = (SignIn("Ann"), SignIn("Bob"));
        Found(ann);
        Outside.Services.LocalServer.IsOffline = true;
        Assert.Equal(ResultCode.FailureInternet, Try<ISocialTeam>(done =>
            bob.Client.CreateTeam("Never", 50, "", 0, "", true, "en", done)));
        Host.Wait(7);

        Outside.Services.LocalServer.IsOffline = false;
        Host.Wait(7);
        Assert.True(ann.Chat.connected);
        // The failed request isn't kept and sent later, so no team appears once the server can be
        // reached again.
        Assert.Null(FindTeam(bob, "Never"));
    }

    [Theory]
    [InlineData("0.0.0.0")]
    [InlineData("::")]
    public void AServerThatListensEverywhereNamesAnAddressThatGamesCanReach(string everywhere)
    {
        UseWebServer(System.Net.IPAddress.Parse(everywhere));
        // Uri.Host puts an IPv6 address in brackets, hence "[::]". Both addresses mean listening
        // on all interfaces and are no proper destination for a client.
        Assert.DoesNotContain(WebAddress.Host, (string[])["0.0.0.0", "[::]"]);
    }

    [Fact]
    public void LettersExpireAndAReadPurchaseIsListedNoMore()
    {
        var ann = SignIn("Ann");
        Backend.Game.Change(world =>
        {
            var player = world.RequirePlayer(ann.User.userId);
            foreach (var kind in Enum.GetValues<LocalServer.LetterKind>()) world.SendLetter(player, new(kind));
        });
        var letters = LettersOf(ann);
        Get<ISocialLetter>(done => ann.Client.mailbox!.Read(letters[0], null, done));
        Assert.True(Get<ISocialLetter>(done => ann.Client.mailbox!.Read(letters[1], TimeSpan.FromDays(1), done)).markedAsRead);

        int[] waits = [0, 2, 13];
        // The waits add up to days 0, 2 and 15. Reading letters[0] without a time to keep it took
        // it off the list, letters[1] goes after its one day, and the others have run out by day
        // 15.
        Assert.Equal([3, 2, 0], waits.Select(days =>
        {
            Host.Time.Advance(TimeSpan.FromDays(days));
            return LettersOf(ann).Count;
        }));
    }

    /// <summary>Notes what passes on the way to the server inside the process.</summary>
    sealed class WatchedLink : IServerLink
    {
        public InProcessServer Server { get; } = new();

        public List<string> Calls { get; } = [];

        public List<double> Connects { get; } = [];

        public Uri Address => Server.GameLink.Address;

        public string Key => Server.GameLink.Key;

        public bool IsLocal => true;

        public bool IsReachable => true;

        public Task<WebReply> Send(WebRequest request)
        {
            // Takes the last part of the path, without the query, and notes it before sending, so
            // requests that fail are listed too.
            Calls.Add(new Uri(request.Address).Segments[^1]);
            return Server.GameLink.Send(request);
        }

        public Nakama.ISocketAdapter CreateSocketAdapter()
        {
            // Noted before the adapter connects, so a failed attempt counts as well.
            Connects.Add(Stage.Current.Clock.RealTime);
            return Server.GameLink.CreateSocketAdapter();
        }
    }
}
