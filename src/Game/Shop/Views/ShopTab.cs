using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>The shop's page of the main menu, on the evening market.</summary>
public sealed class ShopTab(ShopInstantiator instantiator) : MainScreenTab
{
    const string Scenery = "evening market";

    readonly Node shopItemsViewContent = new("Content", Layout.Fill(36, 84, 36, 34));

    public event Action? onShopEntered;

    /// <summary>From the start of the move to this page until the player leaves it.</summary>
    public bool IsShown { get; private set; }

    public override void Prepare() => Stage.Pictures[Scenery].Prepare(Stage.Screen.Size.X);

    public override void Show()
    {
        if (IsShown) return;
        base.Show();
        IsShown = true;
        onShopEntered.Raise();
        if (!instantiator.IsShopPopupOpened) ShowForce();
    }

    public override void Hide()
    {
        if (!IsShown) return;
        base.Hide();
        IsShown = false;
        if (!instantiator.IsShopPopupOpened) instantiator.ItemsView.Hide();
    }

    /// <summary>Takes the list, also back from the popup.</summary>
    internal void ShowForce()
    {
        instantiator.ItemsView.MoveInto(shopItemsViewContent);
        instantiator.ItemsView.Show();
    }

    protected override void Created()
    {
        Node.Add(BuildScenery(side: -1));
        Node.Add(BuildScenery(side: 0));
        var margin = (Theme.Width - ShopParts.PlateWidth) / 2;
        Node.Add(new Node("Stall", new(new(0.5f, 0), new(0.5f, 1), new(0.5f), default, new(Theme.Width, 0)))
        {
            new Node("Plate", Layout.Fill(margin, 270, margin, TabBar.Height + 48)) { new Panel(Surfaces.Popup), shopItemsViewContent },
            Ribbon.Build(ShopParts.Text("ui_main_menu_tab_shop"), Layout.At(0.5f, 1, 820, 156).Move(0, -186)),
        });
    }

    /// <summary>A swipe shows the page before the player has decided for it.</summary>
    protected override void Enabled()
    {
        if (!IsShown && !instantiator.IsShopPopupOpened) instantiator.ItemsView.MoveInto(shopItemsViewContent);
    }

    /// <summary>The page is the leftmost, so a mirror image fills the gap when it is pulled further.</summary>
    static Node BuildScenery(int side)
    {
        var layout = Layout.Fill(-2, 0, -2, 0) with { AnchorMin = new(side, 0), AnchorMax = new(side + 1, 1) };
        var scenery = new Node("Scenery", layout) { new Picture(Scenery) { FitMode = FitMode.Cover } };
        if (side != 0) scenery.Scale = new(-1, 1);
        return scenery;
    }
}
