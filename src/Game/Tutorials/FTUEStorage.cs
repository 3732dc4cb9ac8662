using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains the inventory on the first full board. Without it, the inventory explains itself.</summary>
public static class FTUEStorage
{
    public static bool IsReadyToShow(ModalWindowsTriggerType trigger) => false;

    public static void Init(Cell?[,] cells)
    {
    }

    public static void End()
    {
    }
}
