using Kestova.Game.Board;
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Detects that the containers of a field are running out.</summary>
public sealed partial class EventResourceOver
{
    /// <summary>A container with fewer items than this counts as nearly empty.</summary>
    const int Enough = 2;

    /// <summary>Reports when all containers of the field are nearly empty, or all those of the chain of one that was just used.</summary>
    public static void CheckContainersCharge(IContainerIsEmpty container, List<Item> fieldItems)
    {
        if (AreEmpty(fieldItems, null)) Send(Category.container_discharging, "None");
        if (AreEmpty(fieldItems, container.chainName)) Send(Category.certain_containers_discharged, container.chainName);
    }

    static bool AreEmpty(List<Item> fieldItems, string? chainName)
    {
        var areThere = false;
        foreach (var item in fieldItems)
        {
            if (item is not IContainerIsEmpty container || !Counts(item) || chainName is not null && chainName != container.chainName) continue;
            if (container.itemsReadyToSpawn >= Enough) return false;
            areThere = true;
        }

        return areThere;
    }

    static bool Counts(Item item) => item is { interactable: true, isItBubble: false }
        && item.itemData.itemType is ItemType.container or ItemType.finiteContainer or ItemType.stimulusChest or ItemType.autoSpawnContainer
            or ItemType.containerPredictable or ItemType.finiteContainerPredictable;

    static void Send(Category category, string containersType) => Analytics.Report(
        () => new EventResourceOver(category, GameplayInterfaceManager.state, GameplayInterfaceManager.currentFieldGroup, containersType));
}
