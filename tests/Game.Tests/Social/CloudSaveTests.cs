/*
 * Plays a desktop and a laptop in turn against one in-process Cloud, to check when a save is
 * uploaded, when the player has to choose between two saves, and what a deletion leaves. Play ends
 * the running game and starts the next in its device's folder, an hour later, with whatever cloud
 * holds at that moment. Helpers such as Earn, SignIn and Tap end with Settle, so a test goes on
 * only when the cloud save is idle. The switches of Cloud make requests or answers fail, and
 * Stored shows what the server took last.
 */
using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Platform;
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.LocalServer;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>Two data folders, played in turn, on one account.</summary>
public sealed class CloudSaveTests : IDisposable
{
    const string OldFeature = "a feature that only an earlier run has used", OwnFeature = "a feature of the laptop";

    readonly string root = Directory.CreateTempSubdirectory("cobble-ford-cloud-").FullName;
    readonly Faults faults = new();

    /// <summary>
    /// Kept outside the game, so it survives restarts. A new one is a server that knows no device,
    /// and takes effect at the next Play.
    /// </summary>
    Cloud cloud = new();
    HeadlessGame? game;
    DateTimeOffset now = new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);

    HeadlessHost Host => game!.Host;

    bool ShowsConflict => Host.Stage.Root.GetBelow<UIPopupSaveSelection>() is { IsShown: true };

    /// <summary>
    /// The game goes first, since it has files open in the folder that is deleted. The faults are
    /// checked last, so that a failing check leaves nothing behind.
    /// </summary>
    public void Dispose()
    {
        game?.Dispose();
        faults.Dispose();
        Folders.Delete(root);
        Assert.Empty(faults.Check());
    }

    [Fact]
    public void TakingTheCloudBringsExactlyItsProgressAcrossTimeZones()
    {
        Play("desktop", hoursFromUtc: 9, level: 3);
        DataStorage.SetInt(OldFeature, 7, false);
        // The restart puts the value above out of the running game's use, so the upload has to
        // find it in what is stored.
        Play("desktop", hoursFromUtc: 9);
        Earn(50);
        SignIn();
        Assert.False(ShowsConflict);
        var (player, account) = (UserIdentifiers.userId, UserIdentifiers.userId2);

        Play("laptop", hoursFromUtc: -5, level: 6);
        DataStorage.SetInt(OwnFeature, 1, false);
        Earn(900);
        SignIn();
        // Going back must leave the choice open, which the next Choose asserts.
        Choose("This device", "Back");
        Choose("Cloud", "Yes, replace");
        Host.WaitForGame();
        Settle();

        Assert.False(ShowsConflict);
        // The cloud replaces the laptop's save and doesn't add to it: level 3 and not 6, and 100
        // coins at the start plus 50 make 150. The ids become the desktop's too.
        Assert.Equal((3, 150, player, account),
            (ProfileStorage.numLevels, ProfileStorage.numCoins, UserIdentifiers.userId, UserIdentifiers.userId2));
        Assert.Equal((7, 0), (DataStorage.GetInt(OldFeature, false, 0), DataStorage.GetInt(OwnFeature, false, 0)));

        Play("desktop", hoursFromUtc: 9);
        Assert.False(ShowsConflict);
        Play("laptop", hoursFromUtc: -5);
        // The desktop has earned nothing since, so the laptop may go on. This coin puts the cloud
        // ahead of what the desktop knows, and the desktop has to ask.
        Earn(1);
        Assert.False(ShowsConflict);
        Play("desktop", hoursFromUtc: 9);
        Assert.True(ShowsConflict);
    }

    [Fact]
    public void KeepingTheDeviceOverwritesTheCloudEvenWhenTheFirstUploadFails()
    {
        Play("desktop", level: 3);
        SignIn();
        Play("laptop", level: 5);
        SignIn();
        // The choice is made while its upload can't arrive. It must hold all the same, so that the
        // next save goes up without another question.
        cloud.IsDown = true;
        Choose("This device", "Yes, replace");
        cloud.IsDown = false;
        Earn(20);
        Assert.False(ShowsConflict);

        Play("desktop");
        Choose("Cloud", "Yes, replace");
        Host.WaitForGame();
        Assert.Equal((5, 120), (ProfileStorage.numLevels, ProfileStorage.numCoins));
    }

    /// <summary>
    /// Follows the coins from 100: 101 arrives, 102 doesn't, 103 arrives without the game hearing
    /// of it, and 104 arrives. The game must recognise 103 as its own, or it would take it for
    /// another device's save.
    /// </summary>
    [Fact]
    public void ADeviceIsNeverInConflictWithItself()
    {
        Play("desktop", level: 2);
        Earn(1);
        cloud.IsDown = true;
        Earn(1);
        (cloud.IsDown, cloud.LosesAnswers) = (false, true);
        Earn(1);
        cloud.LosesAnswers = false;
        Earn(1);
        Assert.False(ShowsConflict);
        Assert.Equal(104, cloud.Stored!.coins);

        // The second save finds the backend busy, and follows the first.
        RemoteSavesManager.Save();
        Earn(1);
        Assert.Equal(105, cloud.Stored.coins);

        // The same loss right before a restart, so that the check at the start meets a save whose
        // arrival was never confirmed.
        cloud.LosesAnswers = true;
        Earn(1);
        cloud.LosesAnswers = false;
        Play("desktop");
        Assert.False(ShowsConflict);
    }

    [Fact]
    public void AKillRightAfterAnUploadIsNoConflictButAnOldCopyOfTheFolderIs()
    {
        Play("desktop", level: 2);
        Earn(1);
        DataStorage.Save(true);
        // The backup holds 101 coins, and the cloud moves on to 103 after it.
        File.Copy(Path.Combine(root, "desktop", "settings.txt"), Path.Combine(root, "backup"));

        // The write just before makes the store put off the next one.
        CurrencyManager.instance.coinsSystem.AddCoins(1, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold);
        DataStorage.Save(true);
        Earn(1);
        Play("desktop", isKilled: true);
        Assert.Equal((false, 103), (ShowsConflict, ProfileStorage.numCoins));

        // Starting the laptop ends the desktop's game, which could otherwise write over the file
        // that is put back below.
        Play("laptop");
        File.Copy(Path.Combine(root, "backup"), Path.Combine(root, "desktop", "settings.txt"), overwrite: true);
        Play("desktop");
        Assert.True(ShowsConflict);
    }

    [Fact]
    public void DeletingTheAccountTakesTheExactWordAndLeavesNothing()
    {
        Play("desktop", level: 4);
        SignIn();
        var (player, folder) = (UserIdentifiers.userId, Path.Combine(root, "desktop"));
        // A leftover copy holds the player's id as well, and has to go with the rest.
        File.Copy(Path.Combine(folder, "settings.txt"), Path.Combine(folder, "settings.txt.damaged-1"));
        Assert.True(FilesAbout(player) > 3);
        Tap("Delete account");
        Type("delete");
        Assert.False(Host.HasQuit);

        cloud.IsDown = true;
        Type("DELETE");
        // Without the server nothing is deleted here either, and the game goes on at level 4.
        Assert.Equal((false, 4), (Host.HasQuit, ProfileStorage.numLevels));

        cloud.IsDown = false;
        // The field still holds the exact word, so the button alone is enough.
        Tap("Delete");
        Assert.Equal((true, 1, ""), (Host.HasQuit, ProfileStorage.numLevels, RemoteSavesManager.documentId));

        // The desktop's game has ended before its files are counted, so anything written on the
        // way out is counted too.
        Play("laptop", level: 2);
        Assert.Equal(0, FilesAbout(player));
        SignIn();
        Assert.False(ShowsConflict);

        int FilesAbout(string id) => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Count(file => !file.EndsWith(".lock", StringComparison.Ordinal) && File.ReadAllText(file).Contains(id, StringComparison.Ordinal));

        void Type(string word)
        {
            Host.Stage.Root.GetBelow<TextField>()!.Text = word;
            Tap("Delete");
        }
    }

    [Fact]
    public void ADeletionDuringWhichTheGameIsKilledIsFinishedAtTheNextStart()
    {
        Play("desktop", level: 4);
        SignIn();
        Tap("Delete account");
        Host.Stage.Root.GetBelow<TextField>()!.Text = "DELETE";
        Host.Frames(2);
        (cloud.NeverAnswers, cloud.Requests) = (true, 0);
        // Tap would settle and so wait for an answer that never comes. The host's own Tap returns
        // at once, and the loop below stops as soon as the request is out.
        Host.Tap("Delete");
        Until(() => cloud.Requests > 0);

        cloud.NeverAnswers = false;
        // This start finishes the deletion and quits. Only the one after it begins anew, signed
        // out and at level 1.
        Play("desktop", isKilled: true);
        Assert.True(Host.HasQuit);
        Play("desktop");
        Assert.Equal((false, 1), (RemoteSavesManager.connectedGoogle, ProfileStorage.numLevels));
    }

    [Fact]
    public void AFullDiskDelaysUploadsAndNoSignIn()
    {
        Play("desktop", level: 3);
        // Signing in must work with a full disk, but nothing may be uploaded until the save is on
        // the disk. Once there is room, the 101 coins follow without another Earn.
        faults.Expect("settings can't be saved");
        FullDisk.Set(Host.Stage, true);
        Earn(1);
        SignIn();
        Assert.Null(cloud.Stored);
        FullDisk.Set(Host.Stage, false);
        Until(() => cloud.Stored?.coins == 101);
    }

    [Fact]
    public void AServerThatDoesNotKnowTheDeviceTakesItOn()
    {
        Play("desktop", level: 3);
        SignIn();
        cloud = new();
        Play("desktop");
        Earn(5);
        // The new server takes the save but doesn't know the sign-in, so the game is signed out.
        Assert.Equal((105, false), (cloud.Stored?.coins, RemoteSavesManager.connectedGoogle));

        cloud = new();
        Play("desktop");
        SignIn();
        Assert.Equal((105, false), (cloud.Stored?.coins, ShowsConflict));
    }

    [Fact]
    public void NothingLeavesWithoutConsentAndWhatWasMissedFollowsWithIt()
    {
        Play("desktop", level: 2);
        GDPR.Decline(GDPR.consentPlatform);
        // Only what is sent after the refusal counts.
        cloud.Requests = 0;
        Earn(1);
        RemoteSavesManager.AuthGoogle(sendRequest: true, null);
        Settle();
        Assert.Equal(0, cloud.Requests);
        Tap("I agree");
        Assert.Equal(ProfileStorage.numCoins, cloud.Stored!.coins);
        SignIn();
    }

    /// <summary>
    /// A kill skips the orderly Close, so what the game would write there is lost. Without a level
    /// the saved one stays. The clock moves on an hour each time, and the zone is set before the
    /// start, which may already compare times. Both devices sign in as the same account.
    /// </summary>
    void Play(string device, int hoursFromUtc = 0, int? level = null, bool isKilled = false)
    {
        if (!isKilled) game?.Host.Close();
        game?.Dispose();
        game = new(Path.Combine(root, device), now += TimeSpan.FromHours(1));
        Host.Time.Zone = TimeZoneInfo.CreateCustomTimeZone("Test", TimeSpan.FromHours(hoursFromUtc), "Test", "Test");
        game.Start(new() { Level = level, Services = new() { CloudSaves = cloud, PlayGames = new LocalSignIn("Ann") } });
        Settle();
    }

    /// <summary>An upload waits for the disk, which takes real time.</summary>
    void Settle()
    {
        Host.Wait(0.5);
        // A game that has quit may never finish its work, so quitting ends the wait too. The half
        // seconds around it let a save begin and its outcome show.
        Until(() => Host.HasQuit || !RemoteSavesManager.IsBusy);
        Host.Wait(0.5);
    }

    void Until(Func<bool> isDone)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (!isDone())
        {
            Assert.True(watch.Elapsed.TotalSeconds < 30, "The cloud save doesn't end.");
            // The game's time hardly moves while real time passes: 0.2 ms for each sleep of at
            // least 1 ms, so at most about 6 seconds in the 30 allowed. The game's own time limits
            // therefore don't run out while the disk works.
            Host.Frame(TimeSpan.FromMilliseconds(0.2));
            Thread.Sleep(1);
        }
    }

    void Earn(int coins)
    {
        CurrencyManager.instance.coinsSystem.AddCoins(coins, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold);
        RemoteSavesManager.Save();
        Settle();
    }

    void SignIn()
    {
        Host.ClosePopups();
        Host.Stage.Root.GetBelow<MainScene>()!.parts.Get<SettingsFeature>().Show();
        Settle();
        Tap("Google");
        Settle();
        Assert.True(RemoteSavesManager.connectedGoogle);
    }

    /// <summary>
    /// Doesn't wait for the game that loads after the cloud is taken; the caller does that with
    /// WaitForGame.
    /// </summary>
    void Choose(string side, string answer)
    {
        Assert.True(ShowsConflict);
        Tap(side);
        Tap(answer);
    }

    void Tap(string text)
    {
        Host.Tap(text);
        Settle();
    }

    /// <summary>A cloud that outlives the games, and can fail on either way.</summary>
    sealed class Cloud : IServerLink
    {
        readonly Backend backend = new(null, static () => default);

        /// <summary>
        /// The request doesn't reach the backend, so nothing changes there.
        /// </summary>
        public bool IsDown { get; set; }

        /// <summary>
        /// The backend does its work, but the game is told that there was no connection.
        /// </summary>
        public bool LosesAnswers { get; set; }

        /// <summary>
        /// The backend does its work, and the game waits without end.
        /// </summary>
        public bool NeverAnswers { get; set; }

        public int Requests { get; set; }

        /// <summary>The last upload that the server has taken.</summary>
        public RemoteUserProfile? Stored { get; private set; }

        public Uri Address { get; } = new("http://localhost" + Backend.CloudPath);

        public string Key => backend.Keys.SigningPrefix;

        public bool IsLocal => true;

        public bool IsReachable => true;

        public Nakama.ISocketAdapter CreateSocketAdapter() => throw new NotSupportedException();

        public Task<WebReply> Send(WebRequest request)
        {
            Requests++;
            var response = IsDown ? null : backend.Handle(new(request.Method, new(request.Address), "", request.Body!));
            var form = System.Web.HttpUtility.ParseQueryString(System.Text.Encoding.ASCII.GetString(request.Body!));
            // Only an upload has a data field, and only an accepted one counts, so a refused save
            // leaves Stored as it was. This comes before the answer is withheld, since the server
            // has the save by then.
            if (response?.Status == 200 && form["data"] is { } data)
            {
                Stored = JsonUtil.Deserialize<RemoteUserProfile>(StringCompression.Decompress(data), JsonUtil.SerializerMode.Fast);
            }

            if (NeverAnswers) return new TaskCompletionSource<WebReply>().Task;
            return Task.FromResult(response is null || LosesAnswers ? new(WebOutcome.NoConnection) : InProcessServer.ReplyOf(response));
        }
    }
}
