/*
 * Drives the real game from its first field into the states that a player meets there. Each
 * scripted exhibit is a method that finds nodes below the stage's root, acts on them through the
 * host or the game's systems, and waits for the result to settle or to be caught in motion.
 * Several scripts continue others: Serve runs WaitForCustomer, which runs Grow; Finish runs Clear;
 * LookIntoBag runs Store; GoOnWithDouble runs ChooseDouble, which runs Choose. Changing an early
 * script therefore changes the start of the later ones.
 */
using Kestova.Analytics;
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Core;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The real game at its first field.</summary>
static class GameplayExhibit
{
    static readonly GameSetup firstField = new() { OnBoard = true };

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Gameplay", firstField),
        Exhibit.InGame("Gameplay on a tall screen", firstField, width: 590),
        Exhibit.InGame("Gameplay on a wide screen", firstField, width: 1920),
        Exhibit.InGame("Gameplay on a tablet", firstField, width: 960),
        Exhibit.InGame("Carrying", firstField, Carry),
        Exhibit.InGame("Storing", firstField, Store),
        Exhibit.InGame("Inventory", firstField, LookIntoBag),
        Exhibit.InGame("Customer ready", firstField, WaitForCustomer),
        Exhibit.InGame("Customer served", firstField, Serve),
        Exhibit.InGame("Level cleared", firstField, Clear),
        Exhibit.InGame("Next level", firstField, Finish),
        Exhibit.InGame("Order ready", firstField, Grow),
        Exhibit.InGame("Winnings", firstField, Win),
        Exhibit.InGame("Out of energy", firstField, Tire),
        Exhibit.InGame("Energy choice", firstField, Choose),
        Exhibit.InGame("Energy doubled", firstField, ChooseDouble),
        Exhibit.InGame("Double energy", firstField, GoOnWithDouble),
        Exhibit.InGame("Player level", firstField, Rise),
    ];

    /// <summary>Drags an item over another one.</summary>
    public static void Carry(HeadlessHost host)
    {
        var board = host.Stage.Root.GetBelow<GameBoard>()!;
        // The press is never released, so the item is still held when the picture is taken. The
        // frame between press and move lets the game see the press before the pointer travels.
        host.Press(PointOf(2, 3));
        host.Frames();
        // The offset of (14, 20) keeps the carried item from covering the target cell exactly.
        host.Move(PointOf(2, 4) + new System.Numerics.Vector2(14, 20));
        host.Wait(0.2);

        System.Numerics.Vector2 PointOf(int x, int y) => host.PointOf(board.GetCells()[x, y]!.Node);
    }

    /// <summary>Stores two items and holds a third over the inventory.</summary>
    public static void Store(HeadlessHost host)
    {
        var scene = host.Stage.Root.GetBelow<GameplayScene>()!;
        var cells = scene.board.GetCells();
        var strip = scene.inventorySmall;
        // The two cells are different from (3, 4), whose item is picked up afterwards, so none of
        // the three drags starts on a cell that was emptied here.
        foreach (var cell in (Cell[])[cells[2, 3]!, cells[4, 4]!])
        {
            host.Drag(cell.Node, strip.GetFtuePointer());
            host.Wait(1);
        }

        // From here on the pointer stays down: the third item hovers over the strip, and a caller
        // that goes on must release it first.
        host.Press(host.PointOf(cells[3, 4]!.Node));
        host.Frames();
        host.Move(host.PointOf(strip.GetFtuePointer()) + new System.Numerics.Vector2(-130, 20));
        host.Wait(0.5);
    }

    /// <summary>Buys another inventory slot.</summary>
    public static void LookIntoBag(HeadlessHost host)
    {
        Store(host);
        // Store ends with an item still held, so it has to be dropped before anything can be
        // tapped.
        host.Release();
        host.Wait(1);
        host.Tap(host.Stage.Root.Find("Bag")!);
        host.Wait(1);
        host.Tap(host.Stage.Root.Find("Next place")!);
        host.Wait(1);
    }

    /// <summary>Levels up and shows the rewards.</summary>
    public static void Rise(HeadlessHost host)
    {
        var experience = CurrencyManager.instance.expSystem;
        // Adding the whole target fills the bar whatever experience was there before.
        experience.AddExp(experience.TargetExp, silent: false);
        host.Tap(host.Stage.Root.Find("Currency bar")!.Find("Level")!);
        host.Wait(1.7);
    }

    /// <summary>Merges what the first customer wants.</summary>
    public static void Grow(HeadlessHost host)
    {
        // The opening merges form a chain in which each result is the next source: (2, 3) goes
        // onto (2, 4), that onto (3, 4), and that onto (4, 4). They rely on the first field's
        // layout and cannot be reordered.
        var cells = host.Stage.Root.GetBelow<GameBoard>()!.GetCells();
        Merge(cells[2, 3]!, cells[2, 4]!);
        Merge(cells[2, 4]!, cells[3, 4]!);
        Merge(cells[3, 4]!, cells[4, 4]!);
        // Repeats until some order card is ready: merge a pair if there is one, otherwise tap a
        // container for another item. The loop has no other exit, so the field must be able to
        // satisfy an order.
        while (!Customers(host).Any(static card => card.IsReady))
        {
            // The lookup is rebuilt on every pass because each merge or tap changes the cells.
            // Boxed items and empty cells are left out, and the rest are grouped by item code.
            var items = cells.Cast<Cell?>()
                .Where(static cell => cell?.item is ItemMerging { isBoxed: false })
                .ToLookup(static cell => cell!.item!.GetItemCode());
            // A group qualifies with two or more items of which at least one is interactable,
            // since that one has to be dragged. With no such group the result is null and the
            // container branch runs.
            if (items.FirstOrDefault(static same => same.Count() > 1 && same.Any(static cell => cell!.item!.interactable)) is { } pair)
            {
                var from = pair.First(static cell => cell!.item!.interactable)!;
                // The target may be an item that is not interactable; it only has to be another
                // cell than the source.
                Merge(from, pair.First(cell => cell != from)!);
            }
            else
            {
                host.Tap(cells.Cast<Cell?>().First(static cell => cell?.item is ItemContainer)!.Node);
                host.Wait(1);
            }
        }

        void Merge(Cell from, Cell to)
        {
            host.Drag(from.Node, to.Node);
            host.Wait(1);
        }
    }

    /// <summary>The same, and the card that tells of it has left.</summary>
    public static void WaitForCustomer(HeadlessHost host)
    {
        Grow(host);
        host.Wait(7);
    }

    /// <summary>Delivers the first customer's order.</summary>
    public static void Serve(HeadlessHost host)
    {
        WaitForCustomer(host);
        // Grow only ends once a card is ready, so First finds one unless it changed during the
        // wait.
        host.Tap(Customers(host).First(static card => card.IsReady).Node);
        host.Wait(0.4);
    }

    /// <summary>Completes all orders, so that the level can end.</summary>
    public static void Clear(HeadlessHost host)
    {
        var goals = host.Stage.Root.GetBelow<GameplayScene>()!.goalsController;
        // The goals are marked directly instead of being delivered, so the controller has to be
        // told to look at them again.
        foreach (var goal in goals.CurrentGoals) goal.Completed = true;
        goals.UpdateGoals(true);
        host.Wait(1);
    }

    public static void Finish(HeadlessHost host)
    {
        Clear(host);
        host.Tap(host.Stage.Root.Find("All clear")!);
        host.Wait(1);
        // Only a button that is running is tapped; First throws if the popup has none, which is
        // why the wait comes before it.
        host.Tap(host.Stage.Root.GetBelow<GoalsPopup>()!.Node.AllBelow<PricedButton>().First(static button => button.IsRunning).Node);
        host.Wait(1.2);
    }

    static IEnumerable<OrderCard> Customers(HeadlessHost host) => host.Stage.Root.AllBelow<OrderCard>();

    /// <summary>Taps a container without having enough energy.</summary>
    public static void Tire(HeadlessHost host)
    {
        var energy = CurrencyManager.instance.energySystem;
        // Spending exactly the stored amount empties the balance, whatever it was, before the
        // request for energy is made.
        energy.SpendEnergy(ProfileStorage.numEnergy, default, default, default);
        energy.EnergyRequest();
        host.Wait(1.5);
    }

    /// <summary>Shows the choice of double energy per tap.</summary>
    public static void Choose(HeadlessHost host)
    {
        // The mode is static and could carry over from an earlier exhibit, so it is set to Single
        // before the choice is opened.
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        CurrencyManager.instance.energySystem.SpendEnergy(12, default, default, default);
        host.Wait(1.5);
        host.Tap(host.Stage.Root.Find("Energy mode")!);
        host.Wait(1);
    }

    /// <summary>Selects double energy.</summary>
    public static void ChooseDouble(HeadlessHost host)
    {
        Choose(host);
        host.Tap(host.Stage.Root.Find("Switch")!);
        host.Wait(1);
    }

    public static void GoOnWithDouble(HeadlessHost host)
    {
        ChooseDouble(host);
        // ChooseDouble leaves its choice on screen, so this exhibit goes on from there with the
        // Escape key.
        host.PressKey(Key.Escape);
        host.Wait(0.8);
    }

    /// <summary>Shows a level that can be finished, unlimited energy and an item in the rewards box.</summary>
    public static void Win(HeadlessHost host)
    {
        var currencies = CurrencyManager.instance;
        // The player's state is built up first and given 1.5 seconds; the flight of rewards starts
        // last and gets only 0.5, so that it is caught on its way. The endless energy lasts 1800
        // seconds, which is half an hour.
        currencies.expSystem.AddExp(currencies.expSystem.TargetExp, silent: false);
        currencies.coinsSystem.AddCoins(12_400, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold);
        currencies.endlessEnergySystem.AddSeconds(1800, silent: false);
        RewardsBox.AddRewardItem("vegetable", 3, FieldGroup.CreateCommon());
        host.Wait(1.5);
        FlyingRewards.Fly(host.Stage.Root.GetBelow<GameBoard>()!.GetCells()[3, 3]!.Node, 5, [new("coins", 20), new("gems", 5), new("vg3", 1)]);
        host.Wait(0.5);
    }
}
