/*
 * Adds the tower's banner to the shop, with a button that opens the entry popup. Created builds it
 * once, and Update keeps the red dot and the button in step with the manager.
 */
using Kestova.Game.Content;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The way from the shop to the tower. It is closed while the shop lies over the tower itself.</summary>
sealed class TowerOfFortuneShopSectionView(TowerOfFortuneManager tower) : ShopSectionView
{
    readonly TwoStateAButton playBtn =
        new(MergeLocalization.Localized("ui_play"), Surfaces.Go, ButtonRole.Other, () => tower.entryPopupLogic.ShowPopup("shop"));
    readonly Node redDot = RedDot.Build(Layout.At(1, 1, 44, 44).Move(10, 10));

    public Node PlayButton { get; } = new("Enter the tower");

    public override bool IsAvailable => tower.Available;

    protected override void Created()
    {
        PlayButton.Add(playBtn);
        Node.Add(ShopParts.Header(TowerLook.Title, TowerLook.Royal));
        Node.Add(ShopParts.Banner("Tower", new Picture("tower of fortune"),
            MergeLocalization.Localized("ui_tof_entry_heading"), MergeLocalization.Localized("ui_tof_shop_text"), PlayButton));
        // Added after the button, so that the dot lies on top of it.
        PlayButton.Add(redDot);
    }

    protected override void Update()
    {
        redDot.Active = tower.FreeEntries.Count > 0;
        // Equal values mean the button is out of date, so it is written only on a change: with the
        // tower visible and the button enabled, both are true and it is disabled; the next update
        // finds them different.
        if (playBtn.interactable == tower.MainScreenIsVisible) playBtn.interactable = !tower.MainScreenIsVisible;
    }
}
