using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>How orders and levels pay.</summary>
public sealed partial class GameState
{
    /// <summary>Pays experience and rewards. A failing reward is logged and doesn't stop the others.</summary>
    /// <param name="copies">How often each item is given. Currencies come once.</param>
    static void Pay(RewardedStep step, int copies, int experience)
    {
        Log.Guard(() => CurrencyManager.instance.expSystem.AddExp(experience, silent: false), step);
        foreach (var pack in step.rewardsData) Log.Guard(() => Pay(pack, copies, step), step);
    }

    static void Pay(ItemPack pack, int copies, RewardedStep step)
    {
        const EnumCurrencySourceType Type = EnumCurrencySourceType.Unknown;
        const EnumCurrencySource Source = EnumCurrencySource.Unknown;

        var reward = pack.GetRewardObject();
        switch (reward.type)
        {
            case RewardType.Coins:
                CurrencyManager.instance.coinsSystem.AddCoins(reward.count, Type, Source);
                break;
            case RewardType.Gems:
                CurrencyManager.instance.gemsSystem.AddGems(reward.count, Type, Source);
                break;
            case RewardType.Energy:
                CurrencyManager.instance.energySystem.AddEnergy(reward.count, Type, Source);
                break;
            case RewardType.Item:
                for (var i = 0; i < copies; i++) RewardsBox.AddRewardItem(reward.chainName, reward.order, reward.fieldGroup, -1, restoredItem: false);
                break;
            default:
                Log.Error($"{step} can't pay '{pack}'.");
                break;
        }
    }
}
