using Kestova.Game.Activities;
using Kestova.Game.Progress;

namespace Kestova.SimulatedPlayer;

/// <summary>Plays from the first level up to that of the treasure hunt, and goes on with its orders through one hunt, without gems.</summary>
public sealed class HuntPlayer : IDisposable
{
    const int MaxMoves = 5000, EnergyPerVisit = 100;

    readonly Faults faults = new();
    readonly HeadlessGame game = new();
    readonly PlayerActions actions;
    readonly Strategy strategy;

    /// <param name="seed">Decides everything that is left to chance.</param>
    public HuntPlayer(string variant, ulong seed)
    {
        game.Host.Stage.RandomSource = new(seed);
        actions = new(game, new() { OnBoard = true, Values = { [ActivitiesScheduleManager.SCHEDULE_VALUE_KEY] = TreasureHunts.Plan(variant) } });
        strategy = new(actions.Scene) { Knows = static move => move is not Move.Recharge };
    }

    HeadlessHost Host => game.Host;

    /// <summary>Each visit spends one full store of energy, whatever the levels pay on the way.</summary>
    public Outcome Play(int visitsPerDay)
    {
        var firstLevel = ActivitiesScheduleManager.ReadPool().GetConditionsById(nameof(ActivityTypeID.merge_treasures))!.level_from;
        PlayUntil(() => ProfileStorage.numLevels >= firstLevel);
        Host.GoToHomeTab();
        Host.Activities().Operator.SetPlayerLevel(firstLevel);
        Host.GoToBoard();
        actions.Begin("hunt");

        var (hunt, start) = (Host.Hunt(), Host.Stage.Clock.UtcNow);
        for (var visit = 1; hunt is { IsRunning: true, IsGrandPrizeWon: false }; visit++)
        {
            var limit = visit * EnergyPerVisit;
            PlayUntil(() => hunt.IsGrandPrizeWon || actions.Report.Energy >= limit);
            var pause = start.AddDays((double)visit / visitsPerDay) - Host.Stage.Clock.UtcNow;
            if (!hunt.IsGrandPrizeWon && pause > TimeSpan.Zero) actions.Wait(pause);
        }

        return new(hunt.IsGrandPrizeWon, actions.Report.Energy, Host.Stage.Clock.UtcNow - start, faults.Check());
    }

    public void Dispose()
    {
        game.Dispose();
        faults.Dispose();
    }

    void PlayUntil(Func<bool> isDone)
    {
        for (var moves = 0; !isDone(); moves++)
        {
            if (moves == MaxMoves) throw new StuckException($"{MaxMoves} moves were not enough");

            if (actions.Scene.gameState.selectedSeason != GameState.currentSeason) actions.Travel();
            else if (strategy.IsLevelDone) actions.Finish(GameState.CurrentLevel!);
            else if (strategy.Next() is { } move) actions.Do(move);
            else actions.Wait(strategy.Patience);
        }
    }

    /// <param name="Faults">What went wrong on the way.</param>
    public sealed record Outcome(bool IsWon, int Energy, TimeSpan Time, string[] Faults);
}
