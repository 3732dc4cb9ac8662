using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>Granting the rewards of orders and levels.</summary>
public sealed partial class GameState
{
    static RewardOrigin OriginOf(RewardedStep step) => RewardOrigin.Unknown with
    {
        tokenSource = EventTokenEarnData.CurrencySource.orders,
        cause = $"{(step is Goal ? "order" : "level")} {step.id}",
    };

    /// <summary>Pays experience and rewards. A failing reward is logged and doesn't stop the others.</summary>
    /// <param name="copies">How often each item is given. Currencies come once.</param>
    static void Pay(RewardedStep step, int copies, int experience)
    {
        var origin = OriginOf(step);
        using var payment = PaymentLog.Begin(origin);
        Log.Guard(() => CurrencyManager.instance.expSystem.AddExp(experience, silent: false), step);
        PaymentLog.Add($"experience +{experience}", origin);
        RewardDistributor.Grant(step.GetRewards(copies), origin);
    }
}
