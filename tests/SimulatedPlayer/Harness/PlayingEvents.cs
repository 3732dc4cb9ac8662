/*
 * Extension methods that get a host to the lucky wheel and the piggy bank, on top of the general
 * moves in Playing. Opening either one goes through TapBadge, which clears popups first and then
 * returns the view found in the scene tree, or throws a StuckException. SpinWheel looks up a view
 * that is already there, so OpenWheel comes before it. Parts needs the main scene to be loaded.
 */
using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Screens;

namespace Kestova.SimulatedPlayer;

/// <summary>What a player does at the lucky wheel and with the piggy bank.</summary>
public static class PlayingEvents
{
    static readonly TimeSpan second = TimeSpan.FromSeconds(1);

    public static LuckyWheelInitializer Wheel(this HeadlessHost host) => Parts(host).Get<LuckyWheelInitializer>();

    public static PiggyBank Piggy(this HeadlessHost host) => Parts(host).Get<PiggyBank>();

    /// <summary>Gives the player more tokens, and taps the wheel's badge.</summary>
    public static LuckyWheelScreenView OpenWheel(this HeadlessHost host, int tokens = 0)
    {
        // The tokens are added before the tap, so the view opens with them already counted.
        CurrencyManager.instance.eventTokenSystem.AddEventTokens(tokens, EventTokenEarnData.CurrencySource.orders);
        TapBadge(host, BadgesType.lucky_wheel);
        return host.Stage.Root.GetBelow<LuckyWheelScreenView>() ?? throw new StuckException("The wheel's badge opens nothing");
    }

    /// <summary>Taps the spin button, and waits until it can be tapped again.</summary>
    public static void SpinWheel(this HeadlessHost host, int times = 1)
    {
        var view = host.Stage.Root.GetBelow<LuckyWheelScreenView>()!;
        for (var spin = 0; spin < times; spin++)
        {
            host.Tap(view.SpinButton);
            // Gives up after 16 waits of one second: waited runs from 0 to 15, and 16 throws.
            for (var waited = 0; view.spinInProgress; waited++)
            {
                if (waited > 15) throw new StuckException("The wheel never stops");
                host.FastForward(second);
            }
        }
    }

    public static PiggyBankPopupView OpenPiggy(this HeadlessHost host)
    {
        TapBadge(host, BadgesType.piggy_bank);
        return host.Stage.Root.GetBelow<PiggyBankPopupView>() ?? throw new StuckException("The piggy bank's badge opens nothing");
    }

    /// <summary>Spends energy that the player is given for it.</summary>
    public static void FeedPiggy(int energy)
    {
        // Granting the same amount first means that the spending is covered even when the store is
        // empty.
        ProfileStorage.numEnergy += energy;
        CurrencyManager.instance.energySystem.SpendEnergy(energy, default, default, default);
    }

    static MainSceneParts Parts(HeadlessHost host) => host.Stage.Root.GetBelow<MainScene>()!.parts;

    static void TapBadge(HeadlessHost host, BadgesType type)
    {
        host.FastForward(second);
        host.ClosePopups();
        // The node is found by the enum member's own name, such as lucky_wheel, so renaming either
        // one breaks the lookup.
        host.Tap(host.Stage.Root.Find($"{type}") ?? throw new StuckException($"The village has no badge {type}"));
        host.FastForward(second);
    }
}
