/*
 * Follows a value through the three places where it can be: the memory of DataStorage,
 * Stage.Settings, and settings.txt on disk. Setters change the memory, ApplyDirty passes changes
 * on to Stage.Settings, and a requested save reaches the disk in a later frame. The tests move
 * time on with Host.Frames or Host.Wait and call Restart to see what a new game finds. The fixture
 * is told to keep its data, since those restarts would otherwise have nothing to read.
 */
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Kestova.Game.Tests;

public sealed class DataStorageTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// Reads the file anew at each use, so an assertion sees the disk as it is at that moment. A
    /// line is key, type and value, parted by tabs.
    /// </summary>
    string[] SavedLines => File.ReadAllLines(Path.Combine(Stage.Folders.Data, "settings.txt"));

    [Fact]
    public void ReadsOnceAndKeepsChangesInMemory()
    {
        // Asking for a missing key enters it in memory, so HasKey is true afterwards, yet the
        // default is not passed on to the settings.
        Assert.Equal(5, DataStorage.GetInt("coins", false, 5));
        Assert.True(DataStorage.HasKey("coins"));
        Assert.False(Stage.Settings.Has("coins"));

        DataStorage.SetInt("coins", 7, false);
        Assert.Equal(7, DataStorage.GetInt("coins", false, 0));
        Assert.False(Stage.Settings.Has("coins"));

        DataStorage.SetString("name", "Ada", false);
        DataStorage.ApplyDirty();
        // An empty text works as a deletion: the next read gives its default, and the key leaves
        // the settings without a second ApplyDirty.
        DataStorage.SetString("name", "", false);
        Assert.Equal("nobody", DataStorage.GetString("name", false, "nobody"));
        Assert.False(Stage.Settings.Has("name"));
    }

    [Fact]
    public void DamagedOrForeignValuesGiveTheDefault()
    {
        // The date and the record fail in parsing and report one error each. A text under a
        // number's key gives the default, while the flag's 2 reads as false even though the
        // default is true.
        Stage.Settings.SetString("date", "the day after");
        Stage.Settings.SetString("record", "{\"level\":");
        Stage.Settings.SetString("number", "seven");
        Stage.Settings.SetInt("flag", 2);

        Assert.Equal(DateTime.MaxValue, DataStorage.GetDateTime("date", false, DateTime.MaxValue));
        Assert.Null(DataStorage.GetObject<Save>("record", JsonUtil.SerializerMode.Fast, false));
        Assert.Equal(2, Errors.Count());
        Assert.Equal(7, DataStorage.GetInt("number", false, 7));
        Assert.False(DataStorage.GetBool("flag", false, true));
        // Reading a damaged value leaves the stored text as it was.
        Assert.Equal("the day after", Stage.Settings.GetString("date"));
    }

    [Fact]
    public void DatesAndRecordsComeBack()
    {
        var date = new DateTime(2026, 12, 18, 8, 32, 21);
        // Dates are stored in whole seconds, so the five milliseconds are lost and the plain date
        // comes back.
        DataStorage.SetDateTime("date", date.AddMilliseconds(5), false);
        DataStorage.SetObject("record", new Save { level = 3 }, false);
        Restart();

        Assert.Equal("12/18/2026 08:32:21", Stage.Settings.GetString("date"));
        Assert.Equal(date, DataStorage.GetDateTime("date", false, null));
        // The text proves that both hooks ran: PreSerialize wrote "before 3" and PostDeserialize
        // added " after".
        Assert.Equal("before 3 after", DataStorage.GetObject<Save>("record", JsonUtil.SerializerMode.Fast, false)?.story);
    }

    [Fact]
    public void AKeyStaysWithItsFirstOwner()
    {
        // The flag given at registration stays with the key. A later write with the other flag is
        // reported, and the key does not enter the snapshot for that flag.
        DataStorage.RegisterInt("token", true);
        DataStorage.SetInt("token", 7, false);

        Assert.Equal(["[DataStorage] Value configured not correctly: token"], Errors);
        Assert.DoesNotContain("token", DataStorage.GetSnapshot(false), StringComparison.Ordinal);
    }

    /// <summary>Each row saves so many frames after a write, and says how many more pass until the disk has it.</summary>
    [Theory]
    [InlineData(200, false, 1)]
    [InlineData(30, false, 90)]
    [InlineData(30, true, 1)]
    public void AWriteMayBePostponedButIsNeverDropped(int framesSinceLast, bool forced, int framesUntilNext)
    {
        DataStorage.SetInt("coins", 1, false);
        DataStorage.Save(true);
        // The extra frame is the one that writes the first save. Unforced writes are 120 frames
        // apart: after 30 frames another 90 must pass, after 200 the next frame will do. A forced
        // save doesn't wait for that interval.
        Host.Frames(framesSinceLast + 1);

        DataStorage.SetInt("coins", 2, false);
        DataStorage.Save(forced);
        // Stops one frame before the write is due, where the file must still hold the old value.
        // This catches a write that comes too early as well as one that is late.
        Host.Frames(framesUntilNext - 1);
        Assert.Contains("coins\tint\t1", SavedLines);
        Host.Frames();
        Assert.Contains("coins\tint\t2", SavedLines);
    }

    [Fact]
    public void AKilledGameKeepsAllOfAFrameOrNothing()
    {
        DataStorage.SetInt("debt", 5, false);
        DataStorage.Save(true);
        Host.Frames();

        // This write runs at the end of the frame, and the deletion comes after the call to Save.
        // Both must still land in the same write as the save, because a game killed between two
        // writes could keep the debt and the item together.
        DataStorage.StoreAtFrameEnd(static () => DataStorage.SetInt("item on the board", 1, false));
        DataStorage.Save(true);
        DataStorage.DeleteKey("debt");
        Assert.Contains("debt\tint\t5", SavedLines);
        Host.Frames();

        // A killed game gets no orderly end, so whatever is found now was already on the disk.
        Restart(isKilled: true);
        Assert.False(DataStorage.HasKey("debt"));
        Assert.Equal(1, DataStorage.GetInt("item on the board", false, 0));
    }

    [Fact]
    public void AFullDiskHoldsUpWhoeverWaitsForItAndLosesNothing()
    {
        ExpectFaults("settings can't be saved");
        var calls = new List<string>();
        FullDisk.Set(Stage, true);
        DataStorage.SetInt("gems", 480, false);
        // Without a second callback the wait has no end, so the order is confirmed whenever the
        // disk works again. The next call has one, and within the 30 seconds it is called instead
        // of the first.
        DataStorage.WhenSaved(() => calls.Add("order confirmed"));
        DataStorage.WhenSaved(() => calls.Add("store opened"), () => calls.Add("purchase given up"));
        Host.Wait(30);
        Assert.Equal(["purchase given up"], calls);
        Assert.True(Stage.Settings.IsFailing);

        FullDisk.Set(Stage, false);
        Host.Wait(6);
        // A wait that was given up stays so: "store opened" does not follow once the save
        // succeeds.
        Assert.Equal(["purchase given up", "order confirmed"], calls);
        Restart(isKilled: true);
        Assert.Equal(480, DataStorage.GetInt("gems", false, 0));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void ClosingTheWindowLosesNothing(bool isMinimised, bool isOverlaid)
    {
        if (isOverlaid) InterruptiveOverlay.Begin();
        if (isMinimised) Stage.Application.Pause(true);
        DataStorage.SetInt("before", 1, false);
        // This handler writes while the game is already quitting, so the last save has to come
        // after the quit handlers.
        EngineEventsHelper.onApplicationQuit.Add(static () => DataStorage.SetInt("at the end", 1, false));

        Restart();
        Assert.Equal((1, 1), (DataStorage.GetInt("before", false, 0), DataStorage.GetInt("at the end", false, 0)));
    }

    [Fact]
    public async Task OtherThreadsMayReadAndWrite()
    {
        // The store finds the settings on the main thread, as at the start of the game.
        DataStorage.SetInt("0", 0, false);
        DataStorage.ApplyDirty();
        // The writers run on pool threads while this thread keeps calling ApplyDirty, so changes
        // are collected in the midst of new ones being made.
        var writing = Task.Run(
            static () => Parallel.For(1, 2000, static number =>
                DataStorage.SetInt($"{number}", DataStorage.GetInt("0", false, 0) + number, false)),
            TestContext.Current.CancellationToken);
        while (!writing.IsCompleted) DataStorage.ApplyDirty();
        await writing;
        // Catches what was written after the loop's last pass.
        DataStorage.ApplyDirty();
        // Key "0" stays 0, so each key must hold its own number. A lost write would show as -1.
        Assert.All(Enumerable.Range(0, 2000), number => Assert.Equal(number, Stage.Settings.GetInt($"{number}", -1)));
    }

    [Fact]
    public void ALargeStoreIsReadAtOnceAndAnUnchangedSaveIsFree()
    {
        // The limits are ratios measured on the same machine, so they don't depend on its speed.
        // With 20,000 keys, one unchanged save must cost less than looking up 200 of them.
        const int count = 20_000;
        var keys = Enumerable.Range(0, count).Select(static number => $"a key of usual length {number}").ToArray();
        foreach (var key in keys) DataStorage.SetString(key, "{\"item\":12,\"place\":\"7:4\"}", false);
        Stage.Settings.Save();

        var loading = Best(() =>
        {
            // Each run starts a new game, so that the reads are not answered from memory filled by
            // the run before.
            Restart();
            foreach (var key in keys) DataStorage.GetString(key, false, "");
        });

        // This takes a millisecond where loading takes 25 and may take 100; the rest is for what else the machine does.
        var filling = Best(() => GC.KeepAlive(keys.ToDictionary(static key => key)));
        Assert.True(loading < 250 * filling, $"Loading took {loading}, filling a plain dictionary {filling}.");

        var looking = Best(() => Array.ForEach(keys, static key => DataStorage.HasKey(key)));
        var saving = Best(() =>
        {
            for (var i = 0; i < 100; i++) Stage.Settings.Save();
        });
        Assert.True(saving < looking, $"A hundred unchanged saves took {saving}, looking at every key once {looking}.");
    }

    /// <summary>Returns the best of several runs, since a busy machine slows down some of them.</summary>
    static TimeSpan Best(Action action) => Enumerable.Range(0, 7).Min(_ =>
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start);
    });

    /// <summary>
    /// A record whose hooks leave traces in story, which shows that storing and reading both called
    /// them.
    /// </summary>
    sealed class Save : ISerializableToJson
    {
        public int level;
        public string story = "";

        public JsonUtil.SerializerMode mode => JsonUtil.SerializerMode.Fast;

        /// <summary>
        /// Replaces the story instead of adding to it, so serializing twice gives the same text.
        /// </summary>
        public void PreSerialize() => story = $"before {level}";

        public void PostDeserialize() => story += " after";
    }
}
