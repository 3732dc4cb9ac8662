using Kestova.Game.Offers;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>A popup that is built for one opening, since every offer looks different.</summary>
public abstract class OfferPopup : FramedPopup
{
    /// <summary>Raised when the popup has closed.</summary>
    public event Action? Closed;

    /// <summary>Whether an offer may put itself in front of the village now.</summary>
    public static bool MayOpenInVillage =>
        GameScreensTranslator.IsAtHome
        && Purchaser.initialized && !FTUEManager.hasActiveFtue && SelfOpeningOffers.MayOpen;

    public void OpenIn(Node layer)
    {
        layer.Add(new Node(GetType().Name, Layout.Fill()) { this });
        Show();
    }

    protected void PaintRibbon(OfferTheme theme) => Ribbon.Paint(Frame.Find("Plate")!.Find("Ribbon")!, theme.Ribbon);

    protected override void Hidden()
    {
        Node.Destroy();
        Closed.Raise();
    }
}
