namespace Kestova.Game.Economy;

/// <summary>Static access to the inventory strip, which is safe when there is none.</summary>
public static class InventorySmallWindow
{
    static InventorySmall? instance;

    /// <summary>Whether adding items to the inventory is blocked.</summary>
    public static bool block { get; private set; }

    /// <summary>Whether the pointer is where items can be dropped into the inventory.</summary>
    public static bool MouseInsideWindowCheck() => instance is { Exists: true, IsPointerInside: true };

    public static void SetBlock(bool isBlocked) => block = isBlocked;

    public static void ResetAll()
    {
        instance = null;
        block = false;
    }

    internal static void Follow(InventorySmall strip) => instance = strip;
}
