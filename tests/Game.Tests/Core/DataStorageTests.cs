using Stopwatch = System.Diagnostics.Stopwatch;

namespace Kestova.Game.Tests;

public sealed class DataStorageTests() : GameFixture(keepsData: true)
{
    [Fact]
    public void ReadsOnceAndKeepsChangesInMemory()
    {
        Assert.Equal(5, DataStorage.GetInt("coins", false, 5));
        Assert.True(DataStorage.HasKey("coins"));
        Assert.False(Stage.Settings.Has("coins"));

        DataStorage.SetInt("coins", 7, false);
        Assert.Equal(7, DataStorage.GetInt("coins", false, 0));
        Assert.False(Stage.Settings.Has("coins"));

        DataStorage.SetString("name", "Ada", false);
        DataStorage.ApplyDirty();
        DataStorage.SetString("name", "", false);
        Assert.Equal("nobody", DataStorage.GetString("name", false, "nobody"));
        Assert.False(Stage.Settings.Has("name"));
    }

    [Fact]
    public void DamagedOrForeignValuesGiveTheDefault()
    {
        Stage.Settings.SetString("date", "the day after");
        Stage.Settings.SetString("record", "{\"level\":");
        Stage.Settings.SetString("number", "seven");
        Stage.Settings.SetInt("flag", 2);

        Assert.Equal(DateTime.MaxValue, DataStorage.GetDateTime("date", false, DateTime.MaxValue));
        Assert.Null(DataStorage.GetObject<Save>("record", JsonUtil.SerializerMode.Fast, false));
        Assert.Equal(2, Errors.Count());
        Assert.Equal(7, DataStorage.GetInt("number", false, 7));
        Assert.False(DataStorage.GetBool("flag", false, true));
        Assert.Equal("the day after", Stage.Settings.GetString("date"));
    }

    [Fact]
    public void DatesAndRecordsComeBack()
    {
        var date = new DateTime(2026, 12, 18, 8, 32, 21);
        DataStorage.SetDateTime("date", date.AddMilliseconds(5), false);
        DataStorage.SetObject("record", new Save { level = 3 }, false);
        Restart();

        Assert.Equal("12/18/2026 08:32:21", Stage.Settings.GetString("date"));
        Assert.Equal(date, DataStorage.GetDateTime("date", false, null));
        Assert.Equal("before 3 after", DataStorage.GetObject<Save>("record", JsonUtil.SerializerMode.Fast, false)?.story);
    }

    [Fact]
    public void AKeyStaysWithItsFirstOwner()
    {
        DataStorage.RegisterInt("token", true);
        DataStorage.SetInt("token", 7, false);

        Assert.Equal(["[DataStorage] Value configured not correctly: token"], Errors);
        Assert.DoesNotContain("token", DataStorage.GetSnapshot(false), StringComparison.Ordinal);
    }

    /// <summary>Each row begins right after a write to the disk, and says whether another one follows.</summary>
    [Theory]
    [InlineData(120, false, false, false, false)]
    [InlineData(121, false, false, true, true)]
    [InlineData(1, true, false, true, true)]
    [InlineData(0, false, false, true, false)]
    [InlineData(0, true, false, true, false)]
    [InlineData(121, true, true, true, false)]
    [InlineData(121, false, true, true, false)]
    public void WritesAtMostOnceInAWhileAndNeverBehindAnOverlay(int frames, bool forced, bool isOverlaid, bool isCopied, bool isWritten)
    {
        Host.Frames(130);
        DataStorage.SetInt("coins", 1, false);
        DataStorage.Save(true);
        Host.Frames(frames);
        if (isOverlaid) InterruptiveOverlay.Begin();

        DataStorage.SetInt("coins", 2, false);
        DataStorage.Save(forced);
        Assert.Equal(isCopied ? 2 : 1, Stage.Settings.GetInt("coins"));

        // An unforced write is made by another thread; a save waits for it and adds nothing.
        if (isWritten) Stage.Settings.Save();
        Restart(isKilled: true);
        Assert.Equal(isWritten ? 2 : 1, DataStorage.GetInt("coins", false, 0));
    }

    [Fact]
    public void ASaveWithoutChangesDoesNotDelayTheNext()
    {
        // The fixture has stored the player's consent.
        DataStorage.Save(true);
        Host.Frames(121);
        DataStorage.Save(false);
        Host.Frames();
        DataStorage.SetInt("coins", 1, false);
        DataStorage.Save(false);
        Assert.True(Stage.Settings.Has("coins"));
    }

    [Fact]
    public void AForcedSaveAlsoKeepsWhatWasOnlyCopiedOrDeleted()
    {
        DataStorage.SetInt("debt", 5, false);
        DataStorage.Save(true);
        Host.Frames();

        InterruptiveOverlay.Begin();
        DataStorage.SetInt("reward", 1, false);
        DataStorage.Save(true);
        InterruptiveOverlay.End();
        DataStorage.DeleteKey("debt");
        DataStorage.Save(true);

        Restart(isKilled: true);
        Assert.False(DataStorage.HasKey("debt"));
        Assert.Equal(1, DataStorage.GetInt("reward", false, 0));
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
        var writing = Task.Run(static () => Parallel.For(1, 2000, static number => DataStorage.SetInt($"{number}", DataStorage.GetInt("0", false, 0) + number, false)), TestContext.Current.CancellationToken);
        while (!writing.IsCompleted) DataStorage.ApplyDirty();
        await writing;
        DataStorage.ApplyDirty();
        Assert.All(Enumerable.Range(0, 2000), number => Assert.Equal(number, Stage.Settings.GetInt($"{number}", -1)));
    }

    [Fact]
    public void ALargeStoreIsReadAtOnceAndAnUnchangedSaveIsFree()
    {
        const int count = 20_000;
        var keys = Enumerable.Range(0, count).Select(static number => $"a key of usual length {number}").ToArray();
        foreach (var key in keys) DataStorage.SetString(key, "{\"item\":12,\"place\":\"7:4\"}", false);
        DataStorage.Save(true);

        var loading = Best(() =>
        {
            Restart();
            foreach (var key in keys) DataStorage.GetString(key, false, "");
        });

        // This takes a millisecond where loading takes 25 and may take 100; the rest is for what else the machine does.
        var filling = Best(() => GC.KeepAlive(keys.ToDictionary(static key => key)));
        Assert.True(loading < 250 * filling, $"Loading took {loading}, filling a plain dictionary {filling}.");

        var looking = Best(() => Array.ForEach(keys, static key => DataStorage.HasKey(key)));
        var saving = Best(() =>
        {
            for (var i = 0; i < 100; i++) DataStorage.Save(true);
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

    sealed class Save : ISerializableToJson
    {
        public int level;
        public string story = "";

        public JsonUtil.SerializerMode mode => JsonUtil.SerializerMode.Fast;

        public void PreSerialize() => story = $"before {level}";

        public void PostDeserialize() => story += " after";
    }
}
