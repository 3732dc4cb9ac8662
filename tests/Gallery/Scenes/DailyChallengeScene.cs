/*
 * Shows the daily challenge in the running game at chosen amounts of progress. Earned wraps a
 * script for the host: it clears popups, adds experience, claims goals, lets time pass and then
 * runs the step that opens the wanted view. The first exhibit bypasses that script and only
 * switches the tower off.
 */
using Kestova.Game.Economy;
using Kestova.Game.Events;

namespace Kestova.Gallery;

/// <summary>The daily challenge in the village and above the board.</summary>
static class DailyChallengeScene
{
    static readonly GameSetup player = new() { Level = 17, PlayerLevel = 15, DailyChallenge = true, Tower = true };

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Daily challenge new", player with { Tower = false }),
        Earned("Daily challenge badge", 15, 0, static _ => { }),
        Earned("Daily challenge goals", 40, 1, static challenge => challenge.ShowPopup()),
        Earned("Daily challenge chest", 135, 5, static challenge => challenge.ShowPopup()),
        Earned("Daily challenge rules", 0, 0, static challenge => challenge.ShowRules()),
        Earned("Daily challenge widget", 22, 1, static challenge => challenge.DCPlayButtonClick()),
        Earned("Daily challenge widget ready", 32, 1, static challenge => challenge.DCPlayButtonClick()),
    ];

    /// <summary>
    /// Claims come after the experience and go up from index 0: 135 with 5 claims goals 0 to 4,
    /// while 0 claims none.
    /// </summary>
    static Exhibit Earned(string name, int experience, int claimedGoals, Action<DailyChallengeInitializer> play) =>
        Exhibit.InGame(name, player, host =>
        {
            host.ClosePopups();
            var challenge = host.Stage.Root.GetBelow<DailyChallengeInitializer>()!;
            challenge.MarkPopupIsShow();
            CurrencyManager.instance.expSystem.AddExp(experience, silent: false);
            for (var goal = 0; goal < claimedGoals; goal++) challenge.Claim(goal, challenge.Node);
            host.FastForward(TimeSpan.FromSeconds(3));
            play(challenge);
            host.Wait(2);
        });
}
