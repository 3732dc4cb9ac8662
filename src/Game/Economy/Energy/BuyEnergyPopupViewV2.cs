/*
 * Puts a free button at the gem button's place in the pack and keeps the extras area off. Init has
 * to run before the free button can do anything, because its click is wired there. Show then picks
 * which of the two buttons is active.
 */
using Kestova.Game.Content;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The plain style: only the packs, of which the one for gems is a gift the first few times that the energy runs out.</summary>
public sealed class BuyEnergyPopupViewV2 : BuyEnergyPopupViewBasic
{
    readonly Button buyForFree = new() { Role = ButtonRole.Continue };

    public BuyEnergyPopupViewV2()
    {
        Extras.Active = false;
        (VideoText.Style, VideoText.Lines, VideoText.Node.Layout) = (Theme.Body, 3, Layout.Top(160).Move(0, -376));
        ftueBuyForFreePointer = new("Free", BuyForGems.Node.Layout)
        {
            new ButtonFace(MergeLocalization.Localized("ui_shop_button_text_free"), Surfaces.Go),
            buyForFree,
        };
        GemPack.Add(ftueBuyForFreePointer);
    }

    public Node ftueBuyForFreePointer { get; }

    public override void Init(Action onBuyForGemsClicked, Action onBuyForFreeClicked, Action onVideoWatched)
    {
        base.Init(onBuyForGemsClicked, onBuyForFreeClicked, onVideoWatched);
        buyForFree.OnClick = () =>
        {
            // A press during an animation is dropped, not kept for later.
            if (!AnimationInProgress) onBuyForFreeClicked();
        };
    }

    public override bool Show()
    {
        if (!base.Show()) return false;
        // Asked only after the base popup has agreed to open, so a refused Show neither tries the
        // tutorial nor swaps the buttons.
        var isFree = FTUEOutOfEnergy.TryActiveFTUE();
        (ftueBuyForFreePointer.Active, BuyForGems.Node.Active) = (isFree, !isFree);
        return true;
    }

    public override void SetEnergyForAds(int? amount)
    {
        base.SetEnergyForAds(amount);
        // A null amount reads as 0 in the text.
        VideoText.LocalizedText = MergeLocalization.Localized("ui_ooe_popup_description_2", amount ?? 0);
    }
}
