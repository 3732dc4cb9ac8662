using Kestova.Game.Mail;
using Kestova.Game.Screens;
using Kestova.Game.Teams;

namespace Kestova.Purchasing;

/// <summary>Gives purchases the main scene's chest screen, and finishes those that came while the game was loading.</summary>
public sealed class PurchasingFeature : Feature
{
    public void Init()
    {
        IAPDebtClaimManager.Init(Scene.ChestScreen);
        Scene.Get<MailFeature>().ProcessPurchase = new PurchaserDTC(Scene.ChestScreen).ProcessLetter;
        AddPopup(new YookassaEmailPopup());
    }

    /// <summary>Then fetches what was paid in the web shop: now, after each sign-in to the game server, and when the player comes back.</summary>
    public IEnumerator<Wait> WaitForStores()
    {
        while (!Purchaser.initialized) yield return Wait.NextFrame;

        var webShop = PurchaserInitializer.AppchargePurchaser!;
        EngineEventsHelper.onApplicationUnpaused.Add(webShop.OnAppResumed);
        Scene.Get<SocialController>().signedIn += webShop.VerifyNotifications;
        webShop.VerifyNotifications();
    }

    public void ProcessPurchases() => UnprocessedPurchasesManager.Start(Scene.ChestScreen);
}
