using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>The drops that improve at the container's next level.</summary>
public sealed class InfoPopupSectionNextLevelDropView() : InfoPopupSectionWithItems<InfoPopupElementDropNextLevel>("ui_info_popup_header_next_level_drops", 193)
{
    const string TooltipKey = "InfoPopup_NextLevelDrop_tooltip";

    bool isEnergy;

    public void Show(ItemData itemData, ChargeableContainerFillData? fillData)
    {
        if (itemData.chain?.GetItemAt(itemData.Order + 1)?.currentItemData is not { } next) return;
        var (now, later) = (itemData.containerItems ?? [], next.containerItems ?? []);
        isEnergy = itemData.dropType is DropType.energy;
        if (isEnergy)
        {
            if (fillData?.IsFullyFilled() is not false) return;
            Add().Show(Stage.Pictures["⚡"]);
        }
        else
        {
            foreach (var drop in now)
            {
                if (Find(later, drop) is not { } same) ReportMissing(itemData, drop);
                else if (same.chance > drop.chance) Add().Show(same.target!.currentItemData.GetSprite, isNew: false);
            }

            foreach (var drop in later)
            {
                if (drop.target is not null && Find(now, drop) is null) Add().Show(drop.target.currentItemData.GetSprite, isNew: true);
            }
        }

        EnableSection();
    }

    /// <summary>Explains the marks once, the first time that the player sees any without a tutorial that explains something else.</summary>
    /// <param name="isSeen">Whether the section is in the part of the popup that can be seen.</param>
    public void TryTooltipFirstShow(Func<Node, bool> isSeen)
    {
        if (FTUEManager.hasActiveFtue || !GetSectionState() || !DataStorage.GetBool(TooltipKey, deviceSpecific: true, true) || !isSeen(Node)) return;
        if (!isEnergy) First?.ShowTooltip();
        DataStorage.SetBool(TooltipKey, false, deviceSpecific: true);
        DataStorage.Save(false);
    }

    /// <summary>The same item among the drops of another container.</summary>
    internal static ItemReference? Find(ItemReference[] drops, ItemReference drop) =>
        drop.target is null ? null : Array.Find(drops, other => other.target?.currentItemData.CompareChainAndOrder(drop.target.currentItemData) is true);

    /// <summary>A better chest replaces small rewards with larger ones; only a lasting container must keep all its drops.</summary>
    static void ReportMissing(ItemData container, ItemReference drop)
    {
        if (container.itemType is ItemType.finiteContainer or ItemType.finiteContainerPredictable) return;
        if (drop.target?.currentItemData is not { } item) return;
        Log.Error($"[InfoPopupSectionNextLevelDropView] Match item not found for ({item.ChainName}, {item.Order})");
    }
}
