using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>The shop over a board or over another popup. The currencies stay lit above it.</summary>
public sealed class ShopPopup : FramedPopup
{
    const float Height = 1640, Drop = 60;

    public ShopPopup()
    {
        Frame = PopupFrame.Build(ShopParts.Text("ui_main_menu_tab_shop"), new(ShopParts.PlateWidth, Height), Dismiss, ShopItemsViewContainer);
        ShopItemsViewContainer.Parent!.Y = -Drop;
    }

    public event Action? OnHidden;

    /// <summary>From the start of opening to the end of closing.</summary>
    public bool isOpened => Frame.Active;

    public Node ShopItemsViewContainer { get; } = new("Content");

    /// <summary>Showing it again brings it to the front.</summary>
    protected override bool IsShowBlocked => AnimationInProgress;

    protected override void SetInactiveTopPanel()
    {
        CurrencyBarState.SetCustomTopPanel(Node, 1);
        CurrencyBar.SetActiveRaycasts(true);
    }

    protected override void Hidden() => OnHidden.Raise();
}
