/*
 * Simulates a player through one workshop and reports how far it got. The constructor sets up a
 * seeded game and a strategy limited to a few kinds of moves; Play then alternates visits with
 * twelve-hour waits until the clock reaches the workshop's InProgressTime, and reads the results
 * afterwards.
 */
using Kestova.Game.Activities;
using Kestova.Game.Workshops;

namespace Kestova.SimulatedPlayer;

/// <summary>Plays one workshop from an empty store of energy and without gems, coming by each morning and evening.</summary>
public sealed class WorkshopPlayer : IDisposable
{
    const int MaxMovesPerVisit = 1000;

    static readonly TimeSpan betweenVisits = TimeSpan.FromHours(12);

    /// <summary>
    /// Created before the game and disposed after it, so it spans the game's whole life.
    /// </summary>
    readonly Faults faults = new();
    readonly HeadlessGame game = new();
    readonly PlayerActions actions;
    readonly Strategy strategy;

    /// <param name="seed">Decides everything that is left to chance.</param>
    public WorkshopPlayer(string variant, ulong seed)
    {
        game.Host.Stage.RandomSource = new(seed);
        actions = new(game, new() { Level = 10, Values = { [ActivitiesScheduleManager.SCHEDULE_VALUE_KEY] = Jobs.WeeklyWorkshop(variant) } });
        // Next skips a move refused here and tries its following idea, so orders, storage and
        // recharging never come up.
        strategy = new(actions.Scene) { Knows = static move => move is Move.Merge or Move.TakeOut or Move.Sell or Move.Collect };
    }

    HeadlessHost Host => game.Host;

    /// <param name="energyPerVisit">The most that it spends at one visit.</param>
    public Outcome Play(int energyPerVisit)
    {
        Host.StartJob();
        Host.SpendAllEnergy();
        var workshop = AvailableActivitiesOperator.GetOpenedNowActivity().activity!;
        while (Host.Stage.Clock.UtcNow < workshop.InProgressTime)
        {
            Visit(energyPerVisit);
            actions.Wait(betweenVisits);
            Host.FastForward(TimeSpan.FromSeconds(2));
        }

        var result = Host.Leaderboards().Results.Single();
        return new(WorkshopsManager.GetWSMilestone(workshop.instanceID), result.currentScore, result.PlayerRank, faults.Check());
    }

    public void Dispose()
    {
        game.Dispose();
        faults.Dispose();
    }

    void Visit(int energy)
    {
        // The limit is relative to the running total: at 30 with 20 allowed, it is 50.
        var limit = actions.Report.Energy + energy;
        for (var moves = 0; moves < MaxMovesPerVisit; moves++)
        {
            var move = strategy.Next();
            // Reaching the limit stops only taking out; merges, sales and collecting go on until
            // none is left.
            if (actions.Report.Energy >= limit && move is null or Move.TakeOut) return;

            // Patience reads the items that Next has just gathered, so it must follow that call.
            if (move is not null) actions.Do(move);
            else if (ProfileStorage.numEnergy > 0) actions.Wait(strategy.Patience);
            else return;
        }
    }

    /// <param name="Faults">What went wrong on the way.</param>
    public sealed record Outcome(int Levels, int Points, int Rank, string[] Faults);
}
