namespace Kestova.Game.Activities;

/// <summary>The activity whose field is open, if any.</summary>
public readonly record struct CurrentOpenedActivity(Activity? activity)
{
    public bool openedNow => activity is not null;

    /// <summary>The variant for analytics; empty on the main field.</summary>
    public string Variant => activity?.Variant ?? "";
}
