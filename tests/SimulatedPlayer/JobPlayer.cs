/*
 * Plays the configured side jobs one after another through a real headless game. The constructor
 * seeds chance and plans one variant a day; Play then starts each job, lets the strategy choose
 * moves until its goals are ready, hands it over and jumps to the next trigger time. Reports gets
 * one entry for each job begun and also counts the days played, so it decides when Play ends.
 */
using Kestova.Game.Activities;
using Kestova.Game.Config;

namespace Kestova.SimulatedPlayer;

/// <summary>Plays each built-in side job on a day of its own, without gems and from an empty store of energy.</summary>
public sealed class JobPlayer : IDisposable
{
    const int MaxMoves = 2000;

    /// <summary>
    /// Created before the game and disposed after it, so it spans the game's whole life.
    /// </summary>
    readonly Faults faults = new();
    readonly HeadlessGame game = new();
    readonly string[] variants = [.. ResourcesPack.Load().artefactsConfig.artefacts.Where(IsSidejob).SelectMany(VariantsOf)];
    readonly PlayerActions actions;
    readonly Strategy strategy;

    /// <param name="seed">Decides everything that is left to chance.</param>
    public JobPlayer(ulong seed)
    {
        // Set before PlayerActions is built, so that what it draws from this source already
        // follows the seed.
        game.Host.Stage.RandomSource = new(seed);
        var plan = Jobs.Plan([.. variants.Select(static variant => new[] { (nameof(ActivityTypeID.sidejob), variant) })]);
        actions = new(game, new() { Level = 6, Values = { [ActivitiesScheduleManager.SCHEDULE_VALUE_KEY] = plan } });
        strategy = new(actions.Scene) { Knows = static move => move is Move.Merge or Move.TakeOut or Move.Sell or Move.Collect };
    }

    public List<LevelReport> Reports { get; } = [];

    HeadlessHost Host => game.Host;

    AvailableActivitiesOperator Activities => Host.Activities().Operator;

    /// <returns>What went wrong, each in a line; nothing if all jobs were won.</returns>
    public List<string> Play()
    {
        try
        {
            while (Reports.Count < variants.Length)
            {
                PlayTodaysJob();
                Host.StayAway(Activities.Instances.NextTriggerTime - Host.Stage.Clock.UtcNow);
            }
        }
        catch (StuckException exception)
        {
            // The first job that gets stuck ends the run, and the later ones aren't played.
            return [$"The job {actions.Report.Name} can't be won. {exception.Message}; still wanted: {strategy.Missing}."];
        }

        return [.. faults.Check()];
    }

    public void Dispose()
    {
        game.Dispose();
        faults.Dispose();
    }

    static bool IsSidejob(ActivityFile file) => file.activityID == nameof(ActivityTypeID.sidejob);

    static IEnumerable<string> VariantsOf(ActivityFile file) => file.variants.Select(static variant => variant.variantID);

    void PlayTodaysJob()
    {
        Host.StartJob();
        var job = AvailableActivitiesOperator.GetOpenedNowActivity().activity!;
        Host.SpendAllEnergy();
        actions.Begin(job.Variant);
        // Added before the first move, so a job that fails leaves its report too.
        Reports.Add(actions.Report);
        // Waiting counts as a move, so a strategy that finds nothing to do still reaches the
        // limit.
        for (var moves = 0; !actions.Scene.goalsController.AllGoalsReady; moves++)
        {
            if (moves == MaxMoves) throw new StuckException($"{MaxMoves} moves were not enough");
            if (Host.Stage.Clock.UtcNow >= job.InProgressTime) throw new StuckException("Its time is up");

            if (strategy.Next() is { } move) actions.Do(move);
            else actions.Wait(strategy.Patience);
        }

        Host.HandOverJob();
        // Ready goals aren't enough: the job counts as won only once its instance is Finished.
        if (!Activities.Instances.IsInstanceInStatus(job.instanceID, Activity.Status.Finished)) throw new StuckException("It wasn't taken");
    }
}
