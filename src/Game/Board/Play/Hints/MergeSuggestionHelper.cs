/*
 * Picks a possible move from the cells and animates it as a hint. HighlightRandomMerge first looks
 * for a chargeable container and an item it still requires, which tipAnimation shows, and
 * otherwise draws an ordinary merge from the list that the two Prioritization filters have
 * narrowed. A pair that is still moving postpones the choice through TryLater. Since one hint runs
 * at a time, every attempt starts with ClearSuggestedMerge.
 */
using Kestova.Game.Audio;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Suggests a move when the player has been idle for a while.</summary>
public sealed class MergeSuggestionHelper
{
    const float Patience = 1;

    readonly ChargeableContainerTipAnimation tipAnimation = new();
    readonly int audioSourceID = SoundController.GetUnicAudioSource();
    /// <summary>
    /// Holds the two items of an ordinary hint, or nothing. A container hint is tracked in
    /// tipAnimation instead.
    /// </summary>
    readonly List<Item> suggestedMerge = [];
    Tween? delayTween;

    /// <summary>Raised whenever a hint ends.</summary>
    public event Action? StopSuggestedMergeRoutine;

    /// <summary>The item to drag, and the one to drop it on.</summary>
    public readonly record struct Merge(ItemMerging itemFrom, ItemMerging itemTo);

    static bool IsAtBoard => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay;

    /// <summary>Ends the hint and starts another one, if there is a move.</summary>
    public void HighlightRandomMerge(Cell?[,] cells)
    {
        ClearSuggestedMerge();
        if (!IsAtBoard) return;
        if (DetectChargeablePair(cells, out var feeding))
        {
            if (IsMoving(feeding))
            {
                TryLater(cells);
                return;
            }

            // False means that the container has no matching icon, and the search goes on with
            // ordinary merges. Once the tip has played out, the callback chooses anew.
            if (TryStartChargeableMerge((ItemChargeableContainer)feeding.itemFrom, feeding.itemTo, () => HighlightRandomMerge(cells))) return;
        }

        // The goals filter runs first, so the lock filter chooses only among what it left. Of 6
        // merges, 4 may spare the orders' items and 1 of those 4 may free a locked item; that one
        // is then certain to be drawn.
        var merges = PrioritizationByLockedItems(PrioritizationByGoalsItems(DetectPossibleMerges(cells)));
        if (merges.Count == 0) return;
        var merge = merges[Stage.Current.RandomSource.Range(0, merges.Count)];
        if (IsMoving(merge)) TryLater(cells);
        else Suggest(merge);
    }

    public void ClearSuggestedMerge()
    {
        tipAnimation.ClearSuggest();
        delayTween?.Stop();
        foreach (var item in suggestedMerge)
        {
            if (item.Cell is not null) item.SetSuggestedMerge(false, null);
        }

        SoundController.StopUnicAudioSource(audioSourceID);
        suggestedMerge.Clear();
        // Raised even if no hint was showing. GameBoard answers by stopping its idle timer, so
        // after it clears a hint, UpdateMergeHelper has to start the timer again.
        StopSuggestedMergeRoutine?.Invoke();
    }

    /// <summary>All merges on the board, mostly twice: each item can be dragged onto the other.</summary>
    public static List<Merge> DetectPossibleMerges(Cell?[,] cells)
    {
        var merges = new List<Merge>();
        foreach (var from in cells)
        {
            if (!IsMergeAvailable(from)) continue;
            foreach (var to in cells)
            {
                // The target is held to looser rules than the dragged item: it may be locked or
                // needed for an order. Two free, equal items A and B give both A to B and B to A.
                if (to?.item is ItemMerging target
                    && target != from!.item
                    && IsTarget(target)
                    && CanMerge(from.item!.itemData, target.itemData))
                {
                    merges.Add(new((ItemMerging)from.item, target));
                }
            }
        }

        return merges;
    }

    /// <summary>Finds a chargeable container and an item on the board that it requires.</summary>
    public static bool DetectChargeablePair(Cell?[,] cells, out Merge merge)
    {
        var wanted = new List<ItemData>();
        foreach (var cell in cells)
        {
            if (!IsMergeAvailable(cell) || cell!.item is not ItemChargeableContainer container) continue;
            wanted.Clear();
            if (!container.fillData.TryGetAllNotFilledItem(wanted)) continue;
            // One requirement is drawn per container. If no item on the board matches it, the
            // search moves on to the next container.
            var one = wanted[Stage.Current.RandomSource.Range(0, wanted.Count)];
            foreach (var other in cells)
            {
                if (other?.item is not ItemMerging { isBoxed: false, isItBubble: false } item || !CanChargeableMerge(one, item.itemData)) continue;
                // Here itemFrom is the container and itemTo the item that fills it.
                // HighlightRandomMerge depends on this order when it casts itemFrom.
                merge = new(container, item);
                return true;
            }
        }

        merge = default;
        return false;
    }

    /// <summary>Whether the cell's item may be suggested for dragging: it is movable and no order needs it.</summary>
    public static bool IsMergeAvailable(Cell? cell) =>
        cell?.item is ItemMerging { interactable: true, isItBubble: false, goalsChecked: false } item && !IsFilled(item);

    /// <summary>
    /// AreAlike has to come first: it is true only if both chains exist, which makes the access to
    /// chain valid.
    /// </summary>
    public static bool CanMerge(ItemData itemA, ItemData itemB) => AreAlike(itemA, itemB) && itemA.activeData.chain!.CanMerge(itemA.activeData.Order);

    public static bool CanChargeableMerge(ItemData itemA, ItemData itemB) => AreAlike(itemA, itemB);

    /// <summary>Prefers merges that don't consume items needed for orders.</summary>
    public static List<Merge> PrioritizationByGoalsItems(List<Merge> merges) =>
        Prefer(merges, static merge => !merge.itemFrom.goalsChecked && !merge.itemTo.goalsChecked);

    /// <summary>Prefers merges that free a locked item.</summary>
    public static List<Merge> PrioritizationByLockedItems(List<Merge> merges) => Prefer(merges, static merge => merge.itemTo.isLocked);

    /// <summary>
    /// Narrows the given list itself and returns it. Without a better merge the list stays whole,
    /// so a preference never empties a list that had merges.
    /// </summary>
    static List<Merge> Prefer(List<Merge> merges, Predicate<Merge> isBetter)
    {
        if (merges.Exists(isBetter)) merges.RemoveAll(merge => !isBetter(merge));
        return merges;
    }

    static bool IsTarget(ItemMerging item) => item is { isBoxed: false, isItBubble: false } && !IsFilled(item);

    /// <summary>A filled container must be emptied before it takes more.</summary>
    static bool IsFilled(ItemMerging item) => item is ItemChargeableContainer container && container.IsFilled();

    static bool AreAlike(ItemData itemA, ItemData itemB)
    {
        if (itemA.itemType is ItemType.boxed || itemB.itemType is ItemType.boxed) return false;
        var (one, other) = (itemA.activeData, itemB.activeData);
        if ((one.chain is null ? one : other.chain is null ? other : null) is { } lost)
        {
            DebugEx.LogError(LogModule.GameState, $"Can't merge items with empty chain: {lost.itemCode}");
            return false;
        }

        // Both the chain and the order must be equal, so 3 matches 3 but not 4.
        return one.ChainName == other.ChainName && one.Order == other.Order;
    }

    static bool IsMoving(Merge merge) => Stage.Current.Tweens.IsMoving(merge.itemFrom.Node) || Stage.Current.Tweens.IsMoving(merge.itemTo.Node);

    bool TryStartChargeableMerge(ItemChargeableContainer container, ItemMerging item, Action tryAnotherCall)
    {
        var icons = IconsFor(container, item.chainName);
        if (icons.Count == 0) return false;
        tipAnimation.StartAnimation(item, icons[Stage.Current.RandomSource.Range(0, icons.Count)], SoundCall, tryAnotherCall);
        return true;
    }

    /// <summary>A container's icons for the items that it still requires from a chain.</summary>
    static List<ChargeableContainerFillIcon> IconsFor(ItemChargeableContainer container, string chainName) =>
    [
        .. container.fillViewUI.fillIcons.Zip(container.fillData.data ?? [])
            .Where(pair => !pair.Second.IsFilled() && pair.Second.item.GetItemObject()?.currentItemData.ChainName == chainName)
            .Select(static pair => pair.First),
    ];

    void TryLater(Cell?[,] cells) => delayTween = Motions.After(Patience, () => HighlightRandomMerge(cells));

    void Suggest(Merge merge)
    {
        // Recorded so that ClearSuggestedMerge can end the hint on both items. Only itemFrom gets
        // the sound, so the pair doesn't play it twice.
        suggestedMerge.AddRange(merge.itemFrom, merge.itemTo);
        merge.itemFrom.SetSuggestedMerge(true, SoundCall);
        merge.itemTo.SetSuggestedMerge(true, null);
    }

    void SoundCall()
    {
        // Checked at each sound, as the player may have left the board or opened a popup since the
        // hint began.
        if (IsAtBoard && !OpenedPopupTracker.anyPopupsOpened) SoundController.PlayUnicSound(audioSourceID, Tracks.Hint);
    }
}
