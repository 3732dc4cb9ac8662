using System.Diagnostics;
using Kestova.Engine;
using Kestova.Game;
using Kestova.Game.Albums;
using Kestova.Game.App;
using Kestova.Game.Events;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;

namespace Kestova.Benchmarks;

/// <summary>The game as it is measured: in its second season with every feature open, on the day when most events run.</summary>
static class LateGame
{
    public const string Option = "--write-save";

    public const int Level = 25, PlayerLevel = 12;

    /// <summary>Each return to the village may begin another feature's tutorial.</summary>
    const int FirstVisits = 5;

    const int MaxRounds = 60;

    /// <summary>Prizes drawn by chance would bring new pictures in later tours.</summary>
    const string CoinTower = """
        {"balanceName": "default", "rewardCategories": [{"id": "c", "rewards": [{"type": "Coins", "amount": 1, "disableSinceLevel": -1}]}],
         "rounds": [{"firstCategoryId": "c"}, {"firstCategoryId": "c"}]}
        """;

    /// <summary>The calendar never has a wheel beside a hunt.</summary>
    const string WheelOnThursday =
        """{"isActive":true,"startDate":"01/01/2020 06:00:00","durationH":48,"entries":[{"id":"market_fair","day":"Thursday"}]}""";

    /// <summary>A Friday, while its treasure hunt can still be joined. It is fixed, so that no figure depends on the day of the run.</summary>
    public static readonly DateTimeOffset Day = new(2026, 6, 5, 2, 0, 0, TimeSpan.Zero);

    /// <summary>A little after the save was written.</summary>
    public static DateTimeOffset Return => Day.AddMinutes(10);

    /// <summary>Starts without a window, and goes through what announces itself on the board and in the village.</summary>
    public static HeadlessGame Start(string? data = null)
    {
        var game = new HeadlessGame(data, Day);

        // A saved game goes on with the built-in values, so only the tours get these.
        var forTours = new Dictionary<string, object>
        {
            [LuckyWheelSchedule.LW_SCHEDULE] = WheelOnThursday,
            ["tof_entry_price"] = 0,
            ["tof_remote_balance_config"] = CoinTower,
        };
        game.Start(new() { Level = Level, PlayerLevel = PlayerLevel, AsShipped = true, Values = data is null ? forTours : [] });
        game.Host.GoHome();
        for (var visit = 0; visit < FirstVisits; visit++) game.Host.VisitBoard();
        if (game.Host.StartedJobs().Count < 2) throw new InvalidOperationException("The tutorials started no job and no workshop.");
        return game;
    }

    public static void VisitBoard(this HeadlessHost host, Action? atBoard = null)
    {
        host.GoToBoard();
        host.Settle();
        atBoard?.Invoke();
        host.GoHome();
    }

    /// <summary>Tutorials and badges may lead to another tab, or to the board of a job.</summary>
    public static void GoHome(this HeadlessHost host)
    {
        var scene = host.Stage.Root.GetBelow<MainScene>()!.parts;
        host.Settle();
        for (var tries = 0; !GameScreensTranslator.IsAtHome; tries++)
        {
            if (tries == MaxRounds) throw new StuckException("The way home leads elsewhere again and again.");
            scene.Navigation.OpenTab(TabIds.Home);
            host.FastForward(TimeSpan.FromSeconds(2));
            host.Settle();
        }
    }

    /// <summary>Follows tutorials and closes popups until no more come.</summary>
    public static void Settle(this HeadlessHost host)
    {
        for (var round = 0; round < MaxRounds; round++)
        {
            host.FastForward(TimeSpan.FromSeconds(1));
            if (FTUEManager.hasActiveFtue) host.FollowTutorial();
            else if (!OpenedPopupTracker.anyPopupsOpened) return;
            else if (OpenedPopupTracker.lastOpenedPopup?.GetBelow<NewAlbumPopup>() is not null) host.Continue();
            else host.PressKey(Key.Escape);
        }

        throw new StuckException($"Popups and tutorials never end; the last is {OpenedPopupTracker.lastOpenedPopup?.Path}");
    }

    public static void WriteSave(string data)
    {
        using var game = Start(data);
        game.Host.Close();
    }

    /// <summary>Runs a measurement in a process of its own, whose second argument is a data folder with this game.</summary>
    public static double[] Measure(string option, int patienceMinutes = 4) => WithSave(data => Subprocess.Run([option, data], patienceMinutes));

    public static T WithSave<T>(Func<string, T> measure)
    {
        var data = Directory.CreateTempSubdirectory("cobble-ford-late-");
        try
        {
            Subprocess.Run([Option, data.FullName]);
            return measure(data.FullName);
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    /// <summary>Starts from the save, as the real program does.</summary>
    /// <param name="time">None for a clock that runs.</param>
    public static WindowHost Open(string title, string data, TimeProvider? time = null)
    {
        var host = new WindowHost(title, new(720, 1280), Folders.Inside(data), time ?? new RunningTime());
        host.Stage.RandomSource = new(1);
        CobbleFord.Start(host.Stage, new());
        return host;
    }

    sealed class RunningTime : TimeProvider
    {
        readonly Stopwatch watch = Stopwatch.StartNew();

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Return + watch.Elapsed;
    }
}
