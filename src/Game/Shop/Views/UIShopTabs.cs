using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>The two buttons above a shop that is split into a page of currencies and a page of items.</summary>
/// <param name="tabSelected">Called with true when the player turns to the currencies.</param>
public sealed class UIShopTabs(Action<bool> tabSelected) : Component
{
    public const float Height = 124;
    const string REMOTE_LEVER_KEY = "shop_with_tabs_enabled";

    static bool? remotelyAvailable;

    readonly ButtonFace currency = new(ShopParts.Text("ui_shop_tab_currency"), Surfaces.Ribbon);
    readonly ButtonFace items = new(ShopParts.Text("ui_shop_tab_items"), Surfaces.Other);

    /// <summary>Read once, since the shop is built for one layout.</summary>
    public static bool AvailableInRemoteConfig => remotelyAvailable ??= FlexValues.GetBool(REMOTE_LEVER_KEY, false);

    public static void ResetAll() => remotelyAvailable = null;

    public void SetTab(bool isCurrency) =>
        (currency.Surface, items.Surface) = isCurrency ? (Surfaces.Ribbon, Surfaces.Other) : (Surfaces.Other, Surfaces.Ribbon);

    protected override void Created()
    {
        Node.Add(new Row { Spacing = ShopParts.Gap });
        Node.Add(new Node("Currency tab", Layout.Size(520, 104)) { currency, new Button(() => tabSelected(true)) { Repeats = true } });
        Node.Add(new Node("Items tab", Layout.Size(520, 104))
        {
            items,
            new Button(() => tabSelected(false)) { Repeats = true },
            CTAController.Build(CTAType.ShopButton),
        });
    }
}
