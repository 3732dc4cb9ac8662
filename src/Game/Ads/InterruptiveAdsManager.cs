namespace Kestova.Ads;

/// <summary>Shows ads between two moves of the player. There are none to show.</summary>
public static class InterruptiveAdsManager
{
    public static void TryShow(string placement)
    {
    }
}
