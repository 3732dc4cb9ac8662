/*
 * Follows the start of the game from the loading bar to the first scene, above all when servers or
 * the network fail. Each cause in Trouble becomes either a platform made by PlatformWith or a
 * missing network on Stage, and the loading must still end within Patience. Several tests start
 * the game repeatedly with Restart in between, as the saved data carries over and shows what was
 * kept. Further tests cover the version check, session counts, screen shapes and startup steps
 * that fail.
 */
using Kestova.Game.App;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class StartTests() : GameFixture(keepsData: true)
{
    /// <summary>The longest acceptable loading time while servers don't answer.</summary>
    const double Patience = 6;

    /// <summary>
    /// Looked up anew at each use, and only valid while the loading screen exists.
    /// </summary>
    static ProgressBar Bar => LoadingScreenPlayerID.instance!.Node.GetBelow<ProgressBar>()!;

    [Fact]
    public void ThePlayerSeesABarThatOnlyMovesForward()
    {
        CobbleFord.Start(Stage, new());
        Host.Frames(2);
        Assert.Equal("Start", Stage.Scenes.Current?.Name);
        var last = 0f;
        while (LoadingScreenPlayerID.instance is not null)
        {
            // The previous value is the lower bound, so a step back fails at once, as does a value
            // above 1.
            Assert.InRange(Bar.Value, last, 1);
            last = Bar.Value;
            Host.Frames();
        }

        // The last value seen is 1, so the bar was full before the screen went away.
        Assert.Equal((1, true), (last, ApplicationLoader.initialized));
        Assert.NotEqual("Start", Stage.Scenes.Current?.Name);
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData(Trouble.NoNetwork)]
    [InlineData(Trouble.PlatformUnavailable)]
    [InlineData(Trouble.PlatformSilent)]
    [InlineData(Trouble.ServerSilent)]
    [InlineData(Trouble.ServerFails)]
    public void WithoutServersTheGameStartsAndKeepsEverything(Trouble trouble)
    {
        for (var start = 1; start <= 3; start++)
        {
            // A missing network is a state of the stage and not of the platform, so it is set
            // here, again for each start.
            if (trouble is Trouble.NoNetwork) Stage.Web.Reachability = Reachability.None;
            CobbleFord.Start(Stage, new() { Cloud = PlatformWith(trouble) });
            Assert.InRange(Host.WaitForGame(), 0, Patience);
            // Start 1 finds 0 and stores 1, start 2 finds 1 and stores 2, start 3 finds 2: each
            // proves that the one before it was saved without servers.
            Assert.Equal(start - 1, ProfileStorage.claimedRewardItems);
            ProfileStorage.claimedRewardItems = start;
            Restart();
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void LosingTheNetworkInTheGameLosesNothingElse()
    {
        StartGame();
        Stage.Web.Reachability = Reachability.None;
        ProfileStorage.claimedRewardItems = 7;
        Host.Wait(5);
        Stage.Scenes.Load("Wait");
        // Lets the scene change begin, so that the wait below measures the new loading and not the
        // game that was just left.
        Host.Wait(0.5);
        Assert.InRange(Host.WaitForGame(), 0, Patience);
        Restart();
        Assert.Equal(7, ProfileStorage.claimedRewardItems);
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhoeverIsAheadOfTheContentStartsOverOnce()
    {
        AllowFaults("Overfilled levels");
        ProfileStorage.numLevels = 40;
        // The first start takes 1.1 to 2.1 seconds because it starts over once; the second has to
        // be done within 1, so it doesn't start over again. The level stays 40 in both.
        foreach (var least in (double[])[1.1, 0])
        {
            CobbleFord.Start(Stage, new());
            Assert.InRange(Host.WaitForGame(), least, least + 1);
            Assert.Equal(40, ProfileStorage.numLevels);
            Restart();
        }
    }

    [Fact]
    public void WhoeverIsAheadOfTheContentIsAskedForANetwork()
    {
        AllowFaults("Overfilled levels");
        ProfileStorage.numLevels = 40;
        Stage.Web.Reachability = Reachability.None;
        CobbleFord.Start(Stage, new());
        Host.WaitUntil(() => Stage.Root.Find("Connection alert") is not null);
        Host.Wait(1);
        // The network has to be back before the tap, as the button is what makes the game try
        // again.
        Stage.Web.Reachability = Reachability.LocalNetwork;
        Host.Tap(Stage.Root.Find("Connection alert")!.GetBelow<Button>()!.Node);
        Host.WaitForGame();
        Assert.Equal(40, ProfileStorage.numLevels);
    }

    [Theory]
    [InlineData("1.0", false)]
    [InlineData("1.0.0_b7", false)]
    [InlineData("1.99", true)]
    [InlineData("10.0", true)]
    [InlineData("soon", false)]
    [InlineData("", false)]
    public void OnlyAVersionThatIsTooOldIsStopped(string least, bool isStopped)
    {
        // Allowed and not expected, since only one of the cases logs it.
        AllowFaults("'soon' is no version");
        var server = Directory.CreateDirectory(Path.Combine(Stage.Folders.Data, "server")).FullName;
        // The latest version is 10.0 in each case, so the test also shows that a newer version
        // alone doesn't stop the game.
        File.WriteAllText(Path.Combine(server, "force_update_config.json"), $$"""{"version_min_supported":"{{least}}","version_latest":"10.0"}""");
        CobbleFord.Start(Stage, new() { Cloud = new LocalCloudPlatform { RemoteConfiguration = new(server) } });
        // A fixed time, because a game that is stopped never finishes loading.
        Host.Wait(3);
        Assert.Equal(!isStopped, ApplicationLoader.initialized);
        Assert.Equal(isStopped, Stage.Root.Find("Update needed") is not null);
    }

    [Theory]
    [InlineData("2026-03-01 10:00", "2026-03-01 10:30", 2)]
    [InlineData("2026-03-01 23:50", "2026-03-02 00:10", 1)]
    [InlineData("2026-03-03 10:00", "2026-04-03 09:00", 1)]
    public void StartsAreCountedInAllAndForTheDay(string first, string second, int today)
    {
        // Each entry holds the time, the expected count of all starts and that of the day. The
        // third case falls on the same day number one month later, so comparing the day of the
        // month alone would wrongly give 2.
        foreach (var (time, total, ofDay) in new[] { (first, 1, 1), (second, 2, today) })
        {
            Host.Time.SetWallClock(DateTimeOffset.Parse(time + "Z", System.Globalization.CultureInfo.InvariantCulture));
            // Counting twice within one run must raise the numbers only once.
            for (var again = 0; again < 2; again++) ApplicationValues.CountSession();
            Assert.Equal((total, ofDay), (ApplicationValues.sessionId, ApplicationValues.dailySessionId));
            Restart();
        }
    }

    /// <summary>
    /// Height over width decides: about 1.78 is standard, while 1.33 and 1.5 are tablets. At about
    /// 2.22 the two values part, as the layout stays standard and only the full screen counts as
    /// the long shape.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, AspectRatio.standard, AspectRatio.standard)]
    [InlineData(1080, 2400, AspectRatio.standard, AspectRatio.iPhoneX)]
    [InlineData(1536, 2048, AspectRatio.tablet, AspectRatio.tablet)]
    [InlineData(1000, 1500, AspectRatio.tablet, AspectRatio.tablet)]
    public void TheScreenIsKnownByItsShape(int width, int height, AspectRatio layout, AspectRatio shape)
    {
        Host.Resize(width, height);
        Assert.Equal((layout, shape), (IPhoneXScale.aspectRatio, IPhoneXScale.fullScreenAspectRatio));
    }

    [Fact]
    public void AStepThatFailsDoesntStopTheOthers()
    {
        var done = new List<string>();
        // The first step throws at once, the second a frame later, and the third must run all the
        // same.
        var steps = new StartupSteps
        {
            { "one", static () => throw new InvalidOperationException() },
            { "two", FailLater },
            { "three", () => done.Add("three") },
        };
        Stage.Root.Run(steps.Run(Stage.Root));
        Host.Frames(5);
        Assert.Equal(["three"], done);
        // Both failures are logged, so neither is swallowed on the way to the third step.
        Assert.Equal(2, Errors.Count());

        static IEnumerator<Wait> FailLater()
        {
            // Moves the exception into a later frame, when the step is already running as a
            // coroutine.
            yield return Wait.NextFrame;
            throw new InvalidOperationException();
        }
    }

    /// <summary>
    /// NoNetwork takes the default branch and gets a working platform, as its test cuts the network
    /// on Stage. The delay of 1e9 far exceeds Patience, so that server never answers within the
    /// test.
    /// </summary>
    static ICloudPlatform PlatformWith(Trouble trouble) => trouble switch
    {
        Trouble.PlatformUnavailable => new LocalCloudPlatform { IsUnavailable = true },
        Trouble.PlatformSilent => new SilentPlatform(),
        Trouble.ServerSilent => new LocalCloudPlatform { RemoteConfiguration = new() { Delay = 1e9 } },
        Trouble.ServerFails => new LocalCloudPlatform { RemoteConfiguration = new() { IsFailing = true } },
        _ => new LocalCloudPlatform(),
    };

    public enum Trouble
    {
        NoNetwork,
        PlatformUnavailable,
        PlatformSilent,
        ServerSilent,
        ServerFails,
    }

    /// <summary>
    /// A platform that never gets ready: the loading has to give up waiting for it by itself.
    /// </summary>
    sealed class SilentPlatform : ICloudPlatform
    {
        /// <summary>
        /// Throws so that use before Prepare has completed shows up as an error.
        /// </summary>
        public IRemoteConfiguration RemoteConfiguration => throw new InvalidOperationException("The platform isn't ready.");

        /// <summary>
        /// Nobody holds the source, so the task can never complete, fail or be canceled.
        /// </summary>
        public Task Prepare() => new TaskCompletionSource().Task;
    }
}
