/*
 * Brings players back to a save that is damaged, can't be written or is old, and checks what they
 * are told and what they keep. The files are changed directly in the data folder, followed by a
 * restart as after a kill, so that the next start reads them from the disk. Where a notice holds
 * up the loading, the test starts the game through CobbleFord and presses the button itself before
 * it waits for the game.
 */
using Kestova.Game.App;
using Kestova.Game.Tutorials;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class ReturningPlayerTests() : GameFixture(keepsData: true)
{
    [Theory]
    [InlineData(false, "The one before it is back: level 1", 3)]
    [InlineData(true, "couldn't be restored", 0)]
    public void ADamagedSaveIsExplainedBeforeTheGameGoesOn(bool isBackupDamagedToo, string words, int itemsLeft)
    {
        StartGame();
        ProfileStorage.claimedRewardItems = 3;
        DataStorage.Save(true);
        Stage.Settings.Save();
        // The extra value gives the second save something to write, which moves the file with the
        // 3 reward items to settings.txt.previous. That is the copy restored when only the main
        // file is junk; with both damaged the count falls back to 0.
        Stage.Settings.SetInt("newer", 1);
        Stage.Settings.Save();
        var save = Path.Combine(Stage.Folders.Data, "settings.txt");
        File.WriteAllText(save, "junk");
        if (isBackupDamagedToo) File.WriteAllText(save + ".previous", "junk");
        Restart(isKilled: true);

        CobbleFord.Start(Stage, new());
        Host.Wait(3);
        var notice = LoadingScreenPlayerID.instance!.Node.Find("Damaged save")!;
        Assert.Contains(notice.AllBelow<Label>(), label => label.Text.Contains(words, StringComparison.Ordinal));
        notice.GetBelow<Button>()!.Click();
        Host.WaitForGame();

        Assert.Equal(itemsLeft, ProfileStorage.claimedRewardItems);
        // Passes with no errors at all, but allows none that isn't about the damage.
        Assert.All(Errors, static error => Assert.Contains("is damaged", error, StringComparison.Ordinal));
    }

    [Fact]
    public void OnAFullDiskThePlayerIsWarnedOnceAndBeforeLeaving()
    {
        ExpectFaults("settings can't be saved");
        StartGame(new() { Level = 2 });
        FullDisk.Set(Stage, true);
        // Runs twice, with 1 and then 0: the first failed save shows the warning, which is
        // dismissed, and the second must not show it again.
        for (var warnings = 1; warnings >= 0; warnings--)
        {
            ProfileStorage.claimedRewardItems++;
            DataStorage.Save(false);
            Host.Wait(12);
            Assert.Equal(warnings, Stage.Root.AllBelow<Label>().Count(static label => label.Text.Contains("can't be saved", StringComparison.Ordinal)));
            if (warnings > 0) Host.Tap("Continue");
        }

        // Leaving brings the warning back although it was dismissed, as this is the last chance to
        // save.
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        var promise = Stage.Root.AllBelow<Label>().Single(static label => label.Text.Contains("can't be saved", StringComparison.Ordinal));
        FullDisk.Set(Stage, false);
        Host.Wait(6);
        // The label found before the disk had room again is read once more, so the open message
        // itself has to change.
        Assert.Contains("Everything is saved", promise.Text, StringComparison.Ordinal);
    }

    /// <summary>The sample is what the game wrote in two evenings of play, before it had a shop, events or their tutorials.</summary>
    [Fact]
    public void AnEarlySaveGoesOnWithItsProgressAndTodaysDefaults()
    {
        var (sample, folders) = (Path.Combine(AppContext.BaseDirectory, "Samples", "EarlySave"), Stage.Folders);
        File.Copy(Path.Combine(sample, "settings.txt"), Path.Combine(folders.Data, "settings.txt"), overwrite: true);
        File.Copy(Path.Combine(sample, "cache", "remoteConfigCache.json"), Path.Combine(folders.Cache, "remoteConfigCache.json"), overwrite: true);
        // A fixed day makes everything that depends on the calendar the same in each run.
        Host.Time.SetWallClock(new(2026, 12, 28, 12, 0, 0, TimeSpan.Zero));
        // Killed, so that the game that is running doesn't write its own values over the sample.
        Restart(isKilled: true);

        CobbleFord.Start(Stage, new());
        Host.WaitForGame();

        Assert.Equal((4, 149, 104), (ProfileStorage.numLevels, ProfileStorage.numCoins, ProfileStorage.numGems));
        Assert.Single(Stage.Root.GetBelow<MainScene>()!.parts.Gameplay.inventorySmall.Items);
        // The cached configuration is as old as the save, so these values show that today's
        // defaults fill in what it lacks.
        Assert.Contains("TeamsReady", FlexValues.GetString("ftue_registry"), StringComparison.Ordinal);
        Assert.True(FlexValues.GetBool("container_speedup_rv_enabled"));
        // A player from before the tutorials still has to meet one of them.
        Host.WaitUntil(static () => FTUEManager.hasActiveFtue);
    }

    [Fact]
    public void TheExampleThatSwitchesEverythingOnStartsTheGame()
    {
        CobbleFord.Start(Stage, GameSetup.EverythingOn);
        Host.WaitForGame();
        Assert.Equal(1000, FlexValues.GetLong("gems_amount_initial"));
        Assert.Empty(Errors);
    }
}
