/*
 * Shows the piggy bank popup in the village and its card at the board, at several amounts of
 * energy. Both helpers start the same player and feed the bank through PlayingEvents before
 * anything is shown.
 */
using Kestova.Engine;
using Kestova.Game.Core;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>The piggy bank as it fills, and as it breaks.</summary>
static class PiggyBankScene
{
    public static Exhibit[] Exhibits =>
    [
        InVillage("Piggy bank", energy: 40),
        InVillage("Piggy bank ready", energy: 180),
        InVillage("Piggy bank full", energy: 300),
        InVillage("Piggy bank breaks", energy: 300, static (host, popup) =>
        {
            ((LocalStore)Outside.Services.Store).Prompt = static (_, _, answer) => answer(TestPayment.Paid);
            // The store's prompt is set to answer "paid" before this tap, so the purchase needs no
            // dialog. Single throws unless exactly one buy button is ready, which also checks that
            // a full bank can be broken.
            host.Tap(popup.ReadyButtons(ButtonRole.Buy).Single().Node);
            host.Wait(4.8);
        }),
        AtBoard("Piggy bank card", energy: 160),
        AtBoard("Piggy bank card full", energy: 250),
    ];

    static GameSetup Player => new() { Level = 7, PiggyBank = true };

    static Exhibit InVillage(string name, int energy, Action<HeadlessHost, Node>? then = null) => Exhibit.InGame(name, Player, host =>
    {
        PlayingEvents.FeedPiggy(energy);
        var popup = host.OpenPiggy();
        then?.Invoke(host, popup.Node);
    });

    /// <summary>
    /// The player is copied with OnBoard set, and the card needs no opening, only time to appear.
    /// </summary>
    static Exhibit AtBoard(string name, int energy) => Exhibit.InGame(name, Player with { OnBoard = true }, host =>
    {
        PlayingEvents.FeedPiggy(energy);
        host.Wait(1);
    });
}
