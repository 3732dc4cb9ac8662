/*
 * Checks that Settings returns what was stored and that a save survives damage, failed writes,
 * deleted folders, other games, threads and killed processes. Most tests write with one Settings,
 * dispose it and read with a new one on the same folder, in that order because a folder admits
 * only one at a time. SaveCoins does this for a single number. The kill test runs a separate
 * program and reads its reports through KillWhileSaving.
 */
using System.Diagnostics;

namespace Kestova.Engine.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void EveryValueComesBackExactlyAfterANormalEnd()
    {
        int[] numbers = [0, -1, int.MinValue, int.MaxValue];
        float[] floats = [0.1f + 0.2f, -0f, float.Epsilon, float.MaxValue, float.NaN, float.PositiveInfinity, float.NegativeInfinity];
        // Holds tabs, line breaks and backslashes, which could upset a file of lines split by
        // tabs, and lone halves of surrogate pairs, which valid UTF-8 can't express. Each text
        // also serves as its own key.
        string[] texts = ["", "a\tb\r\nc\\d\0", "~000a", "ключ 🦔 鍵", "cut \uD83E", "\uDD94 wrong way \uD83E", "line\u2028line\u0085line"];

        using (var host = new HeadlessHost(data: folder.Path))
        {
            var settings = host.Stage.Settings;
            foreach (var number in numbers) settings.SetInt($"int {number}", number);
            for (var i = 0; i < floats.Length; i++) settings.SetFloat($"float {i}", floats[i]);
            foreach (var text in texts) settings.SetString(text, text);
            // The value is set while the host is closing, so the final save has to come after this
            // event.
            host.Stage.Application.Quitting += () => settings.SetInt("set at the end", 1);
            host.Close();
        }

        using (var host = new HeadlessHost(data: folder.Path))
        {
            var settings = host.Stage.Settings;
            Assert.All(numbers, number => Assert.Equal(number, settings.GetInt($"int {number}", 5)));
            // Comparing bits tells -0 from 0, which are equal as floats.
            Assert.All(floats, (value, i) => Assert.Equal(
                BitConverter.SingleToInt32Bits(value),
                BitConverter.SingleToInt32Bits(settings.GetFloat($"float {i}", 5))));
            Assert.All(texts, text => Assert.Equal(text, settings.GetString(text, "lost")));
            Assert.True(settings.Has("set at the end"));
        }
    }

    [Fact]
    public void AMissingKeyOrOneOfAnotherKindGivesTheDefault()
    {
        using var settings = new Settings();
        settings.SetString("name", "Ada");
        settings.SetInt("coins", 5);
        settings.Delete("coins");

        // The key exists but holds a string, so the default is returned.
        Assert.Equal(7, settings.GetInt("name", 7));
        Assert.Equal(7, settings.GetInt("coins", 7));
        Assert.False(settings.Has("coins"));
        settings.DeleteAll();
        Assert.False(settings.Has("name"));
    }

    [Fact]
    public void NothingIsWrittenWhenNothingHasChanged()
    {
        using var settings = new Settings(folder.Path);
        settings.SetString("name", "Ada");
        settings.Save();
        // With the file gone, its return shows that a save has written something.
        File.Delete(folder["settings.txt"]);

        // Setting the same value and deleting an unknown key are no changes. Deleting "name" below
        // is one.
        settings.SetString("name", "Ada");
        settings.Delete("coins");
        settings.Save();
        Assert.False(File.Exists(folder["settings.txt"]));

        settings.Delete("name");
        settings.Save();
        Assert.True(File.Exists(folder["settings.txt"]));
    }

    /// <summary>
    /// The file is empty, filled with zeros, cut off before its check line, or has a check line
    /// that doesn't fit. If one of the last two were accepted, coins would be 9.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0")]
    [InlineData("coins\tint\t9")]
    [InlineData("coins\tint\t9\ncheck 00000000\n")]
    public void ADamagedFileIsSetAsideAndTheSaveBeforeItCounts(string damaged)
    {
        SaveCoins(1);
        // The second save leaves the first as the one before it, so 1 is what remains when the
        // current file is ruined.
        SaveCoins(2);
        // The second round shows that recovering doesn't use up the earlier save, and that the
        // next damaged file gets a new number instead of replacing the first.
        for (var time = 1; time <= 2; time++)
        {
            File.WriteAllText(folder["settings.txt"], damaged);
            using (var settings = new Settings(folder.Path))
            {
                Assert.Equal(1, settings.GetInt("coins"));
                Assert.Equal(damaged, File.ReadAllText(folder[$"settings.txt.damaged-{time}"]));
            }
        }

        SaveCoins(3);
        using var saved = new Settings(folder.Path);
        Assert.Equal(3, saved.GetInt("coins"));
    }

    [Fact]
    public void ASaveThatFailedIsMadeUpForByTheNextOne()
    {
        using (var settings = new Settings(folder.Path))
        {
            settings.SetInt("coins", 5);
            // A folder with the name of the file to be written makes the save fail.
            Directory.CreateDirectory(folder["settings.txt.next"]);
            Assert.False(settings.Save());
            Directory.Delete(folder["settings.txt.next"]);
            // Nothing was set since the failure, so the failed save must have left its change
            // marked as unsaved.
            Assert.True(settings.Save());
        }

        using var saved = new Settings(folder.Path);
        Assert.Equal(5, saved.GetInt("coins"));
    }

    [Fact]
    public void AFolderThatWasClearedAwayComesBackWithTheWholeSave()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no folder while a file in it is open.");
        SaveCoins(5);
        using (var settings = new Settings(folder.Path))
        {
            Directory.Delete(folder.Path, recursive: true);
            settings.SetInt("gems", 1);
            // The file is gone, so this has to write coins as well as gems, and create the folder
            // again.
            settings.Save();
            // The new folder must be claimed just like the old one, or a second game could open
            // it.
            Assert.True(Assert.Throws<UnusableFolderException>(() => new Settings(folder.Path)).IsInUse);
        }

        using var saved = new Settings(folder.Path);
        Assert.Equal((5, 1), (saved.GetInt("coins"), saved.GetInt("gems")));
    }

    [Fact]
    public void AFolderThatAnotherGameHasMadeAnewIsLeftToIt()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no folder while a file in it is open.");
        using var first = new Settings(folder.Path);
        Directory.Delete(folder.Path, recursive: true);
        Directory.CreateDirectory(folder.Path);

        // File times advance in steps of some milliseconds.
        Thread.Sleep(20);
        // This claims the new folder, while first still believes that it owns the path.
        using (var second = new Settings(folder.Path))
        {
            second.SetInt("coins", 5);
            Assert.True(second.Save());
            first.SetInt("coins", 1);
            // A save here would overwrite the coins of second, so first is refused until second
            // has ended.
            Assert.False(first.Save());
        }

        Assert.True(first.Save());
    }

    [Fact]
    public void WhatWasSavedStaysSavedWhileOtherFramesAreWritten()
    {
        using var settings = new Settings(folder.Path);
        // The saved number starts at 0, which must count as saved before anything is written.
        // Later it is the newest frame seen as saved, and it must stay so while further frames
        // follow. Only every thousandth frame changes a value.
        for (var (frame, saved) = (0, 0); frame < 30_000; frame++)
        {
            if (frame % 1000 == 0) settings.SetInt("frame", frame);
            var number = settings.SaveFrame();
            settings.EndFrame();
            Assert.True(settings.IsSaved(saved));
            if (settings.IsSaved(number)) saved = number;
            Thread.SpinWait(50);
        }
    }

    [Fact]
    public void ASecondGameIsKeptOutOfTheFolderUntilTheFirstHasEnded()
    {
        using (new Settings(folder.Path))
        {
            var refusal = Assert.Throws<UnusableFolderException>(() => new Settings(folder.Path));
            Assert.Contains($"already running with the data in {folder.Path}", refusal.Message, StringComparison.Ordinal);
        }

        // Opening the folder again is the check itself: it would throw if the first game still
        // held it.
        using var next = new Settings(folder.Path);
    }

    [Fact]
    public void ThreadsMaySetAndSaveAtTheSameTime()
    {
        using (var settings = new Settings(folder.Path))
        {
            Parallel.For(0, 2000, number =>
            {
                settings.SetInt($"{number}", number);
                // This makes 20 saves in the midst of the changes. The save after the loop picks
                // up what was set later than the last of them.
                if (number % 100 == 0) settings.Save();
            });
            settings.Save();
        }

        using var saved = new Settings(folder.Path);
        // The default of -1 is no stored value, so a lost key can't pass for 0.
        Assert.All(Enumerable.Range(0, 2000), number => Assert.Equal(number, saved.GetInt($"{number}", -1)));
    }

    /// <summary>Runs several programs in parallel, each killed repeatedly on a folder of its own.</summary>
    [Fact]
    public void TheLastCompletedSaveOutlivesAThousandKills()
    {
        const int lanes = 8;
        const int kills = 1000;
        Parallel.For(0, lanes, new() { MaxDegreeOfParallelism = lanes }, lane =>
        {
            // Each lane needs its own folder, since two programs can't share one. Eight lanes with
            // 125 kills each make the thousand.
            var own = Directory.CreateDirectory(folder[$"{lane}"]).FullName;
            var chance = new Random(lane);
            for (var kill = 0; kill < kills / lanes; kill++)
            {
                var reported = KillWhileSaving(own, chance);
                using var settings = new Settings(own);
                var saved = settings.GetInt("first");
                // The program may die after a save is complete but before it is reported, so one
                // more than reported is allowed. Less would be a lost save.
                Assert.InRange(saved, reported, reported + 1);
                // Both numbers and the length of the text must belong to the same save. For save 7
                // the length is 55,433 % 50,000 = 5,433, so sizes vary widely from one save to the
                // next.
                Assert.Equal(saved, settings.GetInt("last"));
                Assert.Equal(saved * 7919 % 50_000, settings.GetString("text").Length);
            }

            Assert.Empty(Directory.GetFiles(own, "*damaged*"));
        });
    }

    void SaveCoins(int coins)
    {
        using var settings = new Settings(folder.Path);
        settings.SetInt("coins", coins);
        settings.Save();
    }

    /// <summary>Returns the last save that the program reported as complete.</summary>
    static int KillWhileSaving(string folder, Random chance)
    {
        var file = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Kestova.SavingProgram.exe" : "Kestova.SavingProgram");
        using var program = Process.Start(new ProcessStartInfo(file, [folder]) { RedirectStandardOutput = true })!;
        using var reports = new BinaryReader(program.StandardOutput.BaseStream);
        // Waits for the first report, so there is a completed save before the kill. Up to three
        // more follow.
        var reported = reports.ReadInt32();
        for (var more = chance.Next(4); more > 0; more--) reported = reports.ReadInt32();

        // A save takes about a millisecond, so the kill lands at a random point within one.
        var moment = Stopwatch.GetTimestamp() + chance.Next((int)(Stopwatch.Frequency / 500));
        while (Stopwatch.GetTimestamp() < moment) Thread.SpinWait(10);
        // Reports sent before the kill may still be in the pipe and count as well, so the loop
        // below reads on until the stream ends.
        program.Kill();
        try
        {
            while (true) reported = reports.ReadInt32();
        }
        catch (EndOfStreamException)
        {
            // The process has to be gone before the caller opens its folder.
            program.WaitForExit();
            return reported;
        }
    }
}
