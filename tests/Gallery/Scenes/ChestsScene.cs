/*
 * Puts real board items into chosen states on a grid, and opens container popups over the sample
 * board. Build calls Show once per state: it clones the item's data, lets the caller change it,
 * builds the item into a cell of its own and acts on it shortly after. Open and Feed are the usual
 * actions, for chests and for chargeable containers. The popup exhibits share WithPopups and open
 * their popup after a short delay.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Chests and chargeable containers in all their states, and the popups that show their contents.</summary>
static class ChestsScene
{
    const int Columns = 4;
    /// <summary>
    /// Size enlarges a holder around its centre: 160 * 1.5 = 240, which leaves 50 between
    /// neighbours in a Column of 290.
    /// </summary>
    const float Side = 160, Size = 1.5f, Column = 290, Line = 400;

    public static Exhibit[] Exhibits =>
    [
        new("Chests", Build, 1.7),
        new("New container", BuildNewContainer, 3),
        new("Drops", BuildDrops, 1.5),
        new("Container drops", BuildWishes, 1.5),
    ];

    public static Node Build()
    {
        var pack = ResourcesPack.instance;
        var scene = new Node("Chests", Layout.Fill()) { new Panel(new() { Top = "#F9D9A6", Bottom = "#EFC283" }) };
        var index = 0;

        Show("Closed", "cc1", static item => ((ItemFiniteContainer)item).TryReminderAnimation());
        Show("Just opening", "cc2", static item => ((ItemFiniteContainer)item).TryOpenChest());
        Show("Nearly open", "cc3", static item => Open(item, 3000));
        Show("Open", "cc1", static item => Open(item, 600));

        // The change sets the activation energy before the item is built, while opening the chest
        // is an action on the finished item.
        Show("Open, for energy", "cc2", static item => Open(item, 1800), data => data.containerActivationEnergy = 1);
        Show("Locked", "cc3", static item => item.SetLockedState(true));
        Show("In a bubble", "cc2", static item => item.SetActiveBubble(true, 60, null));
        Show("Season chest", "cstep");

        Show("Wants one thing", "egen1");
        Show("Partly fed", "egen1", static item => Feed(item, "gch1"));
        Show("Getting ready", "egen1", static item => Feed(item, "gch1", "gch1", "gch1"));
        // Fed the same three things as the one before, but with an unlock time of 0 there is
        // nothing left to wait for.
        Show("Full of energy", "egen1", static item => Feed(item, "gch1", "gch1", "gch1"), data => data.timeToUnlock = 0);

        Show("Wants three things", "fr5", change: Mill);
        Show("Wants two of them", "fr5", static item => Feed(item, "vg3"), Mill);
        Show("Filled", "fr5", static item => Feed(item, "vg3", "dr3", "dr3", "tb2"), Mill);
        Show("Resting", "fr5", static item => Feed(item, "vg3", "dr3", "dr3", "tb2"), data =>
        {
            Mill(data);
            data.timeToUnlock = 60;
        });
        return scene;

        // Turns the data into a container that wants four pieces of three kinds: one vg3, two dr3
        // and one tb2. Feeding only vg3 therefore leaves two kinds open, and the list "vg3, dr3,
        // dr3, tb2" fills it.
        void Mill(ItemData data)
        {
            (data.itemType, data.dropType, data.containerActivationEnergy, data.numberOfFills) = (ItemType.chargeContainer, DropType.item, 1, -1);
            data.fillParameters = [new("vg3", 1), new("dr3", 2), new("tb2", 1)];
        }

        void Show(string title, string code, Action<Item>? act = null, Action<ItemData>? change = null)
        {
            // Four to a row: index 5 is row 1, column 1, at x = 106 + 290 = 396 and y = -110 - 400
            // = -510.
            var (row, column) = Math.DivRem(index++, Columns);
            var (cell, layer) = (Cell.Build(Side), new Node("Items", Layout.Size(Side, Side)));
            var holder = new Node(title, Layout.At(0, 1, Side, Side).WithPivot(0.5f, 0.5f).Move(106 + column * Column, -110 - row * Line))
            {
                new Panel((row + column) % 2 == 0 ? Surfaces.LightCell : Surfaces.DarkCell),
                cell.Node,
                layer,
                new Node("Title", new(default, new(1, 0), new(0.5f, 1), new(0, -12), new(30, 40))) { new Label(Theme.Faint with { Size = 24 }, title) },
            };
            holder.Scale = new(Size);
            scene.Add(holder);
            cell.SetupFields(layer, layer);
            // The same code appears several times with different changes, so each holder needs its
            // own copy; changing the pack's data would alter the others too.
            var data = pack.GetItemObjectByCode(code)!.currentItemData.Clone();
            change?.Invoke(data);
            // Comes after the change, because Mill also sets itemType, and that decides which
            // class is built. Feed's cast relies on it.
            var item = Item.Build(data.itemType);
            layer.Add(item.Node);
            item.SetCell(cell, false);
            // The index was already raised above, so ids run from 1 and differ between items. Open
            // sets its timer under this id.
            item.SetId(index);
            item.SetItemData(data);
            cell.SetItem(item);
            ((ItemMerging)item).Show();
            // The action waits until the item has its cell, id and data and has been shown, and
            // until the scene is built.
            Motions.After(0.1f, () => act?.Invoke(item));
        }
    }

    public static Node BuildNewContainer()
    {
        var popup = new NewContainerPopupInit();
        popup.Init([]);
        // Show is delayed so that the popup is in the tree by then: WithPopups adds it only below.
        Motions.After(0.05f, () => popup.Show("toaster", FieldGroup.CreateSeasons(0), 3, fromMerge: false, runtime: true));
        return WithPopups(popup);
    }

    public static Node BuildDrops()
    {
        var pack = ResourcesPack.instance;
        var popup = new DropsListPopupInit();
        Motions.After(0.05f, () => popup.Show(pack.GetItemObjectByCode("cc3")!.currentItemData, 0));
        return WithPopups(popup);
    }

    public static Node BuildWishes()
    {
        var pack = ResourcesPack.instance;
        var popup = new ChargeableContainerDropPopupInit();
        var data = pack.GetItemObjectByCode("fr5")!.currentItemData.Clone();
        // The wishes are set on a clone, so the pack's own fr5 stays as it is.
        data.fillParameters = [new("vg3", 1), new("dr3", 2), new("tb2", 1)];
        Motions.After(0.05f, () => popup.Show(data, null));
        return WithPopups(popup);
    }

    /// <summary>
    /// The opener gets a layer after the board, so that its popup covers the board.
    /// </summary>
    static Node WithPopups(Component opener) => new("Popups", Layout.Fill()) { BoardScene.Build(), new Node("Popups", Layout.Fill()) { opener } };

    /// <summary>
    /// Only for chests, as the cast fails for other items. The timer must be set before Restore,
    /// which has the chest take up its state from it.
    /// </summary>
    static void Open(Item item, int secondsAgo)
    {
        TimerManager.SetTimer(item.id, secondsAgo);
        ((ItemFiniteContainer)item).Restore();
    }

    static void Feed(Item item, params string[] codes)
    {
        // One call adds one piece, so a thing that is wanted twice must be listed twice.
        foreach (var code in codes) ((ItemChargeableContainer)item).TryAddFill(code);
    }
}
