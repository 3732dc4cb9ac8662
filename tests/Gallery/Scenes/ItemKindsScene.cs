using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Each kind of item in each of its states, as the board shows it.</summary>
static class ItemKindsScene
{
    const int Columns = 6;
    const float Side = 166, Line = 248;

    public static Node Build()
    {
        CurrencyManager.Init();
        var pack = ResourcesPack.Load();
        pack.Init();
        var scene = new Node("Item kinds", Layout.Fill()) { new Panel(new() { Top = "#F9D9A6", Bottom = "#EFC283" }) };
        var place = 0;

        Show("Free", "vg3");
        Show("Lifted", "vg4", static item => item.Pop(true));
        Show("Locked", "vg5", static item => item.SetLockedState(true));
        Show("Wanted", "vg2", static item => item.SetGoalCheck(true));
        Show("Last level", "vg7");
        Show("Last, wanted", "vg7", static item => item.SetGoalCheck(true));

        Show("In a bubble", "dr4", static item => item.SetActiveBubble(true, 60, null));
        Show("Boxed", "fr2", isBoxed: true);
        Show("Boxed", "vg1", isBoxed: true);
        Show("Merged", "dr5", static item => item.AppearFromMerge());
        Show("Hinted", "dr1", static item => item.SetSuggestedMerge(true, null));
        Show("Selected", "dr2", static item => item.Select(true, default));

        Show("Container", "fr5");
        Show("Double energy", "fr5", static item => ((IEnergyConsumption)item).OnEnergyConsumptionChanged(EnergyConsumptionMode.Double));
        Show("Recharging", "fr6", static item => Empty((ItemContainer)item));
        Show("Locked", "fr4", static item => item.SetLockedState(true));
        Show("Predictable", Of(ItemType.containerPredictable));
        Show("By itself", Of(ItemType.autoSpawnContainer));

        Show("Experience", "xp2");
        Show("Energy", "en2");
        Show("Coins", "co3");
        Show("Gems", "ge1");
        Show("Recharges", Of(ItemType.consumable, ConsumableType.rechargeBooster));
        Show("Booster", Of(ItemType.targetBooster));

        Show("Chest", "cc1");
        Show("Opening", "cc2", static item => ((ItemFiniteContainer)item).TryOpenChest());
        Show("Season chest", Of(ItemType.stimulusChest));
        Show("To be filled", Of(ItemType.chargeContainer));
        Show("Generator", Of(ItemType.energyGenerator));
        Show("Rewards", Of(ItemType.rewardsBox), static item => ((ItemRewardsBox)item).UpdateHaloAnimationVisiblity());
        return scene;

        string? Of(ItemType kind, ConsumableType? consumable = null) => Array.Find(
            pack.runtimeItemObjects,
            item => item.currentItemData.itemType == kind && !item.isLocked && (consumable is null || item.currentItemData.consumableType == consumable))?.GetItemCode();

        void Show(string title, string? code, Action<Item>? act = null, bool isBoxed = false)
        {
            var (row, column) = Math.DivRem(place++, Columns);
            var cell = Cell.Build(Side);
            var layer = new Node("Items", Layout.Size(Side, Side));
            scene.Add(new Node(title, Layout.At(0, 1, Side, Side).Move(52 + column * (Side + 28), -60 - row * Line))
            {
                new Panel((row + column) % 2 == 0 ? Surfaces.LightCell : Surfaces.DarkCell),
                cell.Node,
                layer,
                new Node("Title", new(default, new(1, 0), new(0.5f, 1), new(0, -4), new(40, 44))) { new Label(Theme.Faint, title) },
            });
            if (pack.GetItemObjectByCode(code) is not { } found) return;
            cell.SetupFields(layer, layer);
            var data = isBoxed ? found.currentItemData.CloneAsBoxed(found) : found.currentItemData.Clone();
            var item = Item.Build(data.itemType);
            layer.Add(item.Node);
            item.SetCell(cell, false);
            item.SetId(place);
            item.SetItemData(data);
            cell.SetItem(item);
            ((ItemMerging)item).Show();
            Motions.After(0.1f, () => act?.Invoke(item));
        }
    }

    static void Empty(ItemContainer container)
    {
        while (container.hasCapacity) container.ReduceContainerCapacity();
    }
}
