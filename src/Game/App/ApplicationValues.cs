namespace Kestova.Game.App;

/// <summary>What holds for the whole run.</summary>
public static class ApplicationValues
{
    /// <summary>Whether there is any network; it says nothing of what can be reached through it.</summary>
    public static bool internetAvailable => Stage.Current.Web.Reachability != Reachability.None;
}
