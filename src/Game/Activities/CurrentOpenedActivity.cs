namespace Kestova.Game.Activities;

/// <summary>The activity on whose field the player is, if it is one.</summary>
public readonly record struct CurrentOpenedActivity(bool openedNow, Activity activity)
{
    /// <summary>The variant for analytics; empty on the main field.</summary>
    public string Variant => openedNow ? activity.Variant : "";
}
