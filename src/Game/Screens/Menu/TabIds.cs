namespace Kestova.Game.Screens;

/// <summary>The numbers of the main menu's pages: their offsets from home, from left to right.</summary>
public static class TabIds
{
    public const int Shop = -2;
    public const int Collections = -1;
    public const int Home = 0;
    public const int Teams = 1;
    public const int Activities = 2;
}
