/*
 * Builds the resource_over event, which tells what ran out, on which kind of field and for which
 * containers.
 */
using Kestova.Game.Board;
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Reports that the player has run out of something that the board needs.</summary>
public sealed partial class EventResourceOver : AnalyticsEvent
{
    public EventResourceOver(Category category, GameplayInterfaceState interfaceState, FieldGroup fieldGroup, string containersType)
        : base("resource_over")
    {
        data["category"] = category.ToString();
        // States other than Quest and Workshop count as the game field.
        data["placement"] = interfaceState switch
        {
            GameplayInterfaceState.Quest => "sidejob",
            GameplayInterfaceState.Workshop => "workshop",
            _ => "game_field",
        };
        // The field group is read only away from the main field, and a null balance becomes an
        // empty text, so no null gets into the data.
        data["activity_variant"] = interfaceState is GameplayInterfaceState.Main ? "none" : fieldGroup.fieldBalance ?? "";
        data["containers_type"] = containersType;
    }

    public enum Category
    {
        energy,
        container_discharging,
        certain_containers_discharged,
    }
}
