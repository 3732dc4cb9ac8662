/*
 * Checks how the game takes over a profile from the cloud, or goes on without one. The constructor
 * registers two small scenes: Wait, which holds RemoteProfileApply, and Start, which counts its
 * loads in starts and holds the loader. A test puts a profile into RemoteSavesManager and loads
 * Wait, which applies it and then leads to Start. As the constructor has already loaded Start
 * once, a completed restart shows as 2.
 */
using Kestova.Game.App;
using Kestova.Game.Content;
using Kestova.Game.Platform;
using Kestova.Game.Social;

namespace Kestova.Game.Tests;

public sealed class RemoteProfileApplyTests : GameFixture
{
    int starts;

    public RemoteProfileApplyTests() : base(keepsData: true)
    {
        Stage.Scenes.Add("Wait", static () => new("Wait") { new RemoteProfileApply() });
        Stage.Scenes.Add("Start", () =>
        {
            starts++;
            return new("Start") { new ApplicationLoader() };
        });
        Stage.Scenes.Load("Start");
        Host.Frames(2);
    }

    [Fact]
    public void GoesOnWithTheProfileFromTheCloud()
    {
        ProfileStorage.numLevels = 3;
        ProfileStorage.languageCode = "de";
        Stopwatch.GetStopwatchById("field").seconds = 100;
        Stopwatch.GetStopwatchById("field").Save();
        // Holds level 3, German and 100 seconds; everything changed after this line has to give
        // way to it, unless the snapshot doesn't know the value.
        var snapshot = DataStorage.GetSnapshot(false);

        ProfileStorage.numLevels = 9;
        // Set only after the snapshot, so it isn't part of it and must survive with 30.
        ProfileStorage.SetBubbleTimer(12, 30);
        MergeLocalization.SelectLocale("fr");
        Stopwatch.GetStopwatchById("field").Start();
        var calls = 0;
        EngineEventsHelper.onUpdate.Add(() => calls++);
        Motions.Every(0.1f, () => calls++);
        // The restart has to go through even while the game clock stands still.
        Stage.Clock.Scale = 0;
        PageView.Show("ui_settings_help", []);
        RemoteSavesManager.remoteUserProfile = new() { userId = "cloud", appVersion = "3.1", snapshot = snapshot };
        Stage.Scenes.Load("Wait");
        Host.Frames(3);
        // Counting begins anew once the scene change is under way; a callback per frame or per
        // tenth of a second that outlived it would raise the number above 0.
        calls = 0;
        Host.Wait(1.2);

        Assert.Equal((2, 0), (starts, calls));
        Assert.Equal("Start", Stage.Scenes.Current?.Name);
        Assert.Null(Stage.Root.GetBelow<PageView>());
        Assert.Equal((3, 30), (ProfileStorage.numLevels, ProfileStorage.GetBubbleTimer(12)));
        Assert.Equal(("de", "cloud"), (MergeLocalization.currentLocaleID, UserIdentifiers.userId));
        Assert.Equal(100, Stopwatch.GetStopwatchById("field").seconds);
        Assert.Null(RemoteSavesManager.remoteUserProfile);

        // Applying a profile must not leave saving switched off: a later change still has to
        // survive a restart.
        ProfileStorage.numLevels = 4;
        Restart();
        Assert.Equal(4, ProfileStorage.numLevels);
    }

    [Theory]
    [InlineData("", "a,b", "own a")]
    [InlineData("c", "c", "own a")]
    public void RunningActivitiesStayUnlessTheProfileBringsItsOwn(string theirs, string expected, string save)
    {
        // The player runs a and b. An empty list in the profile leaves them alone, while c
        // replaces the list, yet the save of a stays in both cases.
        DataStorage.SetString("ActivityInstancesManager.activityList", "a,b", false);
        DataStorage.SetString("ProfileStorage_activity_save_keya", "own a", false);
        Apply(new() { userId = "cloud", snapshot = $$$"""{"string":{"ActivityInstancesManager.activityList":"{{{theirs}}}"}}""" });

        Assert.Equal(expected, DataStorage.GetString("ActivityInstancesManager.activityList", false, ""));
        Assert.Equal(save, DataStorage.GetString("ProfileStorage_activity_save_keya", false, ""));
    }

    [Theory]
    [InlineData("2.7", false)]
    [InlineData("2.80", true)]
    [InlineData("10.1", true)]
    [InlineData("3", true)]
    [InlineData("", true)]
    public void OldProfilesMeetTheSideJobsForTheFirstTime(string version, bool wasReset)
    {
        // Of these versions only 2.7 clears the flag. 10.1 keeps it although it sorts before 2.7
        // as text, so versions must be compared as numbers, and a missing version keeps it as
        // well.
        ProfileStorage.sidejobs1_0WasReset = true;
        Apply(new() { userId = "cloud", appVersion = version, snapshot = """{"int":{"next_level":5}}""" });
        Assert.Equal(wasReset, ProfileStorage.sidejobs1_0WasReset);
    }

    [Fact]
    public void ADeletedAccountLeavesNothingBehind()
    {
        ProfileStorage.numLevels = 9;
        var id = UserIdentifiers.userId;
        // Forced without a profile means that the account is gone: the game quits, and starts
        // stays at 1.
        RemoteSavesManager.forced = true;
        Apply(null);

        Assert.True(Host.HasQuit);
        Assert.Equal(1, starts);
        // Killed, so that what is checked below was already on the disk when the game quit.
        Restart(isKilled: true);
        Assert.Equal(1, ProfileStorage.numLevels);
        Assert.NotEqual(id, DataStorage.GetString("Kestova.UserIdentifiers.userId", true, ""));
    }

    [Fact]
    public void WithoutAProfileTheGameOnlyStartsAgain()
    {
        ProfileStorage.numLevels = 9;
        Apply(null);
        Assert.Equal((2, 9), (starts, ProfileStorage.numLevels));
    }

    /// <summary>
    /// The last case isn't ASCII, so it also fixes how text is turned into bytes before hashing.
    /// </summary>
    [Theory]
    [InlineData("abc", "a9993e364706816aba3e25717850c26c9cd0d89d")]
    [InlineData("", "da39a3ee5e6b4b0d3255bfef95601890afd80709")]
    [InlineData("ключ", "b36af61a5d76b466e25a17dd979530303417c16f")]
    public void DigestsAreThePublishedOnes(string text, string digest) => Assert.Equal(digest, Crypto.Sha1String(text));

    /// <summary>
    /// Null stands for no profile. The wait is long enough for the Wait scene to do its work and
    /// hand over to Start.
    /// </summary>
    void Apply(RemoteUserProfile? profile)
    {
        RemoteSavesManager.remoteUserProfile = profile;
        Stage.Scenes.Load("Wait");
        Host.Wait(1.3);
    }
}
