/*
 * Takes the lucky wheel through its welcome, spins, milestones, rules and end in a running game.
 * Show builds an exhibit from the common Player setup and a skin configuration. Spin gets its
 * picture by playing, Resume by writing progress into the save before the wheel is opened. The
 * tutorial, the offers and the piggy bank need other setups and are declared directly.
 */
using Kestova.Engine;

namespace Kestova.Gallery;

/// <summary>The lucky wheel from its announcement to its end.</summary>
static class LuckyWheelScene
{
    /// <summary>
    /// Passed as ui_reskin_config by the one exhibit with a skin; the others pass an empty list.
    /// </summary>
    const string Thanksgiving = """[{"skinLocation":"LuckyWheel","skinID":"Thanksgiving"}]""";
    const string Tutorials = """{"ftueList":["FirstV2","CompleteLevelV2","LuckyWheel"]}""";

    public static Exhibit[] Exhibits =>
    [
        Show("Wheel welcome", static _ => { }),
        Show("Wheel", static host => host.OpenWheel(tokens: 6)),
        Show("Wheel turning", static host => Spin(host, earlier: 0, seconds: 2)),
        Show("Wheel win", static host => Spin(host, earlier: 1, seconds: 4.85)),
        Show("Wheel milestone", static host => Spin(host, earlier: 4, seconds: 7.9)),
        Show("Wheel with a skin", static host => Resume(host, spins: 24, claimed: 2), Thanksgiving),
        Show("Wheel completed", static host => Resume(host, spins: 35, claimed: 4)),
        Show("Wheel rules", static host =>
        {
            host.Tap(host.OpenWheel().InfoButton);
            host.Wait(1);
        }),
        Show("Wheel finish", static host =>
        {
            Resume(host, spins: 12, claimed: 0);
            host.StayAway(TimeSpan.FromDays(2));
            host.FastForward(TimeSpan.FromSeconds(3));
        }),
        Exhibit.InGame("Wheel tutorial", Player with { Tutorials = true, Values = new() { ["ftue_registry"] = Tutorials } }, static host =>
        {
            host.OpenWheel();
            host.Wait(1.5);
        }),
        Exhibit.InGame("Wheel without tokens", Player with { Offers = true }, static host =>
        {
            host.OpenWheel();
            host.SpinWheel(2);
            host.Wait(2);
        }),
        Exhibit.InGame("Wheel and piggy badges", Player with { PiggyBank = true }, static host => host.ClosePopups()),
        Exhibit.InGame("Wheel and piggy widgets", Player with { PiggyBank = true }, static host =>
        {
            host.OpenWheel();
            host.SpinWheel();
            PlayingEvents.FeedPiggy(90);
            host.GoToBoard();
        }),
    ];

    /// <summary>
    /// Creates a new setup at each read, so the exhibits don't share one.
    /// </summary>
    static GameSetup Player => new() { Level = 12, LuckyWheel = true };

    static Exhibit Show(string name, Action<HeadlessHost> play, string skins = "[]") =>
        Exhibit.InGame(name, Player with { Values = new() { ["ui_reskin_config"] = skins } }, play);

    /// <summary>
    /// Makes the earlier spins through the host and the last one by a tap on the button, so seconds
    /// counts from that tap: 2 shows the wheel still turning, 4.85 the win.
    /// </summary>
    static void Spin(HeadlessHost host, int earlier, double seconds)
    {
        var view = host.OpenWheel(tokens: 6);
        host.SpinWheel(earlier);
        host.Tap(view.SpinButton);
        host.Wait(seconds);
    }

    /// <summary>
    /// Writes to the save first and opens the wheel last, so that the view starts out with this
    /// progress.
    /// </summary>
    static void Resume(HeadlessHost host, int spins, int claimed)
    {
        var save = host.Wheel().Save;
        for (var spin = 0; spin < spins; spin++)
        {
            save.AddUsedSpin(1);
            // Called after each single spin, so that no milestone is passed over when many spins
            // are added.
            save.TryChangeMilestoneRewards();
        }

        // Claims from the first milestone on: a count of 2 claims 0 and 1, and a count of 0 claims
        // none.
        for (var milestone = 0; milestone < claimed; milestone++) save.ClaimGoal(milestone);
        host.OpenWheel(tokens: 2);
    }
}
