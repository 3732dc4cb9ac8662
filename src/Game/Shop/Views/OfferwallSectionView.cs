/*
 * Adds a banner to the shop whose button opens the offerwall. One placement ties it together: it
 * decides whether the section is available, names the event sent when the shop opens, and picks
 * what a click on the button shows.
 */
using Kestova.Ads;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>Leads to the offerwall, where gems are earned instead of bought.</summary>
public sealed class OfferwallSectionView : ShopSectionView
{
    const OfferwallManager.Placement Placement = OfferwallManager.Placement.shop_gems;

    public override bool IsAvailable => OfferwallManager.GetAvailable(Placement);

    public override void OnShopShow() => EventOfferwallSeen.Send(Placement.ToString());

    protected override void Created()
    {
        var open = Buttons.Text(Cost.Free.LocalizedText, Surfaces.Other, default, static () => OfferwallManager.Show(Placement));
        Node.Add(ShopParts.Banner(
            "Offerwall", new Picture("shop offerwall"), ShopParts.Text("ui_shop_offerwall_header"), ShopParts.Text("ui_shop_offerwall_text"), open));
    }
}
