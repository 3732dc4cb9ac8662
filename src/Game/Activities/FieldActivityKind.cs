using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>
/// An activity that is played on a field of its own: a side job or a workshop. The framework shows its row, badge, widget and
/// screens, loads its field, and pays what the kind says is due.
/// </summary>
public abstract class FieldActivityKind(ActivityTypeID type) : ActivityKind(type)
{
    public abstract ChestClaimType Chest { get; }

    /// <summary>Whether the rewards of a run whose time is up come out of a chest, or are paid without one.</summary>
    public virtual bool ShowsResultsInChest => true;

    /// <summary>Its place among the windows at the start, for a run that can be played.</summary>
    public abstract ModalWindows StartWindow { get; }

    public abstract ModalWindows ResultsWindow { get; }

    /// <summary>False while a tutorial has yet to introduce the kind.</summary>
    public Func<bool> AreWindowsAllowed { get; set; } = static () => true;

    public abstract ActivityLook GetLook(Activity activity);

    /// <summary>What the row in the jobs tab promises.</summary>
    public abstract List<ItemPack> GetPreviewRewards(Activity activity);

    /// <summary>What finishing it in time pays.</summary>
    public abstract List<ItemPack> GetWinRewards(Activity activity);

    /// <summary>What is due once its time is up, from the results screen or by letter.</summary>
    public abstract List<ItemPack> GetResultRewards(Activity activity);

    /// <summary>Whether a tap on its widget goes on to the in-progress screen.</summary>
    public abstract bool HasSomethingToClaim(Activity activity);

    /// <summary>Called when the player starts it, before its field is loaded.</summary>
    public virtual void Start(Activity activity)
    {
    }

    /// <summary>Called when the player returns to it, before its field is loaded.</summary>
    public virtual void Continue(Activity activity)
    {
    }

    /// <summary>Its main button starts or continues the activity.</summary>
    public abstract ActivityScreen CreateWelcomeScreen(Activity activity);

    /// <summary>Its main button finishes the activity early, for the win rewards.</summary>
    public abstract ActivityScreen CreateInProgressScreen(Activity activity);

    /// <summary>Its main button collects the result rewards.</summary>
    public abstract ActivityScreen CreateResultsScreen(Activity activity);

    public abstract ActivityWidgetView CreateWidget(Activity activity);

    public virtual ActivityBadge CreateBadge(Activity activity) => new(activity, GetLook(activity));

    public virtual ActivityTabElement CreateTabElement(Activity activity) =>
        new(activity, GetLook(activity), activity.IsTeaser ? [] : GetPreviewRewards(activity));
}
