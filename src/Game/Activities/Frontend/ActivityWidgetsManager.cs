/*
 * Maps instance ids to board widgets: a waiting activity with a level gets a widget on its first
 * call and a status update on later ones, until RemoveWidget drops it.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Activities;

/// <summary>Keeps a widget above the board for each appearance that waits for the player.</summary>
public sealed class ActivityWidgetsManager(AvailableActivitiesOperator activities, FieldWidgetsManager fieldWidgets, Action<Activity> clickHandler)
{
    readonly Dictionary<string, ActivityWidgetView> widgets = [];

    public void AddOrUpdateWidget(Activity activity)
    {
        if (activity is not { IsWaiting: true, HasLevel: true }) return;

        if (widgets.TryGetValue(activity.instanceID, out var known))
        {
            // The board's widgets are sorted again only if SetStatus returns true.
            if (known.SetStatus(activity)) fieldWidgets.ResortWidgets();
            return;
        }

        var widget = widgets[activity.instanceID] = activities.KindOf(activity).CreateWidget(activity);
        widget.Clicked += clickHandler;
        fieldWidgets.AddWidget(widget);
    }

    public void RemoveWidget(Activity activity)
    {
        // An activity that never got a widget ends here.
        if (!widgets.Remove(activity.instanceID, out var widget)) return;

        fieldWidgets.RemoveWidget(widget);
        widget.Node.Destroy();
    }
}
