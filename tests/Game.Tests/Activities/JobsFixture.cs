/*
 * Gives activity tests a running game, its analytics and shortcuts for playing side jobs. A test
 * adjusts Values, calls Play, acts through Host or the helpers, and reads Shown, Letters or
 * ReportsOf. PlayAgain restarts over the kept data, while StayAway lets time pass for the same
 * game. Values and Reports last through restarts.
 */
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Mail;

namespace Kestova.Game.Tests;

/// <summary>The whole game at level 6, with a side job each day. It starts six hours into the plan's day.</summary>
public abstract class JobsFixture() : GameFixture(keepsData: true)
{
    /// <summary>
    /// Handed to the game at each start, so changes take effect with the next Play or PlayAgain.
    /// </summary>
    protected Dictionary<string, object> Values { get; } = new() { ["activities_schedule"] = Jobs.Daily(("sidejob", "sj_nests")) };

    protected AnalyticsReader Reports { get; } = new();

    protected AvailableActivitiesOperator Activities => Host.Activities().Operator;

    protected GameplayScene Scene => Stage.Root.GetBelow<GameplayScene>()!;

    /// <summary>Each appearance that is shown, the oldest first.</summary>
    protected string Shown =>
        string.Join(", ", Activities.Shown.OrderBy(static job => job.TriggerTime).Select(static job => $"{job.Variant} {job.status}"));

    /// <summary>The letters with a side job's rewards, on their way or arrived.</summary>
    protected int Letters
    {
        // Reading this changes the game: it passes six seconds, opens the mailbox and closes all
        // popups.
        get
        {
            var mail = Stage.Root.GetBelow<MailFeature>()!;
            Host.FastForward(TimeSpan.FromSeconds(3));
            mail.ShowMailBoxPopup();
            Host.FastForward(TimeSpan.FromSeconds(3));
            Host.ClosePopups();
            return mail.Mailbox.allLetters.Count(static letter => letter.kind is Social.LetterKind.Rewards);
        }
    }

    protected void Play(int level = 6, bool tutorials = false)
    {
        // Connected before the game starts, so that events sent during the start are recorded too.
        AnalyticsHub.Connect(Reports);
        StartGame(new() { Level = level, Values = Values, Tutorials = tutorials, Activities = true });
        Host.FastForward(TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// Starts at level 6 without tutorials, whatever the first Play was given.
    /// </summary>
    protected void PlayAgain(double hoursAway = 0, bool isKilled = false)
    {
        Restart(TimeSpan.FromHours(hoursAway), isKilled);
        Play();
    }

    protected void StayAway(double hours)
    {
        Host.StayAway(TimeSpan.FromHours(hours));
        Host.FastForward(TimeSpan.FromSeconds(4));
    }

    /// <summary>Puts all that the open job wants onto its board.</summary>
    protected void MakeOrder()
    {
        // Works on a copy of the targets, so the loop doesn't depend on the list staying unchanged
        // while items land on the board.
        foreach (var target in Scene.goalsController.CurrentGoals[0].goalTarget.ToArray())
        {
            var item = target.item!.currentItemData;
            for (var i = 0; i < target.targetAmount; i++) TutorialOccasion.Put(Host, item.ChainName, item.Order);
        }
    }

    protected Item ItemOf(string code, int skip = 0) =>
        Scene.gameState.fieldItems.Where(item => item.interactable && item.GetItemCode() == code).ElementAt(skip);

    /// <summary>
    /// Events and Details are matched by position, so both must grow together.
    /// </summary>
    protected IEnumerable<IReadOnlyDictionary<string, object>> ReportsOf(string name) =>
        Reports.Events.Zip(Reports.Details).Where(report => report.First == name).Select(static report => report.Second);
}
