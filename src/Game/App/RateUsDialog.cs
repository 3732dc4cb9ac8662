namespace Kestova.Game.App;

/// <summary>Asks the player for a review where the game was bought. So far there is no such place.</summary>
public static class RateUsDialog
{
    public static void Show() => Log.Info("The game can't be reviewed here.");
}
