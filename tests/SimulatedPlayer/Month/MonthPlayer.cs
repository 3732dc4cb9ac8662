/*
 * Plays a plan day by day and collects what goes wrong in a list. Each visit arrives in the game,
 * plays, has its accounts checked and usually ends the game, whose save waits in a temporary
 * folder. If the game field is null, the next visit starts anew from that save; otherwise it
 * returns to the open game. Exceptions cut a visit short: after a kill the month goes on, but a
 * stuck visit ends it. Call Play only once, as it adds to the same lists, and Dispose at the end.
 */
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Screens;
using Kestova.Services;

namespace Kestova.SimulatedPlayer;

/// <summary>
/// Lives in the whole game for weeks, a few visits a day, to find what only shows when all features run together and for long. Most
/// visits are a start of their own on the same save; before the day's last one the game stays open.
/// </summary>
public sealed class MonthPlayer(MonthPlan plan) : IDisposable
{
    /// <summary>What a kind of key may gain in the last week, when all levels are done: letters and shop shelves come and go.</summary>
    const int MaxGrowthBytes = 1500;

    /// <summary>The rewards box holds what the player owns, and this player stops emptying it after the last level.</summary>
    const string RewardsBoxKey = "ProfileStorage_rewards_items";

    /// <summary>Past this level, the calendar is meant to have two to four events running.</summary>
    const int LastUnlockLevel = 17;

    static readonly DateTimeOffset firstMidnight = new(2026, 3, 2, 0, 0, 0, TimeSpan.Zero);

    readonly Faults faults = new();
    /// <summary>
    /// Shared by the visits and the navigator, so one more draw anywhere changes what follows for
    /// the same seed.
    /// </summary>
    readonly RandomSource chance = new(plan.Seed);
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("cobble-ford-month-");
    readonly List<string> problems = [];
    HeadlessGame? game;
    PlayerActions actions = null!;
    Navigator navigator = null!;
    /// <summary>
    /// The navigator's steps count stepsToLive down. Each visit sets it anew, to int.MaxValue if it
    /// isn't to be killed.
    /// </summary>
    int starts, visits, outages, stepsToLive;
    bool wasKilled;

    public List<DayReport> Days { get; } = [];

    public ReportedBalances Balances { get; } = new();

    /// <summary>How often each popup has opened.</summary>
    public SortedDictionary<string, int> Popups { get; } = [];

    public UnaskedWindows Unasked { get; } = new();

    public int Kills { get; private set; }

    /// <summary>The day on which the last order of the last season was filled.</summary>
    public int? LastOrderDay { get; private set; }

    HeadlessHost Host => game!.Host;

    DayReport Today => Days[^1];

    /// <param name="dayEnded">For showing progress.</param>
    /// <returns>What went wrong, each in a line; nothing if all is well.</returns>
    public List<string> Play(Action<DayReport>? dayEnded = null)
    {
        Unasked.StayEnded += (isAtStart, windows) => Today.CountStay(isAtStart, windows);
        foreach (var text in plan.IsRough ? Outages.ProvokedErrors : []) faults.Allow(text);
        for (var day = 0; day < plan.Days; day++)
        {
            var midnight = firstMidnight.AddDays(day);
            Days.Add(new(day + 1, midnight.DayOfWeek));
            // All stops at the first visit that got stuck, and the day then stays without a save
            // size and isn't reported.
            if (!plan.Hours.All(hour => TryVisit(midnight.AddHours(hour)))) break;
            Today.Save = new(Path.Combine(folder.FullName, "settings.txt"));
            dayEnded?.Invoke(Today);
        }

        CheckSaveGrowth();
        var possible = Days.Count * TimeSpan.SecondsPerDay / EnergySystem.TARGET_TIME_SEC;
        if (Balances.Regenerated > possible) Complain($"{Balances.Regenerated} energy came back, but there was only time for {possible}.");
        return [.. problems, .. faults.Check()];
    }

    public void Dispose()
    {
        // The game is still open here if a visit got stuck, so it goes before the folder that it
        // saves to.
        game?.Dispose();
        faults.Dispose();
        folder.Delete(recursive: true);
    }

    /// <returns>Whether the game can go on.</returns>
    bool TryVisit(DateTimeOffset time)
    {
        try
        {
            Visit(time);
            CheckAccounts();
            // With hours 8, 13, 18 and 21, evening is 18: that visit leaves the game open, and the
            // one at 21 returns to it. A single hour doesn't match the pattern, so the game then
            // ends after each visit.
            if (plan.Hours is not [.., var evening, _] || time.Hour != evening) End(isKilled: false);
        }
        catch (KilledException)
        {
            CheckAccounts();
            End(isKilled: true);
        }
        catch (StuckException exception)
        {
            Complain(exception.Message);
            TakePicture("stuck");
            return false;
        }

        return true;
    }

    void Visit(DateTimeOffset time)
    {
        var services = game is not null ? Outside.Services : plan.IsRough ? GameSetup.EverythingOn : new();
        // The && spares a calm month this draw. In a rough one, about half of the visits get an
        // outage, and the kinds take turns.
        var outage = plan.IsRough && chance.Value < 0.5f ? Outages.All[outages++ % Outages.All.Count] : null;
        var failsFromStart = chance.Value < 0.5f;
        // In a rough month, the second, fifth, eighth visit and so on can be killed; one that
        // needs fewer steps than drawn survives.
        stepsToLive = plan.IsRough && visits++ % 3 == 1 ? chance.Range(1, 250) : int.MaxValue;
        Visit visit;
        try
        {
            visit = Arrive(time, services, failsFromStart ? outage : null);
            outage?.Set(services, true);
            if (ProfileStorage.numLevels >= 3) LookAround(visit, canJoin: outage is null);
        }
        finally
        {
            // Ends the outage even if the visit was killed or got stuck, and before the orders,
            // which are filled without one.
            outage?.Set(services, false);
        }

        visit.FillOrders();
        TakePicture("board");
        navigator.GoToTab(TabIds.Home);
        if (visit.HasReachedEnd) LastOrderDay ??= Today.Number;
    }

    void LookAround(Visit visit, bool canJoin)
    {
        LookAtCalendar();
        navigator.IsTempted = chance.Value < 0.4f;
        visit.LookIntoShop();
        navigator.GoToTab(TabIds.Home);
        visit.LookIntoCollections();
        visit.LookAroundVillage();
        visit.MeetTeam(canJoin);
        visit.Work();
    }

    Visit Arrive(DateTimeOffset time, OutsideServices services, Outages.Outage? outage)
    {
        if (game is not null)
        {
            outage?.Set(services, true);
            // If the game's clock has passed the visit's hour, there is no pause: for a visit at
            // 21:00, 18:40 gives 2:20 and 21:10 gives zero.
            Host.StayAway(time.UtcDateTime - Host.Stage.Clock.UtcNow is { Ticks: > 0 } pause ? pause : TimeSpan.Zero);
        }
        else
        {
            game = new(folder.FullName, time);
            // Each start gets a seed of its own that another run repeats: with plan seed 1, these
            // are 1000, 1001, 1002.
            Host.Stage.RandomSource = new(plan.Seed * 1000 + (ulong)starts);
            _ = new SaveWatch(Host, Complain);
            outage?.Set(services, true);
            Start(services);
        }

        actions.Begin($"{time:u}");
        navigator.Settle(quietSteps: 6);
        return new(Host, actions, navigator, plan.MovesPerBoard);
    }

    void Start(OutsideServices services)
    {
        Balances.Listen();
        actions = new(game!, new() { AsShipped = true, Services = services, Level = starts++ == 0 ? plan.Level : null }) { ClosesPopups = false };
        Balances.Open(wasKilled).ForEach(mistake => Complain($"After a start: {mistake}"));
        navigator = new(Host, chance, plan.Pays);
        navigator.Opened += name => Popups[name] = Popups.GetValueOrDefault(name) + 1;
        Unasked.Begin(isStart: true);
        navigator.Stepped += () =>
        {
            Unasked.Look(Navigator.IsAtBoard);
            // Leaves whatever the navigator is doing and ends up in TryVisit. The windows of this
            // last step have been noted by then.
            if (--stepsToLive == 0) throw new KilledException();
        };
    }

    void LookAtCalendar()
    {
        navigator.GoToTab(TabIds.Home);
        var (scene, root) = (navigator.Scene, navigator.Scene.Menu.Node);
        Node[] badges = [.. Enum.GetValues<BadgesSide>().SelectMany(side => scene.Badges.GetParent(side).Children)];
        List<string> running = [.. Host.Activities().Operator.GetAvailableActivities().Select(static activity => activity.ID).Order()];
        if (scene.Get<DailyChallengeInitializer>().EndTime is not null) running.Add("challenge");
        if (root.Find($"{BadgesType.lucky_wheel}") is { Active: true }) running.Add("wheel");
        if (running.Count > Today.Running.Length) Today.Running = [.. running];
        if (ProfileStorage.numLevels > LastUnlockLevel && running.Count is < 2 or > 4) Complain($"Running at once: {string.Join(", ", running)}.");
        // Goes on only with more badges than the day has had so far, so the picture is taken when
        // the village is fullest.
        if (badges.Count(static badge => badge.Active) is var count && count <= Today.Badges) return;
        Today.Badges = count;
        TakePicture("village");
    }

    void CheckAccounts()
    {
        Balances.Check().ForEach(Complain);
        (Today.Level, Today.Coins, Today.Gems) = (ProfileStorage.numLevels, ProfileStorage.numCoins, ProfileStorage.numGems);
        Today.EnergyUsed += actions.Report.Energy;
    }

    void CheckSaveGrowth()
    {
        // Needs at least eight days and compares two that are seven apart, such as 23 and 30. The
        // last order must have been filled before the first of them; while LastOrderDay is null,
        // the comparison is false and nothing is checked.
        if (Days is not [.., { Save: { } then } weekAgo, _, _, _, _, _, _, { Save: { } now }] || !(LastOrderDay < weekAgo.Number)) return;
        foreach (var (kind, bytes) in now.GrowthSince(then))
        {
            if (bytes > MaxGrowthBytes && kind != RewardsBoxKey) Complain($"The save's {kind} has grown by {bytes} bytes in the last week.");
        }
    }

    void End(bool isKilled)
    {
        // A killed game isn't closed first, and wasKilled lets the next start accept an earlier
        // balance.
        if (isKilled) Kills++;
        else Host.Close();
        game!.Dispose();
        (game, wasKilled) = (null, isKilled);
    }

    void TakePicture(string name)
    {
        // Here folder is the plan's one for pictures and hides the field with the temporary save
        // folder.
        if (plan.Pictures is { } folder) Host.SavePicture(Path.Combine(Directory.CreateDirectory(folder).FullName, $"{Today.Number:00}-{name}.png"));
    }

    void Complain(string problem) => problems.Add($"Day {Today.Number}: {problem}");

    /// <summary>Leaves a visit wherever it is.</summary>
    sealed class KilledException : Exception;
}
