using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>An item on the card of an order. A touch tells more about it.</summary>
public sealed class GoalsPopupGoalTargetElement(Action<ItemData> showInfo) : GoalsBarElement(Size)
{
    const float Size = 146, SignSize = 44;

    Action? infoButton;

    public override void SetData(GoalTarget target)
    {
        base.SetData(target);
        SetFlashSalesIndicatorActive(true);
        infoButton = () => showInfo(target.item!.currentItemData);
    }

    protected override void Created()
    {
        base.Created();
        Node.Add(InfoSign.Build(Layout.At(0, 1, SignSize, SignSize).Move(-8, 8)));
        Node.Add(new Button(() => infoButton?.Invoke()));
    }
}
