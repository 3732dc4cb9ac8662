namespace Kestova.Game.Board;

/// <summary>An item that can only merge; the base of all other kinds.</summary>
public class ItemMerging : Item, IPoolingItem
{
    Action<IPoolingItem>? onReturnToPool;

    Node IPoolingItem.transform => Node;

    string IPoolingItem.name
    {
        get => Node.Name;
        set => Node.Name = value;
    }

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        isInited = true;
    }

    public virtual void AddReturnToPoolListener(Action<IPoolingItem> callback) => onReturnToPool = callback;

    public virtual void Show() => ShowMainIcon();

    /// <summary>Clears the view before it returns to the pool.</summary>
    public virtual void Hide()
    {
        if (isInited) HideBubble();
        isInited = false;
        goalsChecked = false;
        HideParts();
        ClearDescription();
        id = -1;
    }

    public override void ReturnToPool()
    {
        TryToHideBackgroundAnimation();
        LeaveBoard();
        itemCanvasGroup.Opacity = 1;
        onReturnToPool?.Invoke(this);
    }
}
