/*
 * Describes an item by choosing, for its type, which sections of the popup's column to fill. The
 * public ShowInfo methods settle the episode and the fill data and meet in Show, which clears the
 * sections, lets ChooseSections fill them again and then fits the height. Links inside the
 * sections lead back to ShowInfoForCurrentEpisode, so one open popup can move from item to item.
 * Init connects those links, which do nothing before it.
 */
using Kestova.Game.Content;
using Kestova.Game.Progress;
using Kestova.Game.Shop;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Describes one item, with links to related items.</summary>
public sealed partial class InfoPopupView : FramedPopup, IInfoPopupFTUENewItem
{
    Action? onShow, onHide;

    public Node closeButtonTransform => closeButton.Node;

    /// <summary>While it is open, showing it again switches to another item.</summary>
    protected override bool IsShowBlocked => AnimationInProgress;

    public void Init(
        Func<string, int, bool> wasItemReceived,
        GetItemSources getItemSources,
        BuyShopItem buyShopItem,
        Action<ItemData> showDrops,
        Action? onShow,
        Action? onHide)
    {
        (this.onShow, this.onHide) = (onShow, onHide);
        collectionView.Init(wasItemReceived, buyShopItem, showDrops);
        dropView.Init(ShowInfoForCurrentEpisode, buyShopItem);
        fillingItemView.Init(ShowInfoForCurrentEpisode);
        energyGeneratorFillingView.Init(ShowInfoForCurrentEpisode);
        sourceView.Init(getItemSources, buyShopItem, ShowInfoForCurrentEpisode);
    }

    public void ShowInfoForFieldItem(ItemData itemData) => Show(itemData, EpisodeOf(itemData), null);

    /// <summary>
    /// Linked items come through here without fill data, so a chargeable container is described as
    /// unfilled. A stimulus chest is shown for the current episode too, not for its own.
    /// </summary>
    public void ShowInfoForCurrentEpisode(ItemData itemData) => Show(itemData, GameState.currentEpisodeIndex, null);

    public void ShowInfoForChargeableContainer(ItemData itemData, ChargeableContainerFillData fillData) => Show(itemData, EpisodeOf(itemData), fillData);

    /// <param name="episode">The episode whose drops are shown, counted from 0.</param>
    public void Show(ItemData data, int episode, ChargeableContainerFillData? fillData)
    {
        // Has to be read before Show(), which can change it.
        var wasShown = IsShown;
        if (!Show()) return;
        // Sections append cells to those already counted, so without this the new item's cells
        // would follow the previous item's, and sections that the new type does not use would stay
        // visible.
        HideAllView();
        header.LocalizedText = MergeLocalization.Localized(data.chain?.title);
        ChooseSections(data, episode, fillData);
        FitHeight();
        if (!FTUEManager.hasActiveFtue) EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.information_button);
        // Moving to another item in an open popup calls Shown by hand, so onShow and the tooltip
        // check run for each item and not just for the first.
        if (wasShown) Shown();
    }

    public void SetSectionInteractable(bool isInteractable)
    {
        foreach (var section in sections) section.SetInteractable(isInteractable);
    }

    public void HideAllView()
    {
        foreach (var section in sections) section.DisableSection();
    }

    public Node GetRTForFTUENewItem() => dropView.GetFirstElementInfoButtonRT();

    public void SetIntractableHideButton(bool isIntractable) => closeButton.Interactable = isIntractable;

    protected override void Shown()
    {
        nextLevelDropView.TryTooltipFirstShow(IsSeen);
        onShow?.Invoke();
    }

    protected override void Hidden()
    {
        HideAllView();
        onHide?.Invoke();
    }

    /// <summary>
    /// A stimulus chest carries its own episode, which may differ from the current one and decides
    /// its drops.
    /// </summary>
    static int EpisodeOf(ItemData item) => item.itemType is ItemType.stimulusChest ? item.stimulusChestEpisode : GameState.currentEpisodeIndex;

    void ChooseSections(ItemData data, int episode, ChargeableContainerFillData? fillData)
    {
        descriptionView.Show(data);
        switch (data.itemType)
        {
            case ItemType.simple or ItemType.consumable:
                collectionView.Show(data);
                sourceView.Show(data);
                break;
            case ItemType.container or ItemType.autoSpawnContainer or ItemType.containerPredictable:
                collectionView.Show(data);
                ShowDrops();
                break;
            case ItemType.finiteContainer or ItemType.finiteContainerPredictable:
                collectionView.Show(data);
                ShowDrops();
                sourceView.Show(data);
                break;
            // Only the description is shown, if the chain has one.
            case ItemType.rewardsBox or ItemType.boxed:
                break;
            case ItemType.stimulusChest:
                collectionView.Show(data);
                dropView.Show(data, episode);
                sourceView.Show(data);
                break;
            // Fill data decides between two looks. When full, the chain gives way to a single
            // charged cell and the required items stay hidden; otherwise, or with null, both the
            // chain and the required items appear.
            case ItemType.chargeContainer or ItemType.chargeContainerPredictable:
                collectionView.ShowForChargeable(data, fillData);
                fillingItemView.Show(data, fillData);
                ShowDrops();
                break;
            case ItemType.targetBooster:
                collectionView.Show(data);
                break;
            case ItemType.energyGenerator:
                collectionView.ShowForChargeable(data, fillData);
                energyGeneratorFillingView.Show(data, fillData);
                ShowDrops();
                break;
            // A new item type needs a case above, even an empty one like that of rewardsBox, or
            // showing such an item throws.
            default:
                throw new ArgumentOutOfRangeException(nameof(data), data.itemType, $"'{data.itemCode}' is of no known kind.");
        }

        void ShowDrops()
        {
            dropView.Show(data, episode);
            nextLevelDropView.Show(data, fillData);
        }
    }
}
