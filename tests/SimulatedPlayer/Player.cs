using Kestova.Game.Events;
using Kestova.Game.Progress;

namespace Kestova.SimulatedPlayer;

/// <summary>Plays through the seasons by the rules alone, as fast as possible, and tracks the expected balances.</summary>
public sealed class Player : IDisposable
{
    /// <summary>After this many returns without a possible move, the player counts as stuck.</summary>
    const int MaxReturns = 100;

    /// <summary>A level that takes more moves than this is assumed to need an unobtainable item.</summary>
    const int MaxMoves = 5000;

    readonly Faults faults = new();
    readonly HeadlessGame game;
    readonly PlayerActions actions;
    readonly Strategy strategy;
    readonly bool leavesSave;

    /// <param name="seed">Decides everything that is left to chance.</param>
    /// <param name="data">The folder to leave the save in.</param>
    public Player(ulong seed, string? data = null)
    {
        // The clock runs ahead while the player waits. A save for the real game must not lie in the future.
        game = new(data, data is null ? null : TimeProvider.System.GetUtcNow().AddYears(-1));
        leavesSave = data is not null;
        game.Host.Stage.RandomSource = new(seed);
        actions = new(game);
        strategy = new(actions.Scene);
    }

    public List<LevelReport> Levels { get; } = [];

    /// <summary>Plays all levels of the seasons, and checks the expected balances after each.</summary>
    /// <returns>What went wrong, each in a line; nothing if all is well.</returns>
    public List<string> Play(int seasons = int.MaxValue, int untilLevel = int.MaxValue)
    {
        while (GameState.CurrentLevel is { goals.Count: > 0 } level && GameState.currentSeason.order <= seasons && level.levelNum < untilLevel)
        {
            var problems = new List<string>();
            try
            {
                Play(level);
            }
            catch (StuckException exception)
            {
                problems.Add($"Level {level.id} can't be finished. {exception.Message}; still wanted: {strategy.Missing}.");
            }

            problems.AddRange(actions.CheckLedger().Select(mistake => $"Ledger after level {level.id}: {mistake}"));
            problems.AddRange(faults.Check());
            if (problems.Count > 0) return problems;
        }

        return [];
    }

    public void Dispose()
    {
        if (leavesSave) SkipTutorials();
        var cache = game.Host.Stage.Folders.Cache;
        game.Host.Close();
        game.Dispose();

        // The cache holds the values that have switched tutorials and events off, and the real game would go on with them.
        if (leavesSave) Folders.Delete(cache);
        faults.Dispose();
    }

    /// <summary>Saves all tutorials as done. They were switched off on the way, and would otherwise come in a row at the next start.</summary>
    static void SkipTutorials()
    {
        var flags = typeof(ProfileStorage).GetProperties()
            .Where(static flag => flag.Name.StartsWith("ftue", StringComparison.Ordinal) && flag.PropertyType == typeof(bool));
        foreach (var flag in flags)
        {
            flag.SetValue(null, true);
        }

        foreach (var key in (string[])["FTUERewardsBoxV2", "FTUEFlashSale.ftue_flash_sale_ended"]) DataStorage.SetBool(key, true, false);
        DataStorage.SetInt("FTUEEnergyConsumption.completed", 1, false);
        new DailyChallengeSave { Data = { tutorialPassed = true } }.SaveState();
    }

    void Play(Level level)
    {
        if (actions.Scene.gameState.selectedSeason != GameState.currentSeason) actions.Travel();
        actions.Begin(level.id);
        Levels.Add(actions.Report);
        for (int moves = 0, returns = 0; !strategy.IsLevelDone;)
        {
            if (moves == MaxMoves) throw new StuckException($"{MaxMoves} moves were not enough");
            if (returns == MaxReturns) throw new StuckException("There is nothing left to do");
            if (strategy.Next() is { } move)
            {
                actions.Do(move);
                moves++;
                returns = 0;
            }
            else
            {
                actions.Wait(strategy.Patience);
                returns++;
            }
        }

        actions.Finish(level);
    }
}
