namespace Kestova.Game.Board;

/// <summary>The parts of the popup that the new-item tutorial points at or locks.</summary>
public interface IInfoPopupFTUENewItem
{
    Node GetRTForFTUENewItem();

    void SetIntractableHideButton(bool isIntractable);
}
