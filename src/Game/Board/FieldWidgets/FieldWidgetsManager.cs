/*
 * Applies the config of the current field to the widgets held by the container view. Adding or
 * removing a widget runs OnGameFieldLoaded again with the last field, so the row is always rebuilt
 * by one path: decide visibility, sort, then lay out.
 */
namespace Kestova.Game.Board;

/// <summary>Takes the widgets of running events, and decides which of them the current field shows and in which order.</summary>
public sealed class FieldWidgetsManager(WidgetsConfig widgetsConfig, WidgetsContainerView widgetsContainerView)
{
    /// <summary>
    /// Starts as a common field, for which OnGameFieldLoaded returns early: widgets added before a
    /// real field loads are kept, but not yet shown or sorted.
    /// </summary>
    FieldGroup lastLoadedFieldGroup = FieldGroup.CreateCommon();

    public void AddWidget(WidgetViewBase widgetView)
    {
        widgetsContainerView.AddWidget(widgetView);
        OnGameFieldLoaded(lastLoadedFieldGroup);
    }

    /// <summary>Takes a widget out of the row. Its feature may add it again, or destroy its node.</summary>
    public void RemoveWidget(WidgetViewBase widgetView)
    {
        widgetsContainerView.RemoveWidget(widgetView);
        OnGameFieldLoaded(lastLoadedFieldGroup);
    }

    public bool IsWidgetAvailable(WidgetViewBase widgetView) => widgetsContainerView.Widgets.Contains(widgetView);

    public void OnGameFieldLoaded(FieldGroup fieldGroup)
    {
        lastLoadedFieldGroup = fieldGroup;
        if (fieldGroup.Type is FieldGroup.FIELD_TYPE_UNKNOWN or FieldGroup.FIELD_TYPE_COMMON) return;
        var field = (WidgetsConfig.WidgetFieldEnum)fieldGroup.Type;
        // The cast accepts any number, so a type without a counterpart is caught here and the row
        // stays unchanged.
        if (!Enum.IsDefined(field))
        {
            Log.Error(new ArgumentOutOfRangeException(nameof(fieldGroup), fieldGroup.Type, "There are no widgets for this type of field."));
            return;
        }

        // Iterates over a copy, because the catch block removes widgets from the same collection.
        foreach (var widget in widgetsContainerView.Widgets.Where(static widget => widget.Exists).ToArray())
        {
            try
            {
                var isAvailable = widgetsConfig.GetWidgetDataByType(widget.widgetType).eligibleFields.Contains(field);
                if (isAvailable) widgetsContainerView.ShowWidget(widget);
                else widget.Hide();
                widget.SetVisible(isAvailable);
            }
            catch (Exception exception)
            {
                // One broken widget is dropped so that the others still appear.
                Log.Error($"The widget {widget.widgetType} fails, and is left out", exception);
                widgetsContainerView.RemoveWidget(widget);
            }
        }

        // Follows the loop because visible widgets go first, and the loop has just decided which
        // are visible.
        ResortWidgets();
        widgetsContainerView.UpdateLayout(fieldGroup.Type);
    }

    /// <summary>
    /// Among equally visible widgets the lower priority number comes first, then the one that ends
    /// sooner.
    /// </summary>
    public void ResortWidgets() => widgetsContainerView.Sort(widgets => widgets
        .OrderByDescending(static widget => widget.isVisible)
        .ThenBy(PriorityOf)
        .ThenBy(static widget => widget.endTimeUtc));

    /// <summary>
    /// A workshop's override, if there is one, replaces the priority of the widget's type.
    /// </summary>
    int PriorityOf(WidgetViewBase widget) =>
        widget.workshopType is { } workshop && widgetsConfig.TryGetPriorityOverride(workshop, out var priority)
            ? priority
            : widgetsConfig.GetWidgetDataByType(widget.widgetType).priority;
}
