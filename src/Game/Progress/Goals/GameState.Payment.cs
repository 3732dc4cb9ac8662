using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>Granting the rewards of orders and levels.</summary>
public sealed partial class GameState
{
    static RewardOrigin OrderOrigin => RewardOrigin.Unknown with { tokenSource = EventTokenEarnData.CurrencySource.orders };

    /// <summary>Pays experience and rewards. A failing reward is logged and doesn't stop the others.</summary>
    /// <param name="copies">How often each item is given. Currencies come once.</param>
    static void Pay(RewardedStep step, int copies, int experience)
    {
        Log.Guard(() => CurrencyManager.instance.expSystem.AddExp(experience, silent: false), step);
        RewardDistributor.Grant(step.GetRewards(copies), OrderOrigin);
    }
}
