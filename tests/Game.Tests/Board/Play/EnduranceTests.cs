using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A player who does whatever a finger can do, in any order and at any moment, and must never find the board in disorder.</summary>
public sealed class EnduranceTests : PlayingFixture
{
    const int Actions = 20_000;

    const int Places = 5;

    /// <summary>Above it wait the customers, who would take items away.</summary>
    const float Top = 1000;

    /// <summary>Something of every kind, with holes, locks and boxes.</summary>
    const string Field = """
        fr3 fr3 fr4 vg1 B:vg3 B:dr2 B:to3 / to4 . to5 vg1 L:vg2 B:vg4 B:fr4 / cc1 . cc2 cstep L:vg3 . B:dr5
        / egen1 gch1 gch1 . . . # / tb6 tb1 vg1 dr5 . . . / bs1 en2 ge2 xp1 co1 . # / en3 . . bs2 ge3 L:fr3 L:cc1
        / dr4 dr4 . tb5 tb5 L:to4 B:cc2 / # fr1 fr1 fr2 L:fr4 B:bs1 B:vg6
        """;

    static readonly string[] gifts = ["fr1", "to1", "vg1", "vg2", "dr1", "tb1", "gch1", "cc1", "cc2", "cstep", "egen1", "tb6", "bs1", "bs2", "ge3", "en3", "to5", "xp1", "ge1"];

    readonly (int Weight, string Name, Action Do)[] actions;
    readonly Queue<string> last = [];
    readonly Queue<string> past = [];
    readonly List<UIInventoryItem> stored = [];
    Chance luck = new(1);
    Belongings belongings = null!;
    string? failure, reward;
    int lastPlaces;

    public EnduranceTests() : base(keepsData: true)
    {
        Log.Written += Hear;
        actions =
        [
            (200, "tap", () => Tap(PointOf(AnyItem()))),
            (200, "tap again", () => Tap(PointOf(Selected))),
            (300, "merge", Merge),
            (100, "drag", () => Drag(PointOf(AnyItem()), PointOf(AnyCell()))),
            (20, "drag outside", () => Drag(PointOf(AnyItem()), AnyPoint())),
            (50, "press", () => Host.Press(AnyPoint() with { Y = luck.Range(-20f, Top) })),
            (50, "move", () => Host.Move(AnyPoint())),
            (50, "release", Host.Release),
            (60, "panel", PressPanel),
            (20, "store", Store),
            (10, "take", () => Take(false)),
            (10, "drag from the inventory", () => Take(true)),
            (30, "gift", Give),
            (40, "open the box", () => Tap(PointOf(Scene.rewardsBox.Node))),
            (10, "wait", () => Pass(luck.Range(0.1f, 0.33f), luck.Range(1, 20))),
            (10, "leave", () => Leave(TimeSpan.FromSeconds(luck.Range(0, 100)))),
            (5, "leave for long", () => Leave(TimeSpan.FromHours(luck.Range(0, 100)))),
            (5, "change the clock", () => Host.Time.SetWallClock(Host.Time.GetUtcNow() + TimeSpan.FromHours(luck.Range(-1f, 50f)))),
            (5, "energy", () => ContainerDataStorage.EnergyConsumptionMode = (EnergyConsumptionMode)luck.Range(1, 3)),
            (5, "popup", () => OpenedPopupTracker.PopupOpened(Scene.Bars, luck.Range(0, 2) == 0)),
            (5, "close popup", OpenedPopupTracker.PopupHidden),
            (1, "restart", () => StartAgain(isKilled: false)),
            (1, "restart after a kill", () => StartAgain(isKilled: true)),
        ];
    }

    /// <summary>More of them find rarer faults; SEEDS="6 7 8" tries others.</summary>
    public static TheoryData<int> Seeds => [.. (Environment.GetEnvironmentVariable("SEEDS") ?? "1 2 3 4 5").Split(' ').Select(int.Parse)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NothingBreaksTheRules(int seed)
    {
        var done = 0;
        luck = new((ulong)seed);
        try
        {
            belongings = new();
            Prepare();
            for (; done < Actions; done++)
            {
                if (done % 1000 == 0) Refill();
                var choice = luck.Range(0, actions.Sum(static action => action.Weight));
                var (_, name, act) = actions.First(action => (choice -= action.Weight) < 0);
                last.Enqueue(name);
                if (last.Count > 10) last.Dequeue();
                act();
                Pass();
                if (done % 100 == 99) Rest();
            }
        }
        catch (Exception exception)
        {
            throw new InvalidOperationException($"Seed {seed}, action {done}: {exception.Message} The last actions: {string.Join(", ", last)}. {Items}", exception);
        }
    }

    public override void Dispose()
    {
        Log.Written -= Hear;
        base.Dispose();
    }

    /// <summary>Makes the kinds of items that the game's own content has no use for yet.</summary>
    protected override void ChangeContent(ResourcesPack pack)
    {
        var drops = Data("fr4").containerItems;
        Change("to4", static item => item.itemType = ItemType.containerPredictable);
        Change("to5", static item => item.itemType = ItemType.autoSpawnContainer);
        Change("cc1", item => (item.destrucionDrop, item.destructionItems) = (true, [pack.GetItemObjectByCode("co1")]));
        Change("cc2", static item => item.itemType = ItemType.finiteContainerPredictable);
        Change("tb6", item => Feed(item, ItemType.chargeContainer, 2));
        Change("dr5", item => Feed(item, ItemType.chargeContainerPredictable, -1));
        Change("en3", static item => (item.consumableType, item.consumableValue) = (ConsumableType.rechargeBooster, 1800));
        Change("bs2", static item => item.boosterType = BoosterType.wildcard);
        Change("ge3", static item => (item.itemType, item.boosterType) = (ItemType.targetBooster, BoosterType.divider));

        ItemData Data(string code) => pack.GetItemObjectByCode(code)!.currentItemData;

        void Change(string code, Action<ItemData> change) => change(Data(code));

        void Feed(ItemData item, ItemType kind, int fills)
        {
            (item.itemType, item.fillParameters, item.numberOfFills, item.dropType) = (kind, [new("vg1", 2), new("tb1", 1)], fills, DropType.item);
            (item.chargeData, item.containerItems, item.timeToUnlock, item.containerCooldown) = (new(2, 3), drops, 30, 60);
        }
    }

    Cell[] Cells => [.. Board.GetCells().OfType<Cell>()];

    Cell Selected => Board.GetCells()[Board.selectedCellCoordinates.x, Board.selectedCellCoordinates.y] ?? AnyCell();

    string Picture => $"{Items} + {string.Join(" ", stored.Select(static item => item.ItemData!.itemCode))} + {string.Join(" ", RewardsBox.GetMainFieldRewards().items.Select(static item => $"{item.chainName}{item.order}"))}";

    Cell AnyCell() => Any(Cells);

    Cell AnyItem() => Any([.. Cells.Where(static cell => !cell.isEmpty)]);

    Vector2 AnyPoint() => new(luck.Range(-20f, 740f), luck.Range(-20f, 1300f));

    T Any<T>(T[] from) => from[luck.Range(0, from.Length)];

    void Tap(Vector2 point)
    {
        Host.Press(point);
        if (luck.Range(0, 2) == 0) Pass();
        Host.Release();
    }

    void Drag(Vector2 from, Vector2 to)
    {
        Host.Press(from);
        Pass();
        Host.Move(Vector2.Lerp(from, to, 0.5f));
        Pass();
        Host.Move(to);
        Pass();
        Host.Release();
    }

    /// <summary>Does what a sensible player would.</summary>
    void Merge()
    {
        for (var tries = 0; tries < 10; tries++)
        {
            var from = AnyItem();
            if (Array.FindAll(Cells, to => to != from && to.item is { } other && Fit(from.item!, other)) is not { Length: > 0 } targets) continue;
            Drag(PointOf(from), PointOf(Any(targets)));
            return;
        }
    }

    static bool Fit(Item one, Item other) =>
        one is { interactable: true, isItBubble: false } && other is { isBoxed: false, isItBubble: false }
        && (other.itemData.CompareChainAndOrder(one.itemData)
            || (one is ItemTargetBooster booster && booster.CanApply(other))
            || (other as ItemChargeableContainer)?.fillData.data?.Exists(wish => wish.item.s == one.GetItemCode()) is true);

    void PressPanel()
    {
        if (Scene.Information.AllBelow<PricedButton>().Where(static button => button.Node.IsLive).ToArray() is { Length: > 0 } buttons) Tap(PointOf(Any(buttons).Node));
    }

    bool Fits(Item item) => stored.Count < Places && item is { interactable: true, isItBubble: false } and not ItemFiniteContainer { openInProgress: true };

    void Store()
    {
        var item = AnyItem().item!;
        if (Fits(item) && !Stage.Pointer.IsDown) Board.PlaceItemToInventory(item, luck.Range(0, stored.Count + 1), alreadyCreated: false);
    }

    void Take(bool isDragged)
    {
        if (stored.Count == 0 || (isDragged && (Stage.Pointer.IsDown || OpenedPopupTracker.anyPopupsOpened))) return;
        var place = luck.Range(0, stored.Count);
        if (isDragged)
        {
            Host.Press(new(2, 2));
            Pass();
        }

        if (!Board.CreateFromInventory(stored[place], isDragged ? place : -1, default).wasCreated) return;
        stored.RemoveAt(place);
        if (!isDragged) return;
        Host.Move(luck.Range(0, 4) == 0 ? AnyPoint() : PointOf(AnyCell()));
        Pass();
        Board.PointerUp(Stage.Pointer.Over?.GetAbove<Cell>());
        Host.Release();
    }

    void Give()
    {
        var item = ResourcesPack.instance.GetItemObjectByCode(Any(gifts))!.currentItemData;
        if (RewardsBox.GetMainFieldRewards().items.Count < 10) RewardsBox.AddRewardItem(item.ChainName, item.Order, item.fieldGroup);

        // The disk may have it before anything else that happens in this frame.
        Check();
    }

    void Leave(TimeSpan time)
    {
        Stage.Application.Pause(true);
        Check();
        Host.Time.Advance(time);
        Stage.Application.Pause(false);
    }

    /// <summary>The program ends and is started again, on what it has saved.</summary>
    void StartAgain(bool isKilled)
    {
        Pass();
        if (isKilled) Stage.Settings.Save();
        else Leave(default);

        var before = Picture;
        Restart(TimeSpan.FromSeconds(luck.Range(0, 1000)), isKilled);
        Start();
        Prepare();
        Show(Field);
        foreach (var item in Scene.gameState.InitInventory())
        {
            stored.Add(new(item));
            item.ReturnToPool();
        }

        var isSame = isKilled ? past.Contains(Picture) : Picture == before;
        if (!isSame) throw new InvalidOperationException($"The board was [{before}] before the restart, and is [{Picture}] now.");
        var found = Look();
        if (!isKilled && found.IsLessThan(belongings)) throw new InvalidOperationException("Something has lost what it held.");
        belongings = found;
    }

    /// <summary>Does what belongs to the screen around the board.</summary>
    void Prepare()
    {
        Stage.Chance = new((ulong)luck.Range(0, int.MaxValue));
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        stored.Clear();
        Scene.rewardsBox.SetupCurrentFieldGroup(FieldGroup.CreateSeasons(0));
        Scene.rewardsBox.dropItem += (item, _, _) => reward = ResourcesPack.instance.GetItemData(item.chainName, item.order)!.itemCode;
        Board.moveToInventory += (item, place) => stored.Insert(Math.Clamp(place, 0, stored.Count), new(item));
        Board.tryAddForSmallInventory = item =>
        {
            if (!Fits(item)) return false;
            stored.Add(new(item));
            Board.PlaceItemToInventory(item, stored.Count - 1, alreadyCreated: true);
            return true;
        };
    }

    void Refill()
    {
        Scene.gameState.gameStateSave.DeleteFieldSave();
        Show(Field);
        belongings = Look();
        ProfileStorage.numEnergy = 10_000;
        CurrencyManager.instance.gemsSystem.AddGems(1000, default, default);
        DataStorage.Save(true);
        Pass(0.1, 10);
    }

    void Pass(double seconds = 1 / 60.0, int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            Host.Time.Advance(TimeSpan.FromSeconds(seconds));
            Stage.Frame();
            Check();
        }
    }

    /// <summary>What must hold at any moment.</summary>
    void Check()
    {
        if (failure is not null) throw new InvalidOperationException(failure);
        var now = Look();
        if (now.CompareWith(belongings, reward) is { } fault) throw new InvalidOperationException(fault);
        (belongings, reward) = (now, null);
        var places = new HashCode();
        foreach (var cell in Board.GetCells()) places.Add(cell?.item?.id);
        places.Add(RewardsBox.GetMainFieldRewards().items.Count);
        if (lastPlaces == (lastPlaces = places.ToHashCode())) return;
        past.Enqueue(Picture);
        if (past.Count > 100) past.Dequeue();
    }

    Belongings Look()
    {
        var found = new Belongings();
        foreach (var cell in Board.GetCells())
        {
            if (cell?.item is not { } item) continue;
            if (item.Cell != cell || !item.isAlive) throw new InvalidOperationException($"{cell} has {item}, which stands at {item.Cell}.");
            found.Add(item);
        }

        foreach (var item in Scene.gameState.fieldItems)
        {
            if (item.Cell is null) found.Add(item);
        }

        foreach (var item in stored) found.Add(item.ItemID, belongings.Find(item.ItemID) ?? new(item.ItemData!.itemCode));
        return found;
    }

    /// <summary>Lets everything come to rest, and looks closely.</summary>
    void Rest()
    {
        Host.Release();
        Pass();
        while (OpenedPopupTracker.anyPopupsOpened) OpenedPopupTracker.PopupHidden();
        Board.ClearSuggestedMerge();
        Pass(0.1, 30);
        Assert.False(Board.dragging);
        foreach (var cell in Cells)
        {
            if (cell.item is not { } item || Stage.Tweens.IsMoving(item.Node)) continue;
            Assert.True(cell.bottomField == item.Node.Parent, $"{item} stands in {item.Node.Parent}.");
            Assert.True(Vector2.Distance(cell.Node.WorldPosition, item.Node.WorldPosition) < 0.001f, $"{item} is not at home: {item.Node.Position} for {cell.Node.Position}.");
            Assert.True(item.Node.Scale == Vector2.One, $"{item} has the wrong size: {item.Node.Scale}.");
        }

        Assert.InRange(Stage.Tweens.Count, 0, 100);
        Assert.InRange(Stage.Routines.Count, 0, 50);
        Assert.InRange(Stage.Root.AllBelow<Component>().Count, 0, 5000);

        // Something may have happened in the very last frame, and the save follows in the next one.
        if (FindUnsaved().Length > 0) Pass();
        if (FindUnsaved() is { Length: > 0 } unsaved) throw new InvalidOperationException($"The board and its save differ in {unsaved}.");
    }

    /// <summary>Tells in what the board and the inventory differ from what the next start would find.</summary>
    string FindUnsaved()
    {
        var saved = new GameStateSave(Scene.gameState.gameStateSave.questIdx);
        saved.Load();
        var differences = Cells.Where(static cell => !cell.isEmpty).Select(static cell => Describe(new(cell.item!))).ToHashSet();
        differences.SymmetricExceptWith(saved.field.Select(Describe));
        if (!stored.Select(static item => item.ItemID).SequenceEqual(saved.Inventory.Select(static item => item.id))) differences.Add("the inventory");
        return string.Join(", ", differences);

        static string Describe(ItemDataSave item) => $"{item.coordinates.x};{item.coordinates.y} {item.id} {item.chainName}{item.order} {item.itemType} {item.isLocked} {item.isItBubble}";
    }

    void Hear(LogLine line)
    {
        if (line.Level is LogLevel.Error) failure ??= line.ToString();
    }
}
