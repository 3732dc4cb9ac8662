namespace Kestova.Game.Activities;

/// <summary>
/// An activity that runs beside the main board, as merge treasures do. It starts by itself, has no teaser and no row in the jobs tab,
/// and shows its own views. It stays known after it is finished, until its time is over.
/// </summary>
public abstract class BackgroundActivityKind(ActivityTypeID type) : ActivityKind(type)
{
    /// <summary>Called with an appearance that is in progress, over or finished, when the running game first learns of it.</summary>
    public abstract void Create(Activity activity);

    /// <summary>Called with each newer record of it, and once a second while it is finished.</summary>
    public abstract void Update(Activity activity);

    /// <summary>Whether the kind's own save still names this instance, which then isn't dropped at the start.</summary>
    public abstract bool IsLive(string instanceId);
}
