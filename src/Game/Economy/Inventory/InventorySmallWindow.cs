namespace Kestova.Game.Economy;

/// <summary>The bar beside the board that items can be dragged into. Without one, the pointer is never over it.</summary>
public static class InventorySmallWindow
{
    public static bool MouseInsideWindowCheck() => false;
}
