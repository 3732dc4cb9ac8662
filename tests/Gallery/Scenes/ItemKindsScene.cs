/*
 * Shows items of many kinds and states in a grid of titled cells. Each Show call takes the next
 * place, builds a cell there, has Put set up the item and applies the state a moment later. Put is
 * also open to the rest of the assembly. The order of the calls is the order on the page, so an
 * inserted call shifts those after it.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Each kind of item in each of its states, as the board shows it.</summary>
static class ItemKindsScene
{
    const int Columns = 5;
    /// <summary>
    /// An enlarged cell measures 160 * 1.2 = 192, so a Column of 232 leaves a gap of 40, and a Line
    /// of 340 leaves room for the title below.
    /// </summary>
    const float Side = 160, Size = 1.2f, Column = 232, Line = 340;

    public static Exhibit[] Exhibits => [new("Item kinds", Build, 0.45)];

    public static Node Build()
    {
        var pack = ResourcesPack.instance;
        var scene = new Node("Item kinds", Layout.Fill()) { new Panel(new() { Top = "#F9D9A6", Bottom = "#EFC283" }) };
        var index = 0;

        Show("Free", "vg3");
        Show("Lifted", "vg4", static item => item.Pop(true));
        Show("Locked", "vg5", static item => item.SetLockedState(true));
        Show("Wanted", "vg2", static item => item.SetGoalCheck(true));
        Show("Last level", "vg7");

        Show("In a bubble", "dr4", static item => item.SetActiveBubble(true, 60, null));
        Show("Boxed", "fr2", isBoxed: true);
        Show("Merged", "dr5", static item => item.AppearFromMerge());
        Show("Hinted", "dr1", static item => item.SetSuggestedMerge(true, null));
        Show("Selected", "dr2", static item => item.Select(true, default));

        Show("Container", "fr5");
        Show("Doubled", "fr5", static item => ((IEnergyConsumption)item).OnEnergyConsumptionChanged(EnergyConsumptionMode.Double));
        Show("Recharging", "fr6", static item => Empty((ItemContainer)item));
        Show("Locked", "fr4", static item => item.SetLockedState(true));
        Show("Predictable", "fr7", kind: ItemType.containerPredictable);
        Show("By itself", "fr4", kind: ItemType.autoSpawnContainer);

        Show("Experience", "xp2");
        Show("Energy", "en2");
        Show("Coins", "co3");
        Show("Gems", "ge1");
        Show("Booster", "bs1");

        Show("Chest", "cc1");
        Show("Opening", "cc2", static item => ((ItemFiniteContainer)item).TryOpenChest());
        Show("Season chest", "cstep");
        Show("To be filled", "gch1", kind: ItemType.chargeContainer);
        Show("Generator", "egen1");
        // The cast depends on the kind argument: the type is replaced before the item is built, so
        // Put creates a rewards box instead of what "cc3" would give.
        Show("Rewards", "cc3", static item => ((ItemRewardsBox)item).UpdateHaloAnimationVisiblity(), kind: ItemType.rewardsBox);
        return scene;

        void Show(string title, string? code, Action<Item>? act = null, bool isBoxed = false, ItemType? kind = null)
        {
            // The sixth call has index 5, which gives row 1 and column 0, and so a position of
            // (76, -400). The sum of row and column picks the light or dark panel, like a
            // chessboard.
            var (row, column) = Math.DivRem(index++, Columns);
            var cell = Cell.Build(Side);
            var layer = new Node("Items", Layout.Size(Side, Side));
            var holder = new Node(title, Layout.At(0, 1, Side, Side).WithPivot(0.5f, 0.5f).Move(76 + column * Column, -60 - row * Line))
            {
                new Panel((row + column) % 2 == 0 ? Surfaces.LightCell : Surfaces.DarkCell),
                cell.Node,
                layer,
                new Node("Title", new(default, new(1, 0), new(0.5f, 1), new(0, -4), new(40, 44))) { new Label(Theme.Faint, title) },
            };
            holder.Scale = new(Size);
            scene.Add(holder);
            // An unknown code leaves a titled, empty cell, and its place in the grid stays taken.
            if (pack.GetItemObjectByCode(code) is not { } found) return;
            var data = isBoxed ? found.currentItemData.CloneAsBoxed(found) : found.currentItemData.Clone();
            // The type is written to the clone, not to the pack's data, and must be set before
            // Put, which builds the item from it.
            data.itemType = kind ?? data.itemType;
            cell.SetupFields(layer, layer);
            var item = Put(data, cell, index);
            // The state is applied 0.1 seconds later, once the item stands on its cell. A null
            // action changes nothing.
            Motions.After(0.1f, () => act?.Invoke(item));
        }
    }

    /// <summary>Puts an item on a cell as the rules of the game do.</summary>
    internal static Item Put(ItemData data, Cell cell, int id)
    {
        // The cell needs SetupFields beforehand, because the item is added to its bottomField.
        // Cell and item are linked in both directions, and Show comes last, when the data is in
        // place. The cast requires a type that builds an ItemMerging.
        var item = Item.Build(data.itemType);
        cell.bottomField.Add(item.Node);
        item.SetCell(cell, true);
        item.SetId(id);
        item.SetItemData(data);
        cell.SetItem(item);
        ((ItemMerging)item).Show();
        return item;
    }

    /// <summary>
    /// Drains the container until it reports no capacity, then starts its timer with 40 percent of
    /// the recharge time: 100 would give 40.
    /// </summary>
    static void Empty(ItemContainer container)
    {
        while (container.hasCapacity) container.ReduceContainerCapacity();
        container.StartCapacityTimerRoutine(container.rechargeTime * 0.4f);
    }
}
