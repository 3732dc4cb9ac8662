/*
 * Supplies exhibits of the tower, from its entry popup to the top floor. Climbed enters the tower,
 * wins the given number of floors and then plays the moment to be shown, while the entry exhibits
 * use the shared setup directly.
 */
using Kestova.Engine;

namespace Kestova.Gallery;

/// <summary>The tower of fortune, from the invitation to the top.</summary>
static class TowerScene
{
    /// <summary>
    /// Shared by the exhibits, so a variant is made by copying it with new values, as the entry for
    /// gems does.
    /// </summary>
    static readonly GameSetup player = new() { Level = 17, Tower = true };

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Tower entry", player),
        Exhibit.InGame("Tower entry for gems", player with { Values = new() { ["tof_free_entries_amount"] = 0 } }),
        Exhibit.InGame("Tower in the shop", player, static host => host.OpenTowerSection()),
        Exhibit.InGame("Tower table", player, static host => host.EnterTower()),
        Climbed("Tower cover lifts", 2, static host => host.PickDish(wins: true, seconds: 0.3)),
        Climbed("Tower prize", 5, static host => host.PickDish(wins: true, seconds: 0.9)),
        Climbed("Tower fish bone", 6, static host => host.PickDish(wins: false)),
        Climbed("Tower give up", 3, static host =>
        {
            host.PickDish(wins: false);
            GoBack(host);
        }),
        Climbed("Tower exit", 3, GoBack),
        Climbed("Tower top", 15, static host => host.Wait(1)),
    ];

    static Exhibit Climbed(string name, int floors, Action<HeadlessHost> play) => Exhibit.InGame(name, player, host =>
    {
        host.EnterTower();
        // These wins come before the exhibit's own step, so with 5 floors the pick in "Tower
        // prize" is the sixth.
        for (var floor = 0; floor < floors; floor++) host.PickDish(wins: true);
        play(host);
    });

    static void GoBack(HeadlessHost host)
    {
        // Escape acts as the way back, both from the tower and after a lost pick.
        host.PressKey(Key.Escape);
        host.Wait(1);
    }
}
