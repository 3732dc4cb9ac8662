using System.Numerics;
using Kestova.Game.Config;
using Kestova.Game.Content;

namespace Kestova.Game.Board;

/// <summary>
/// The view of an item on the board: its look, cell and animations. The game rules move, merge and remove it. What a tap does is decided by
/// the kinds that can be used, such as containers.
/// </summary>
public abstract partial class Item : Component
{
    /// <summary>The coordinates of an item without a cell.</summary>
    static readonly Int2 nowhere = new(-1, -1);

    ItemData? description;

    /// <summary>The item's id in saves; -1 while the view is pooled.</summary>
    public int id { get; private protected set; } = -1;

    public bool isLocked { get; private set; }

    /// <summary>Whether an order asks for it.</summary>
    public bool goalsChecked { get; private protected set; }

    public bool isMaxLevel { get; private set; }

    /// <summary>Whether the item is on the board and not being removed.</summary>
    public bool isAlive { get; private protected set; } = true;

    /// <summary>Whether the view has been set up with an item.</summary>
    public virtual bool isInited { get; set; }

    /// <summary>Whether the item is moving to another cell.</summary>
    public bool placing { get; private set; }

    public bool selected { get; private set; }

    /// <summary>Whether the item belongs to a tutorial.</summary>
    public bool isFtue { get; set; }

    public Cell? Cell { get; private set; }

    /// <summary>The item's own copy of its description.</summary>
    public ItemData itemData => description ?? throw new InvalidOperationException($"'{Node.Name}' has no description yet.");

    public Int2 coordinates => Cell?.coordinates ?? nowhere;

    public ItemData activeData => itemData.activeData;

    public bool isItBubble => description is { isItBubble: true };

    public bool isBoxed => description is { itemType: ItemType.boxed };

    /// <summary>Whether it can be moved.</summary>
    public bool interactable => !isLocked && !isBoxed;

    public bool selectable => !isBoxed;

    public virtual string chainName => description?.chain?.chainName ?? "None";

    /// <summary>The free cell that is nearest to another one in some direction.</summary>
    protected Func<Vector2, Cell, Cell?>? GetNearestFreeCell { get; private set; }

    protected Func<Cell, Cell?>? GeFreeCellAround { get; private set; }

    public void SetId(int id) => this.id = id;

    public void SetupGetFreeCellDelegate(Func<Vector2, Cell, Cell?> find) => GetNearestFreeCell = find;

    public void SetupGetFreeCellAroundDelegate(Func<Cell, Cell?> find) => GeFreeCellAround = find;

    /// <summary>Sets the item's data and updates its look.</summary>
    public virtual void SetItemData(ItemData data)
    {
        description = data;
        placing = selected = isLocked = false;
        isAlive = true;
        var hasPicture = false;
        data.GetSprite(sprite =>
        {
            hasPicture = true;

            // The view may have been reused for another item before the sprite arrived.
            if (description == data) SetMainSprite(sprite);
        });
        if (!hasPicture) SetMainSprite(ResourcesPack.instance.iconNotReady);
        if (data.isItBubble) SubscribeToAds();
        CheckMaxLevel();
    }

    /// <param name="forcePositionChange">Moves the item to the cell at once, without an animation.</param>
    public virtual void SetCell(Cell? newCell, bool forcePositionChange)
    {
        Cell = newCell;
        if (forcePositionChange) ResetPosition();
    }

    public virtual void SetLockedState(bool isLocked)
    {
        this.isLocked = isLocked;
        if (isLocked) ShowLock();
    }

    public virtual void SetGoalCheck(bool isChecked)
    {
        goalsChecked = isChecked;
        goalsCheck.On = isChecked;
    }

    /// <summary>Handles a tap. Some kinds act on the second one.</summary>
    /// <param name="withAnim">False when something else than a tap has selected it.</param>
    /// <param name="delta">Where on the item the tap was.</param>
    public virtual void Select(bool withAnim, Vector2 delta) => BaseSelect(withAnim);

    public void Unselect() => selected = false;

    public string GetItemCode()
    {
        if (description is not null) return description.itemCode;
        DebugEx.LogException(LogModule.GameState, new InfoException("Can't get code for not assigned ItemData"));
        return Node.Name;
    }

    public bool CanBeUsedForGoal(ItemData goalTarget) =>
        Node.IsLive && interactable && !isItBubble && chainName == goalTarget.ChainName && itemData.Order == goalTarget.Order;

    public virtual string GetLocTitle() => MergeLocalization.GetLocalization(activeData.title);

    public virtual string GetLocDescription()
    {
        var content = itemData.itemType is ItemType.boxed && itemData.GetBoxedItem() is { } boxed ? boxed.currentItemData : itemData;
        return Describe(content.itemType switch
        {
            ItemType.rewardsBox => [],
            ItemType.targetBooster when content == itemData => [activeData.Order + 1, activeData.consumableValue],
            ItemType.consumable when content != itemData => [activeData.Order + 1, activeData.consumableValue],
            >= ItemType.simple and <= ItemType.chargeContainerPredictable => [activeData.Order + 1],
            var kind => throw new ArgumentOutOfRangeException(nameof(itemData), kind, $"'{itemData.itemCode}' is of no known kind."),
        });
    }

    /// <summary>Stops its timers and animations. Call it before the item leaves the board for good.</summary>
    public virtual void PreDispose()
    {
        ReleaseTimers();
        RemoveTweensRoutines();
        UnsubscribeFromAds();
    }

    public virtual void ReleaseTimers() { }

    public virtual void RemoveTweensRoutines() => suggestedTween?.Stop();

    public virtual void ReturnToPool()
    {
        LeaveBoard();
        Node.Destroy();
    }

    public override string ToString() =>
        $"{GetItemCode()}:type-{description?.itemType}:locked-{isLocked}:bubble-{isItBubble} ({Cell})";

    private protected string Describe(params object?[] arguments) => MergeLocalization.GetLocalization(activeData.description, arguments);

    private protected void LeaveBoard()
    {
        isAlive = false;
        SetCell(null, false);
        RemoveTweensRoutines();
    }

    private protected void ClearDescription() => description = null;

    /// <summary>Runs the common selection, and tells whether this tap is the second one, which makes the item act.</summary>
    private protected bool IsSecondTap(bool withAnim)
    {
        var wasSelected = selected;
        BaseSelect(withAnim);
        return withAnim && wasSelected;
    }

    void CheckMaxLevel()
    {
        var content = (itemData.GetBoxedItem()?.currentItemData ?? itemData).activeData;
        isMaxLevel = content.chain is { } chain && content.Order + 1 == chain.currentItems.Length;
        maxLevelMark.On = isMaxLevel;
    }
}
