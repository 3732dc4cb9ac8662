/*
 * Shows the information panel in many states on one page, and the item popup for single items. In
 * BuildPanel the local Show adds a panel, creates its item through Put and finishes both shortly
 * afterwards in a delayed step. The panels share one game state and one popup, which are placed in
 * the scene before the first panel is made. BuildPopup instead initialises a popup with fixed
 * answers and opens it over the board.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Item information: the panel below the board in each of its states, and the popup.</summary>
static class InformationScene
{
    const float Line = 222;

    public static Exhibit[] Exhibits =>
    [
        new("Item information", BuildPanel, 1.5),
        new("Item popup", static () => BuildPopup("cc2"), 1.5),
        new("Generator popup", static () => BuildPopup("egen1"), 1.5),
    ];

    public static Node BuildPanel()
    {
        var pack = ResourcesPack.instance;
        var scene = new Node("Item information", Layout.Fill()) { Village.BuildHazy() };
        var game = new Game.Progress.GameState { bubblesConfig = pack.bubblesConfig, itemsPool = new() };
        var popup = new InfoPopupInit();
        scene.Add(new Node("Game", Layout.Fill()) { game, popup });
        var index = 0;

        Show(null);
        Show("dr3");
        Show("vg7", static item => item.SetLockedState(true));
        Show("dr4", static item => item.SetActiveBubble(true, 48, null));
        Show("co2");
        Show("fr5", static item => Empty((ItemContainer)item));
        // Clicks the first priced button that is live, half a second after the panel was shown;
        // the conditional call does nothing if its node has no Button.
        Show("tb5", play: static panel => panel.Node.AllBelow<PricedButton>().First(static button => button.Node.IsLive).Node.Get<Button>()?.Click());
        Show("cc2");
        Show("cc1", static item => ((ItemFiniteContainer)item).TryOpenChest());
        Show("egen1");
        return scene;

        void Show(string? code, Action<Item>? act = null, Action<InfoWindow>? play = null)
        {
            var panel = new InfoWindow();
            // Panels stack upwards from the bottom edge in the order of the calls, 218 apart: the
            // offsets are -8, -226, -444 and so on.
            scene.Add(new Node("Panel", Layout.At(0.5f, 1, 1162, 190).Move(0, -8 - index++ * (Line - 4))) { panel });
            // The index has already been raised, so ids start at 1. The first panel uses up 1
            // without an item, and "dr3" gets 2.
            var item = code is null ? null : Put(pack, code, scene, index);
            Motions.After(0.05f, () =>
            {
                panel.Init(
                    static () => { },
                    static _ => true,
                    game,
                    static _ => { },
                    panel.SetItem,
                    static _ => { },
                    static _ => { },
                    static (_, _) => { },
                    popup);
                // The item is changed before the panel receives it, so the panel opens on the
                // final state. For a null code, SetItem gets null and shows the panel without an
                // item.
                if (item is not null) act?.Invoke(item);
                panel.Show();
                panel.SetItem(item);
                if (play is not null) Motions.After(0.5f, () => play(panel));
            });
        }
    }

    /// <param name="code">The item that the popup is about.</param>
    public static Node BuildPopup(string code)
    {
        var pack = ResourcesPack.instance;
        var popup = new InfoPopupInit();
        // The callbacks stand in for the game's progress: only orders 0 and 1 pass the first one,
        // and the second returns the same two items whatever it is asked.
        popup.Init(static (_, order) => order < 2, _ => [Item("fr5"), Item("to4")], static (_, _, _) => false);
        Motions.After(0.05f, () => popup.ShowInfoForFieldItem(Item(code)));
        return new("Item popup", Layout.Fill()) { BoardScene.Build(), new Node("Popups", Layout.Fill()) { popup } };

        ItemData Item(string name) => pack.GetItemObjectByCode(name)!.currentItemData;
    }

    /// <summary>Creates an item on a hidden cell of its own.</summary>
    static Item Put(ResourcesPack pack, string code, Node scene, int id)
    {
        // The data is cloned so that changes made for one panel stay out of the resource pack. The
        // layer lies 900 to the left, which keeps the item itself out of view.
        var data = pack.GetItemObjectByCode(code)!.currentItemData.Clone();
        var (cell, item, layer) = (Cell.Build(160), Game.Board.Item.Build(data.itemType), new Node("Items", Layout.At(0, 0, 160, 160).Move(-900, 0)));
        scene.Add(layer);
        layer.Add(cell.Node);
        layer.Add(item.Node);
        cell.SetupFields(layer, layer);
        item.SetCell(cell, false);
        item.SetId(id);
        item.SetItemData(data);
        cell.SetItem(item);
        return item;
    }

    /// <summary>
    /// Ends only when the container reports no capacity left, so each reduction has to lower it.
    /// </summary>
    static void Empty(ItemContainer container)
    {
        while (container.hasCapacity) container.ReduceContainerCapacity();
    }
}
