using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.SimulatedPlayer;

/// <summary>Performs player moves through the game's rules, and records the expected result of each in the ledger.</summary>
sealed class PlayerActions
{
    /// <summary>The seconds that a move takes, which is the maximum length of a frame.</summary>
    const double Pace = 1 / 3d;

    readonly HeadlessGame game;

    /// <summary>What the last move has brought onto the board.</summary>
    readonly List<(string Code, bool IsBubble)> arrived = [];

    /// <summary>The items that are or were in a bubble. Item views are pooled and reused.</summary>
    readonly Dictionary<Item, string> bubbles = [];

    readonly DateTime start;
    int returns, returnedEnergy;

    public PlayerActions(HeadlessGame game, GameSetup? setup = null)
    {
        this.game = game;
        Scene = game.Start(setup ?? new() { OnBoard = true }).GetBelow<GameplayScene>()!;
        start = game.Host.Stage.Clock.UtcNow;
        foreach (var (what, amount) in Count()) Ledger.Earn(what, amount);
        Rules.itemAdded += Notice;
        Currencies.gemsSystem.onGemsSpent += gems => Ledger.Spend(ItemPack.GEMS, gems);
        EnergySystem.onEnergyEarnedAnalytics += CountReturnedEnergy;
    }

    public Ledger Ledger { get; } = new();

    /// <summary>Whether each move ends by closing the popups that it has opened.</summary>
    public bool ClosesPopups { get; init; } = true;

    public GameplayScene Scene { get; }

    /// <summary>The statistics of the current level so far.</summary>
    public LevelReport Report { get; private set; } = new("");

    GameState Rules => Scene.gameState;

    GoalsController Orders => Scene.goalsController;

    static CurrencyManager Currencies => CurrencyManager.instance;

    public void Begin(string name) => Report = new(name);

    public void Do(Move move)
    {
        switch (move)
        {
            case Move.Merge(var from, var into): Merge(from, into); break;
            case Move.Feed(var from, var into): Feed(from, into); break;
            case Move.TakeOut(var container): TakeOut(container); break;
            case Move.OpenChest(var chest): Tap(chest); break;
            case Move.Collect(var item): Collect(item); break;
            case Move.Sell(var item): Sell(item); break;
            case Move.Store(var item): Store(item); break;
            case Move.Fetch(var item): Fetch(item); break;
            case Move.BuySlot: BuySlot(); break;
            case Move.TakeReward: Do(Scene.rewardsBox.Node.Get<Button>()!.Click); break;
            case Move.Recharge(var container): Do(() => container.Recharge(null)); break;
            case Move.HandOver(var order): HandOver(order); break;
            case Move.Rise: Rise(); break;
        }
    }

    void Merge(Item from, Item into)
    {
        var (data, other) = (from.itemData, into.activeData);
        var next = data.chain!.GetItemAt(data.Order + 1)!.GetItemCode();
        ItemPack[] returned = [.. ContentOf(from), .. ContentOf(into)];
        Drag(from, into);
        foreach (var pack in returned) Ledger.Earn(pack.s, pack.x);
        Ledger.Spend(data.itemCode, 2);
        Ledger.Earn(next);
        if ((data.dropsExp ?? other.dropsExp) is { s.Length: > 0 } extra) Ledger.Earn(extra.s);
        if (arrived.Contains((next, true))) Ledger.Earn(next);
    }

    /// <summary>Using an item up can give experience as a merge does, but not from a generator of energy.</summary>
    void Feed(Item from, Item into)
    {
        var data = from.itemData;
        var extra = data.itemType is ItemType.simple && into.itemData.itemType is not ItemType.energyGenerator ? data.dropsExp : null;
        Drag(from, into);
        Ledger.Spend(data.itemCode);
        if (extra is { s.Length: > 0 }) Ledger.Earn(extra.s);
    }

    void TakeOut(Item container)
    {
        var (data, energy) = (container.itemData, container.itemData.containerActivationEnergy);
        var isLast = container is ItemFiniteContainer { itemsReadyToSpawn: 1 };
        Tap(container);
        if (container is ItemAutoSpawnContainer) return;
        Report.Energy += energy;
        Ledger.Spend(ItemPack.ENERGY, energy);
        if (isLast) Ledger.Spend(data.itemCode);
        if (data.dropType is DropType.energy)
        {
            Ledger.Earn(ItemPack.ENERGY, data.consumableValue);
            return;
        }

        BookDrop(data.containerItems!.Select(static item => item.target));
        if (isLast && data.destrucionDrop)
        {
            BookDrop(data.destructionItems is { Length: > 0 } left ? left : data.containerItems!.Select(static item => item.target));
        }
    }

    void Collect(ItemConsumable item)
    {
        var (code, type, value) = (item.GetItemCode(), item.consumableType, item.consumableValue);
        Tap(item);

        // The board takes no input until the booster's wave has crossed it.
        if (type is ConsumableType.rechargeBooster) game.Host.Wait(4);
        Ledger.Spend(code);
        if (NameOf(type) is { } currency) Ledger.Earn(currency, value);
    }

    void Sell(Item item)
    {
        var data = item.itemData;
        Do(() => Scene.itemInformation.Sell(item));
        Ledger.Spend(data.itemCode);
        Ledger.Earn(ItemPack.COINS, data.GetCostCoins());
    }

    void Store(Item item) => Do(() => game.Host.Drag(item.Node, Scene.inventorySmall.Node));

    /// <summary>Opens the inventory and taps the item, which moves it to a free cell.</summary>
    void Fetch(UIInventoryItem item) => Do(() =>
    {
        game.Host.Tap(Scene.inventorySmall.Node.Find("Bag")!);
        game.Host.Wait(0.5);

        // The introduction of a new container may have taken the first tap.
        if (Scene.inventoryPopup.Node.AllBelow<InventoryTile>().FirstOrDefault(tile => tile.InventoryItem == item) is { } tile) game.Host.Tap(tile.Node);
    });

    void BuySlot()
    {
        var price = Scene.inventoryPopup.slots.SlotPrice;
        Do(() => Scene.inventoryPopup.slots.TryBuySlot());
        Ledger.Spend(ItemPack.COINS, price);
    }

    void HandOver(Goal order)
    {
        Do(() => Orders.CompleteGoal(order.id, givingStars: true));
        foreach (var target in order.goalTarget) Ledger.Spend(target.item!.GetItemCode(), target.targetAmount);
        EarnRewards(order);
    }

    /// <summary>Ends the level and turns to the orders of the next one.</summary>
    public void Finish(Level level)
    {
        Do(() =>
        {
            Rules.CompleteLevel(doubleReward: false);
            Orders.SetCurrentGoals(Rules.GetGoals());
            Orders.UpdateGoals(force: true);
        });
        EarnRewards(level);
    }

    /// <summary>Moves on to the next season's field. Items on the old field stay there.</summary>
    public void Travel()
    {
        foreach (var item in Rules.fieldItems) Ledger.Spend(item.GetItemCode());
        Scene.ShowSeason(GameState.currentSeason);
        Scene.Open();
        foreach (var item in Rules.fieldItems) Ledger.Earn(item.GetItemCode());
    }

    void Rise()
    {
        var experience = Currencies.expSystem;
        var step = experience.currentLevelReward;
        Do(experience.LevelUp);
        Ledger.Spend(Ledger.Experience, step.targetExp);
        foreach (var item in step.rewardItems) Ledger.Earn(item.GetItemCode());
    }

    /// <summary>Simulates being away from the game for a while.</summary>
    public void Wait(TimeSpan time)
    {
        returns++;
        game.Host.StayAway(time);
        Report.Waiting += time;
    }

    /// <summary>Compares the expected balances with the game's.</summary>
    public IEnumerable<string> CheckLedger() => Ledger.Check(Count());

    /// <summary>The box stands beside the board, and drops onto it what was won.</summary>
    void Drag(Item from, Item into)
    {
        var (cell, isDone) = (into.Cell, false);
        Do(() => isDone = Rules.TryMerge(cell, from));
        if (!isDone) throw new StuckException($"{from} can't be dropped onto {into}.");
        Report.Merges++;
    }

    /// <summary>The first tap selects an item, and the next one uses it.</summary>
    void Tap(Item item)
    {
        var cell = item.Cell!;
        Do(() =>
        {
            if (!item.selected) Touch(cell);
            Touch(cell);
        });
    }

    void Touch(Cell cell)
    {
        Scene.board.OnPointerDownToCell(cell);
        Scene.board.PointerUp(cell);
        Report.Taps++;
    }

    void Do(Action move)
    {
        arrived.Clear();
        move();
        game.Host.FastForward(TimeSpan.FromSeconds(Pace));
        if (ClosesPopups) game.Host.ClosePopups();
        Report.Look(Rules.cells.Cast<Cell?>().Where(static cell => cell is not null).Average(static cell => cell!.isEmpty ? 0d : 1));
    }

    void Notice(Item item)
    {
        var code = item.GetItemCode();
        arrived.Add((code, item.isItBubble));
        if (item is ItemAutoSpawnContainer container) container.onSpawnItem += (drop, _) => Ledger.Earn(drop.itemCode);
        if (!item.isItBubble) return;
        if (!bubbles.ContainsKey(item)) item.onBubbleTimerEnd += _ => Burst(item);
        bubbles[item] = code;
    }

    /// <summary>The item in the bubble is lost, and something small takes its place.</summary>
    void Burst(Item item)
    {
        Ledger.Spend(bubbles[item]);
        if (Rules.bubblesConfig.DropItemID is { } left) Ledger.Earn(CodeOf(left.GetChainName(), left.order));
    }

    /// <summary>The drop is random, but must be exactly one item that the container can give.</summary>
    void BookDrop(IEnumerable<ItemObject?> possible)
    {
        var index = arrived.FindIndex(item => possible.Any(drop => drop?.GetItemCode() == item.Code));
        if (index < 0) return;
        Ledger.Earn(arrived[index].Code);
        arrived.RemoveAt(index);
    }

    void EarnRewards(RewardedStep step)
    {
        Ledger.Earn(Ledger.Experience, step.rewardsExp);
        foreach (var reward in step.rewardsData) Ledger.Earn(reward);
    }

    /// <summary>
    /// Bounds the regenerated energy by the elapsed time, since only the game knows when the next unit is due. A returning player gets up
    /// to a second extra.
    /// </summary>
    void CountReturnedEnergy(int amount, bool isFree, bool isFromAds, bool hasReturned)
    {
        if (!hasReturned) return;
        var possible = 1 + (int)(((game.Host.Stage.Clock.UtcNow - start).TotalSeconds + returns) / EnergySystem.TARGET_TIME_SEC);
        var booked = Math.Min(amount, possible - returnedEnergy);
        returnedEnergy += booked;
        Ledger.Earn(ItemPack.ENERGY, booked);
    }

    string CodeOf(string? chainName, int order) => Array.Find(Rules.chains, chain => chain.chainName == chainName)!.GetItemAt(order)!.GetItemCode();

    /// <summary>The items already put into a partly charged container.</summary>
    static List<ItemPack> ContentOf(Item item) => item is ItemChargeableContainer { fillData: var content } ? content.GetAllFilledItems() : [];

    static string? NameOf(ConsumableType type) => type switch
    {
        ConsumableType.coins => ItemPack.COINS,
        ConsumableType.gems => ItemPack.GEMS,
        ConsumableType.energy => ItemPack.ENERGY,
        ConsumableType.experience => Ledger.Experience,
        _ => null,
    };

    Dictionary<string, int> Count()
    {
        var held = new Dictionary<string, int>
        {
            [ItemPack.COINS] = Currencies.coinsSystem.balance,
            [ItemPack.GEMS] = Currencies.gemsSystem.balance,
            [ItemPack.ENERGY] = ProfileStorage.numEnergy,
            [Ledger.Experience] = Currencies.expSystem.curExp,
        };
        foreach (var cell in Rules.cells)
        {
            if (cell?.item is { } item) Add(item.GetItemCode());
        }

        foreach (var item in Rules.GetRewardBoxItems().Concat(Rules.gameStateSave.Inventory)) Add(CodeOf(item.chainName, item.order));
        return held;

        void Add(string code) => held[code] = held.GetValueOrDefault(code) + 1;
    }
}
