namespace Kestova.Game.Board;

/// <summary>What the tutorial about new items points at, and holds back.</summary>
public interface IInfoPopupFTUENewItem
{
    Node GetRTForFTUENewItem();

    void SetIntractableHideButton(bool isIntractable);
}
