namespace Kestova.Game.Activities;

/// <summary>The activity on whose field the player is, if it is one.</summary>
public readonly record struct CurrentOpenedActivity(Activity? activity)
{
    public bool openedNow => activity is not null;

    /// <summary>The variant for analytics; empty on the main field.</summary>
    public string Variant => activity?.Variant ?? "";
}
