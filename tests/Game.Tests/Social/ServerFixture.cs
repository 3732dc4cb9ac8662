/*
 * Gives tests of the social client a server to talk to and players to act with. The in-process
 * server serves until UseWebServer starts a web server on a temporary folder; Link and Backend
 * then point there, so the helpers work alike on both. The client answers through callbacks, which
 * Get, Do and Try turn into return values: Await steps game frames through Until till the callback
 * has come. SignIn makes a TestPlayer, who needs a team through Found or Join before OpenChat and
 * Say can work.
 */
using System.Net;
using Kestova.Game.Social;
using Kestova.LocalServer;
using Kestova.Server;
using Kestova.Services;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Tests;

/// <summary>Players on the server inside the process or, after <see cref="UseWebServer"/>, on one that listens on loopback.</summary>
public class ServerFixture(bool keepsData = false) : GameFixture(keepsData)
{
    /// <summary>
    /// Null means the server inside the process. Once set, it makes StartServer open a web server,
    /// and it stays the same over a restart, so the new Backend finds the data of the old one.
    /// </summary>
    string? folder;
    IPAddress serverAddress = IPAddress.Loopback;
    /// <summary>
    /// Zero at first, which lets the system pick a free port. StartServer keeps the port it got, so
    /// a restarted server has the address that Link already holds.
    /// </summary>
    int port;
    WebServer? web;
    Backend? webBackend;

    protected IServerLink Link { get => field ?? Outside.Services.GameServer; set; }

    protected Uri WebAddress => web!.Address;

    protected Backend Backend => webBackend ?? Outside.Services.LocalServer.Backend;

    public override void Dispose()
    {
        SocialClientNakama.ResetAll();
        if (web is not null) StopServer();
        if (folder is not null) Folders.Delete(folder);
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <param name="listensOn">This machine alone, unless the test says otherwise.</param>
    protected void UseWebServer(IPAddress? listensOn = null)
    {
        serverAddress = listensOn ?? IPAddress.Loopback;
        folder = Directory.CreateTempSubdirectory("cobble-ford-server-").FullName;
        StartServer();
        Link = new NetworkServerLink(web!.Address, Backend.Keys.ServerKey);
    }

    protected void StartServer()
    {
        Outside.Services.LocalServer.IsStopped = false;
        if (folder is null) return;
        var backend = webBackend = new(folder, () => Host.Time.GetUtcNow().UtcDateTime);
        // Task.Run keeps the awaits inside Start off the thread that blocks on Result here; the
        // two could otherwise wait for each other.
        web = Task.Run(() => WebServer.Start(backend, new(serverAddress, port))).Result;
        port = web.Address.Port;
    }

    protected void StopServer()
    {
        Outside.Services.LocalServer.IsStopped = true;
        // The web server ends before the backend that it calls into. Clearing web keeps Dispose
        // from stopping it a second time.
        if (web is { } running) Task.Run(() => running.DisposeAsync().AsTask()).Wait();
        webBackend?.Dispose();
        web = null;
    }

    /// <summary>Steps frames until the condition holds. Real sockets get real time for it, while the game's clock crawls.</summary>
    protected void Until(Func<bool> condition)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        for (var frame = 0; !condition(); frame++)
        {
            // With sockets or persistent folders the limit is 30 real seconds. A frame then adds
            // 0.2 ms of game time and sleeps for about 1 ms or more, so the game's clock gains
            // some 6 s at most. Otherwise the limit is 120 frames of 16 ms, or 1.92 s of game
            // time.
            var waitsForThreads = folder is not null || Stage.Folders.ArePersistent;
            Assert.True(waitsForThreads ? watch.Elapsed.TotalSeconds < 30 : frame < 120, "What the test waits for doesn't happen.");
            Host.Frame(TimeSpan.FromMilliseconds(waitsForThreads ? 0.2 : 16));
            if (waitsForThreads) Thread.Sleep(1);
        }
    }

    protected T Await<T>(Task<T> task)
    {
        // Blocking on the task would hang whatever needs frames to finish. GetResult rethrows the
        // task's own exception, not wrapped in another, which Assert.Throws relies on.
        Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    protected ResultCode Try(Action<Action<Result>> operation)
    {
        var answer = new TaskCompletionSource<ResultCode>();
        operation(result => answer.SetResult(result.code));
        return Await(answer.Task);
    }

    protected void Do(Action<Action<Result>> operation) => Assert.Equal(ResultCode.Success, Try(operation));

    protected ResultCode Try<T>(Action<Action<Result, T?>> operation) => Try(done => operation((result, _) => done(result)));

    protected T Get<T>(Action<Action<Result, T?>> operation)
    {
        var answer = new TaskCompletionSource<(Result, T?)>();
        operation((result, payload) => answer.SetResult((result, payload)));
        var (outcome, value) = Await(answer.Task);
        // Success with a null value is let through; FindTeam returns null that way for a name that
        // no team has.
        Assert.True(outcome.succeed, outcome.ToString());
        return value!;
    }

    protected TestPlayer SignIn(string name, int level = 15, bool storesTokens = false)
    {
        var client = new SocialClientNakama(Link, storesTokens);
        // The id comes from the name alone, so signing in with the same name again reaches the
        // same account.
        Do(done => client.Auth("player " + name, done));
        var player = new TestPlayer(client, Get<ISocialUser>(client.GetAccount));
        client.onNotificationReceived += (code, _) => player.Notifications.Add(code);
        Do(done => client.UpdateAccount(level, name, done));
        return player;
    }

    protected ISocialTeam Found(TestPlayer leader, string name = "Testers", bool open = true, int size = 50)
    {
        var team = Get<ISocialTeam>(done =>
            leader.Client.CreateTeam(name, size, "team_logo_02", 10, "We test", open, "en", done));
        OpenChat(leader);
        return team;
    }

    protected ISocialTeam Join(TestPlayer player, string name = "Testers")
    {
        var team = FindTeam(player, name);
        Get<List<ISocialUser>>(done => player.Client.GetTeamUsers(team, done));
        Get<ISocialTeam>(done => player.Client.JoinTeam(team, done));
        // A private team only puts the player on its waiting list, and the chat stays shut until
        // the player is accepted.
        if (!team.isPrivate) OpenChat(player);
        return team;
    }

    protected ISocialTeam FindTeam(TestPlayer player, string name = "Testers") =>
        Get<ISocialTeam>(done => player.Client.GetTeamByUniqueName(name, done));

    protected void OpenChat(TestPlayer player) =>
        Get<List<ISocialMessage>>(Get<ISocialChannel>(done => player.Client.JoinTeamChat(player.Team, done)).LoadMessages);

    protected void Say(TestPlayer player, string text) =>
        Get<ISocialMessage>(done => player.Client.SendMessage(new(null, text, ISocialMessage.MessageKind.Default), player.Chat, done));

    protected List<ISocialLetter> LettersOf(TestPlayer player) => Get<List<ISocialLetter>>(done => player.Client.mailbox!.Load(100, done));

    protected sealed record TestPlayer(SocialClientNakama Client, ISocialUser User)
    {
        public List<ISocialClient.NotificationCode> Notifications { get; } = [];

        public ISocialTeam Team => User.team!;

        public ISocialChannel Chat => Team.channel!;

        /// <summary>What the chat shows in bubbles, the oldest first.</summary>
        public List<string> Texts =>
        [
            .. from message in Enumerable.Reverse(Chat.messages)
               where message is { messageCode: ISocialMessage.MessageCode.Message, content.kind: ISocialMessage.MessageKind.Default }
               select $"{message.userName}: {message.content.message}",
        ];

        public ISocialMessage? EnergyRequest =>
            Chat.messages.Find(static message => message.content.kind is ISocialMessage.MessageKind.EnergyRequested);

        public void Help(Action<Result> done) =>
            Client.SendEnergy(EnergyRequestData.Parse(EnergyRequest!.content.message)!, EnergyRequest, 5, done);
    }
}
