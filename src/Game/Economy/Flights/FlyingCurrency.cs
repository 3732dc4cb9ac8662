using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Flies currency icons to their counter and to any additional targets.</summary>
public static class FlyingCurrency
{
    const float Size = 92;

    static readonly Dictionary<ConsumableType, List<CurrencyTarget>> additionalTargets = [];

    /// <param name="startGlobalPos">In the world.</param>
    /// <param name="customSpr">Flies instead of the currency's own picture.</param>
    /// <param name="delay">Seconds before the icons set out for the counter.</param>
    /// <param name="onAnimationEnd">Called when the last icon has landed at a target; at once if there is no counter to see it at.</param>
    public static void CreateAndFlyCanvas(
        ConsumableType type,
        Vector2 startGlobalPos,
        Sprite? customSpr,
        float delay,
        int count,
        Action? onAnimationEnd,
        EnumCurrencySourceType source)
    {
        var sprite = customSpr ?? SpriteOf(type);
        if (GetFlyTarget(type) is { } counter) FlyTo(counter);
        else onAnimationEnd?.Invoke();
        foreach (var target in additionalTargets.GetValueOrDefault(type, []))
        {
            if (target.ShouldFly(source) && target.GetTarget() is { Exists: true } node) FlyTo(node);
        }

        void FlyTo(Node node) => FlyingIcons.Fly(sprite, Size, startGlobalPos, node.WorldCenter, delay, count, onAnimationEnd);
    }

    /// <summary>Adds another fly target for a currency.</summary>
    /// <param name="getTarget">Returns null while the target is hidden.</param>
    /// <param name="canFly">Whether gains from a source fly to this target.</param>
    public static void AddCurrencyAdditionalTarget(ConsumableType consumableType, Func<Node?> getTarget, Func<EnumCurrencySourceType, bool> canFly)
    {
        if (!additionalTargets.TryGetValue(consumableType, out var targets)) additionalTargets[consumableType] = targets = [];
        targets.Add(new(getTarget, canFly));
    }

    /// <summary>The counter that a currency flies to, if it is on screen.</summary>
    public static Node? GetFlyTarget(ConsumableType type) => type switch
    {
        ConsumableType.experience => CurrencyBar.FlyToExp,
        ConsumableType.energy or ConsumableType.endlessEnergy => CurrencyBar.FlyToEnergy,
        ConsumableType.coins => CurrencyBar.FlyToCoins,
        ConsumableType.gems => CurrencyBar.FlyToGems,
        ConsumableType.workshopExperience => CurrencyManager.instance.workshopExpSystem.FlyTarget,
        _ => null,
    };

    public static void ResetAll()
    {
        additionalTargets.Clear();
        FlyingIcons.ResetAll();
    }

    static Sprite? SpriteOf(ConsumableType type) => type switch
    {
        ConsumableType.experience => Stage.Current.Pictures["⭐"],
        ConsumableType.workshopExperience => Stage.Current.Pictures["wx3"],
        ConsumableType.energy => CommonRewardConverter.GetSpriteForCurrency(RewardType.Energy),
        ConsumableType.endlessEnergy => CommonRewardConverter.GetSpriteForCurrency(RewardType.EndlessEnergy),
        ConsumableType.coins => CommonRewardConverter.GetSpriteForCurrency(RewardType.Coins),
        ConsumableType.gems => CommonRewardConverter.GetSpriteForCurrency(RewardType.Gems),
        _ => null,
    };

    sealed record CurrencyTarget(Func<Node?> GetTarget, Func<EnumCurrencySourceType, bool> ShouldFly);
}
