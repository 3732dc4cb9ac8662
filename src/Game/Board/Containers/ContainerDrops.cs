using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Audio;

namespace Kestova.Game.Board;

/// <summary>A container's possible drops, their chances and the cost of a tap.</summary>
public sealed class ContainerDrops
{
    public const float RARE_ITEM_PERCENTAGE_LIMIT = 0.02f;

    const double MaxMistake = 0.01;

    readonly ItemData container;

    /// <param name="contents">Overrides the drops in the container's description.</param>
    public ContainerDrops(ItemData container, IEnumerable<ItemReference>? contents = null)
    {
        this.container = container;

        // Content may name an item that doesn't exist; the others keep their chances.
        var known = (contents ?? container.containerItems ?? []).Where(static reference => reference.target is not null).ToArray();
        items = [.. known.Select(static reference => reference.target!)];
        weights = [.. known.Select(static reference => reference.chance)];
    }

    public ItemObject[] items { get; }

    /// <summary>One weight per item. They need not add up to 1.</summary>
    public float[] weights { get; }

    /// <summary>The fallback when nothing can be drawn; null if the container has no drops.</summary>
    public ItemData? Default => items is [var first, ..] ? first.currentItemData : null;

    /// <summary>Plays haptic feedback for a drop, stronger for a rare one.</summary>
    public static void PlayHaptic(bool isRare) => Haptic.Play(isRare ? Haptic.HapticType.ImpactRigid : Haptic.HapticType.ImpactLight);

    /// <summary>The bag that a predictable container draws from.</summary>
    /// <param name="seed">Lets the bag resume its sequence after a restart.</param>
    public PseudoRandom OpenBag(string key, int? seed = null) =>
        PseudoRandomManager.Get(key, [.. weights.Select(static weight => (double)weight)], items, MaxMistake, seed);

    /// <summary>Draws by weight; -1 if there is nothing to draw.</summary>
    public int Draw()
    {
        var total = 0f;
        foreach (var weight in weights) total += weight;
        var target = Stage.Current.RandomSource.Value * total;
        var sum = 0f;
        for (var i = 0; i < weights.Length; i++)
        {
            if (sum <= target && target <= sum + weights[i]) return i;
            sum += weights[i];
        }

        return -1;
    }

    public bool IsRare(int index) => weights[index] < RARE_ITEM_PERCENTAGE_LIMIT;

    /// <summary>Resolves a drawn index to an item; with double energy, to the next item of its chain.</summary>
    /// <returns>False for an unknown mode, with the item that was drawn.</returns>
    public bool TryResolve(int index, EnergyConsumptionMode mode, out ItemData drop)
    {
        drop = items[index].currentItemData;
        if (!container.containerEnergyConsumptionMultiplierAllowed) return true;
        if (!IsDouble(mode, out var isKnown)) return isKnown;
        if (TryGetNext(drop, out var next)) drop = WrapLike(drop, next);
        return true;
    }

    /// <summary>The energy that one tap takes.</summary>
    public int GetActivationCostEnergy(EnergyConsumptionMode mode)
    {
        var energy = container.containerActivationEnergy;
        return energy > 0 && container.containerEnergyConsumptionMultiplierAllowed && IsDouble(mode, out _) ? 2 * energy : energy;
    }

    /// <summary>The energy mode that this container displays.</summary>
    public EnergyConsumptionMode Shown(EnergyConsumptionMode mode) =>
        container.containerEnergyConsumptionMultiplierAllowed ? mode : EnergyConsumptionMode.Disabled;

    static bool IsDouble(EnergyConsumptionMode mode, out bool isKnown)
    {
        isKnown = mode is EnergyConsumptionMode.Single or EnergyConsumptionMode.Double or EnergyConsumptionMode.Disabled;
        if (!isKnown) DebugEx.LogException(LogModule.GameState, new InfoException($"Unexpected EnergyConsumptionMode: {mode}"));
        return mode is EnergyConsumptionMode.Double;
    }

    static bool TryGetNext(ItemData drop, [NotNullWhen(true)] out ItemObject? next)
    {
        next = null;
        var index = drop.chain?.GetItemIndex(drop) ?? -1;
        if (index < 0) DebugEx.LogException(LogModule.GameState, new InfoException($"Item {drop.itemCode} not found in chain {drop.chain?.title}"));
        else next = drop.chain!.GetItemAt(index + 1) ?? drop.chain.GetItemAt(index);
        return next is not null;
    }

    /// <summary>Makes the drop boxed or locked if the original is.</summary>
    static ItemData WrapLike(ItemData drop, ItemObject next)
    {
        if (drop.itemType is ItemType.boxed && !next.isBoxed) return next.currentItemData.CloneAsBoxed(next);
        return drop.locked && !next.isLocked ? next.currentItemData.CloneAsLocked(next) : next.currentItemData;
    }
}
