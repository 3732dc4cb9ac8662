using Kestova.Game.Offers;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Opens the piggy bank's popup, at the start and after a level also by itself.</summary>
sealed class PiggyBankPopupInit(PiggyBank piggyBank) : QueuedWindow<PiggyBankPopupView>(ModalWindows.piggy_bank, static () => new())
{
    public override bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        piggyBank.IsActive && SelfOpeningOffers.MayOpen && GameScreensTranslator.IsInVillage;

    /// <summary>Closes it once the chest screen is gone, so that the next window doesn't open over that.</summary>
    public void Hide()
    {
        if (isShown) Run(HideWhenUncovered(View!));
    }

    protected override void Prepare(PiggyBankPopupView view)
    {
        view.PurchaseClicked += piggyBank.PurchaseProcessor.Buy;
        view.onHide += piggyBank.OnPurchasePopupClosed;
        view.onHide += ReleaseQueue;
    }

    protected override void Open(PiggyBankPopupView view)
    {
        if (piggyBank is not { Fill: { } fill, States.Current.product: { } product })
        {
            ReleaseQueue();
            return;
        }

        if (IsQueued) SelfOpeningOffers.CountOpened();
        EventPiggyBankCommonMethods.viewingNumber++;
        view.Fill(fill, product, piggyBank.States.End);
        view.Show();
    }

    IEnumerator<Wait> HideWhenUncovered(PiggyBankPopupView view)
    {
        view.Conceal();
        yield return Wait.Until(() => !piggyBank.Scene.ChestScreen.IsShown && (!view.IsShown || view.TryHide()));
    }
}
