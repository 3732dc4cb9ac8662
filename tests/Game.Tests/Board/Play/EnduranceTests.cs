/*
 * Plays thousands of weighted random actions on a crowded field and checks the rules after every
 * frame. NothingBreaksTheRules picks an action, runs it and calls Pass, which moves the time, runs
 * a frame and calls Check; Rest adds stricter checks once things are still. The shared snapshot
 * holds what the items had at the last check, so a loss or an unexplained gain shows in the frame
 * where it happens. All chance comes from luck, which is seeded per run, so a seed repeats its
 * failure as long as the order of draws stays the same. Adding, removing or reordering actions
 * therefore changes what each seed plays.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A random player who uses every gesture in any order; the board must stay consistent.</summary>
public sealed class EnduranceTests : PlayingFixture
{
    /// <summary>
    /// Per seed this gives 20 fresh fields, one for every 1000 actions, and 200 rests.
    /// </summary>
    const int Actions = 20_000;

    /// <summary>Touches stay below this line, since the orders above it would take items away.</summary>
    const float Top = 1000;

    /// <summary>Something of every kind, with holes, locks and boxes.</summary>
    const string Field = """
        fr3 fr3 fr4 vg1 B:vg3 B:dr2 B:to3 / to4 . to5 vg1 L:vg2 B:vg4 B:fr4 / cc1 . cc2 cstep L:vg3 . B:dr5
        / egen1 gch1 gch1 . . . # / tb6 tb1 vg1 dr5 . . . / bs1 en2 ge2 xp1 co1 . # / en3 . . bs2 ge3 L:fr3 L:cc1
        / dr4 dr4 . tb5 tb5 L:to4 B:cc2 / # fr1 fr1 fr2 L:fr4 B:bs1 B:vg6
        """;

    static readonly string[] gifts =
    [
        "fr1", "to1", "vg1", "vg2", "dr1", "tb1", "gch1", "cc1", "cc2", "cstep",
        "egen1", "tb6", "bs1", "bs2", "ge3", "en3", "to5", "xp1", "ge1",
    ];

    /// <summary>
    /// Weights are relative. They add up to 1214, so a merge is tried about every fourth time, and
    /// each kind of restart comes some sixteen times in a run.
    /// </summary>
    readonly (int Weight, string Name, Action Do)[] actions;
    /// <summary>
    /// The names of the last ten actions, for the message of a failure.
    /// </summary>
    readonly Queue<string> last = [];
    /// <summary>
    /// The last 100 different states as text. A killed game may fall back to one of them, but not
    /// to anything else.
    /// </summary>
    readonly Queue<string> past = [];
    RandomSource luck = new(1);
    /// <summary>
    /// What was found at the last check. TakeSnapshot reads it too, so it must be set before the
    /// first frame.
    /// </summary>
    ItemsSnapshot snapshot = null!;
    /// <summary>
    /// The first error logged and the code of the last item that came out of the rewards box; both
    /// wait here for the next Check.
    /// </summary>
    string? failure, reward;
    int lastPositions;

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
            (30, "store", () => Drag(PointOf(AnyItem()), AnyPointOf(Strip))),
            (15, "take", () => Tap(PointOf(AnyStored()))),
            (15, "drag from the inventory", () => Drag(PointOf(AnyStored()), PointOf(AnyCell()))),
            (2, "open the bag", () => Tap(PointOf(Strip.Find("Bag")!))),
            (5, "close the bag", Scene.inventoryPopup.TryHide),
            (30, "gift", Give),
            (40, "open the box", () => Tap(PointOf(Scene.rewardsBox.Node))),
            (10, "wait", () => Pass(luck.Range(0.1f, 0.33f), luck.Range(1, 20))),
            (10, "leave", () => Leave(TimeSpan.FromSeconds(luck.Range(0, 100)))),
            (5, "leave for long", () => Leave(TimeSpan.FromHours(luck.Range(0, 100)))),
            (5, "change the clock", () => Host.Time.SetWallClock(Host.Time.GetUtcNow() + TimeSpan.FromHours(luck.Range(-1f, 50f)))),
            (5, "energy", () => ContainerDataStorage.EnergyConsumptionMode = (EnergyConsumptionMode)luck.Range(1, 3)),
            (5, "popup", () => OpenedPopupTracker.PopupOpened(Scene.bottomRow.Node, luck.Range(0, 2) == 0)),
            (5, "close popup", OpenedPopupTracker.PopupHidden),
            (1, "restart", () => StartAgain(isKilled: false)),
            (1, "restart after a kill", () => StartAgain(isKilled: true)),
        ];
    }

    /// <summary>More seeds find rarer faults; set SEEDS="6 7 8" to try others.</summary>
    public static TheoryData<int> Seeds => [.. (Environment.GetEnvironmentVariable("SEEDS") ?? "1 2 3 4 5").Split(' ').Select(int.Parse)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NothingBreaksTheRules(int seed)
    {
        var done = 0;
        // Has to come before Prepare, which draws the seed of the game's own chance from it.
        luck = new((ulong)seed);
        try
        {
            snapshot = new();
            Prepare();
            for (; done < Actions; done++)
            {
                // Also true for action 0, which lays out the first field.
                if (done % 1000 == 0) Refill();
                var choice = luck.Range(0, actions.Sum(static action => action.Weight));
                // Takes weights off the number until it falls below zero. For 450 that is 250
                // after "tap", 50 after "tap again" and -250 after "merge", so a merge is played.
                // The number is less than the sum of the weights, so some action is found.
                var (_, name, act) = actions.First(action => (choice -= action.Weight) < 0);
                last.Enqueue(name);
                if (last.Count > 10) last.Dequeue();
                act();
                Pass();
                // True for 99, 199 and so on, so a rest comes just before each new field and
                // checks the old one a last time.
                if (done % 100 == 99) Rest();
            }
        }
        catch (Exception exception)
        {
            // Wrapped so that the message names the seed and the action, which is what it takes to
            // play the failure again.
            throw new InvalidOperationException(
                $"Seed {seed}, action {done}: {exception.Message} The last actions: {string.Join(", ", last)}. {Items}",
                exception);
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
        // Both chargeable containers below share this one list of drops, and so do the items that
        // follow them in their chains.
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

            // A container's next level must not drop less.
            item.chain!.GetItemAt(item.Order + 1)!.currentItemData.containerItems = drops;
        }
    }

    /// <summary>
    /// Holes are null in the board's grid, and OfType leaves them out.
    /// </summary>
    Cell[] Cells => [.. Board.GetCells().OfType<Cell>()];

    /// <summary>
    /// Falls back to a random cell when the selected coordinates point to a hole.
    /// </summary>
    Cell Selected => Board.GetCells()[Board.selectedCellCoordinates.x, Board.selectedCellCoordinates.y] ?? AnyCell();

    string Picture
    {
        // Joins the field, the inventory and the waiting rewards, so an item that moves from one
        // to another in a restart shows as a difference.
        get
        {
            var rewards = RewardsBox.GetMainFieldRewards().items.Select(static item => $"{item.chainName}{item.order}");
            return $"{Items} + {string.Join(" ", Stored.Select(CodeOf))} + {string.Join(" ", rewards)}";
        }
    }

    Node Strip => Scene.inventorySmall.Node;

    List<ItemDataSave> Stored => Scene.gameState.gameStateSave.Inventory;

    Cell AnyCell() => Any(Cells);

    Cell AnyItem() => Any([.. Cells.Where(static cell => !cell.isEmpty)]);

    /// <summary>Returns a stored item, or the inventory strip itself when it is empty.</summary>
    Node AnyStored() => Scene.inventorySmall.Items is { Count: > 0 } tiles ? Any([.. tiles]).Node : Strip;

    Vector2 AnyPointOf(Node node) => PointOf(node) + new Vector2(luck.Range(-300f, 300f), 0);

    Vector2 AnyPoint() => new(luck.Range(-20f, 740f), luck.Range(-20f, 1300f));

    T Any<T>(T[] from) => from[luck.Range(0, from.Length)];

    void Tap(Vector2 point)
    {
        Host.Press(point);
        // Half of the taps begin and end within one frame.
        if (luck.Range(0, 2) == 0) Pass();
        Host.Release();
    }

    void Drag(Vector2 from, Vector2 to)
    {
        Host.Press(from);
        Pass();
        // Stops halfway, so that the board sees the pointer pass over cells in between. The
        // release gets its frame from the main loop.
        Host.Move(Vector2.Lerp(from, to, 0.5f));
        Pass();
        Host.Move(to);
        Pass();
        Host.Release();
    }

    /// <summary>Does what a sensible player would.</summary>
    void Merge()
    {
        // A random item often has no partner. After ten tries the action ends without doing
        // anything.
        for (var tries = 0; tries < 10; tries++)
        {
            var from = AnyItem();
            if (Array.FindAll(Cells, to => to != from && to.item is { } other && Fit(from.item!, other)) is not { Length: > 0 } targets) continue;
            Drag(PointOf(from), PointOf(Any(targets)));
            return;
        }
    }

    /// <summary>
    /// The carried item must be free to move, while the target may be locked but not boxed. They
    /// fit if they are alike, if the first is a booster that applies to the second, or if the
    /// second is a container that still wishes for the first. The last test gives null for other
    /// items, which counts as no.
    /// </summary>
    static bool Fit(Item one, Item other) =>
        one is { interactable: true, isItBubble: false } && other is { isBoxed: false, isItBubble: false }
        && (other.itemData.CompareChainAndOrder(one.itemData)
            || (one is ItemTargetBooster booster && booster.CanApply(other))
            || (other as ItemChargeableContainer)?.fillData.data?.Exists(wish => wish.item.s == one.GetItemCode()) is true);

    void PressPanel()
    {
        var buttons = Scene.Information.AllBelow<PricedButton>().Where(static button => button.Node.IsLive).ToArray();
        if (buttons.Length > 0) Tap(PointOf(Any(buttons).Node));
    }

    void Give()
    {
        var item = ResourcesPack.instance.GetItemObjectByCode(Any(gifts))!.currentItemData;
        // At ten waiting rewards nothing more is added, so the box can't grow without end when it
        // is seldom opened.
        if (RewardsBox.GetMainFieldRewards().items.Count < 10) RewardsBox.AddRewardItem(item.ChainName, item.Order, item.fieldGroup);
    }

    void Leave(TimeSpan time)
    {
        Stage.Application.Device.Minimise();
        // Checks the state as it is left, before the time away is added and can change it.
        Check();
        Host.Time.Advance(time);
        Stage.Application.Pause(false);
    }

    /// <summary>The program ends and is started again, on what it has saved.</summary>
    void StartAgain(bool isKilled)
    {
        Pass();
        // A proper end goes through the background first, which gives the game its chance to save.
        // A killed one gets no such warning.
        if (!isKilled) Leave(default);

        // Must be read after leaving and before the restart, since this text is what a proper
        // restart has to bring back.
        var before = Picture;
        Restart(TimeSpan.FromSeconds(luck.Range(0, 1000)), isKilled);
        Start();
        Prepare();
        Show(Field);
        // After a kill the latest changes may be lost, but the result must be a state that really
        // existed, not a mixture of two.
        var isSame = isKilled ? past.Contains(Picture) : Picture == before;
        if (!isSame) throw new InvalidOperationException($"The board was [{before}] before the restart, and is [{Picture}] now.");
        var found = TakeSnapshot();
        // A proper restart may not take anything from the items. The ordinary comparison is
        // skipped here, because the snapshot is replaced directly.
        if (!isKilled && found.IsLessThan(snapshot)) throw new InvalidOperationException("Something has lost what it held.");
        snapshot = found;
    }

    /// <summary>Stands in for the screen around the board.</summary>
    void Prepare()
    {
        // Draws the game's own chance from the seeded source too; otherwise a seed would not
        // repeat its run.
        Stage.RandomSource = new((ulong)luck.Range(0, int.MaxValue));
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        Scene.rewardsBox.SetupCurrentFieldGroup(FieldGroup.CreateSeasons(0));
        // Notes what came out of the box, so that the next Check can tell this new item from one
        // that appeared without a reason.
        Scene.rewardsBox.dropItem += (item, _, _) => reward = ResourcesPack.instance.GetItemData(item.chainName, item.order)!.itemCode;
    }

    void Refill()
    {
        // The save has to go first, or showing the field would bring back the old items instead of
        // the ones in the text.
        Scene.gameState.gameStateSave.DeleteFieldSave();
        Show(Field);
        // Everything on the field has been exchanged, so the snapshot is taken anew and not
        // compared with the old one.
        snapshot = TakeSnapshot();
        ProfileStorage.numEnergy = 10_000;
        CurrencyManager.instance.gemsSystem.AddGems(1000, default, default);
        DataStorage.Save(true);
        Pass(0.1, 10);
    }

    /// <summary>
    /// Runs the given number of frames, each of the given length: Pass(0.1, 10) is one second in
    /// ten frames. Every frame is checked, so a fault can't hide behind a later one.
    /// </summary>
    void Pass(double seconds = 1 / 60.0, int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            Host.Time.Advance(TimeSpan.FromSeconds(seconds));
            Stage.Frame();
            Check();
        }
    }

    /// <summary>Asserts the invariants that hold at every moment.</summary>
    void Check()
    {
        if (failure is not null) throw new InvalidOperationException(failure);
        var now = TakeSnapshot();
        // The reward explains at most the items of this one step, so it is cleared together with
        // the change of snapshot.
        if (now.CompareWith(snapshot, reward) is { } fault) throw new InvalidOperationException(fault);
        (snapshot, reward) = (now, null);
        // Empty cells and holes add a null, so the same items in other cells give another hash.
        var positions = new HashCode();
        foreach (var cell in Board.GetCells()) positions.Add(cell?.item?.id);
        foreach (var item in Stored) positions.Add(item.id);
        positions.Add(RewardsBox.GetMainFieldRewards().items.Count);
        // The old value is read before the assignment stores the new one, so this compares and
        // updates in one step. The text for the history is built only after a change, which spares
        // the work in quiet frames.
        if (lastPositions == (lastPositions = positions.ToHashCode())) return;
        past.Enqueue(Picture);
        if (past.Count > 100) past.Dequeue();
    }

    ItemsSnapshot TakeSnapshot()
    {
        var found = new ItemsSnapshot();
        foreach (var cell in Board.GetCells())
        {
            if (cell?.item is not { } item) continue;
            // The cell and its item must point at each other, and the item must be alive.
            if (item.Cell != cell || !item.isAlive) throw new InvalidOperationException($"{cell} has {item}, which stands at {item.Cell}.");
            found.Add(item);
        }

        // A stored item has no live object to read, so its last known entry is carried over by id.
        // An id not seen before starts afresh from its code.
        foreach (var item in Stored) found.Add(item.id, snapshot.Find(item.id) ?? new(CodeOf(item)));
        return found;
    }

    /// <summary>Waits for all animations to end, then runs the stricter checks.</summary>
    void Rest()
    {
        // An earlier action may have left the pointer down, and the carried item would never come
        // home.
        Host.Release();
        Pass();
        Pass(0.1, 10);
        Scene.inventoryPopup.TryHide();
        Pass(0.1, 10);
        while (OpenedPopupTracker.anyPopupsOpened) OpenedPopupTracker.PopupHidden();
        Board.ClearSuggestedMerge();
        Pass(0.1, 30);
        Assert.False(Board.dragging);
        foreach (var cell in Cells)
        {
            // An item that is still animated may be off its place for a good reason, so it is left
            // out.
            if (cell.item is not { } item || Stage.Tweens.IsMoving(item.Node)) continue;
            Assert.True(cell.bottomField == item.Node.Parent, $"{item} stands in {item.Node.Parent}.");
            Assert.True(
                Vector2.Distance(cell.Node.WorldPosition, item.Node.WorldPosition) < 0.001f,
                $"{item} is not at home: {item.Node.Position} for {cell.Node.Position}.");
            Assert.True(item.Node.Scale == Vector2.One, $"{item} has the wrong size: {item.Node.Scale}.");
        }

        // Generous upper limits on what is running and what stands in the scene; they catch things
        // that pile up over a long game.
        Assert.InRange(Stage.Tweens.Count, 0, 100);
        Assert.InRange(Stage.Routines.Count, 0, 50);
        Assert.InRange(Stage.Root.AllBelow<Component>().Count, 0, 5000);

        // Something may have happened in the very last frame, and the save follows in the next one.
        if (FindUnsaved().Length > 0) Pass();
        if (FindUnsaved() is { Length: > 0 } unsaved) throw new InvalidOperationException($"The board and its save differ in {unsaved}.");
    }

    /// <summary>Describes how the board and the inventory differ from the saved state.</summary>
    string FindUnsaved()
    {
        // Loads a second copy from storage, so the live state is compared with what was really
        // written.
        var saved = new GameStateSave(Scene.gameState.gameStateSave.questIdx);
        saved.Load();
        var differences = Cells.Where(static cell => !cell.isEmpty).Select(static cell => Describe(new(cell.item!))).ToHashSet();
        // Leaves only the lines found on one side. An item moved from 0;0 to 1;0 but not saved
        // gives two: its new place from the board and its old one from the save.
        differences.SymmetricExceptWith(saved.field.Select(Describe));
        var stored = saved.Inventory.ConvertAll(static item => item.id);
        if (!Stored.Select(static item => item.id).SequenceEqual(stored)) differences.Add("the inventory");
        // The inventory and its strip must agree with the save in order as well, not just in
        // content.
        if (!Scene.inventorySmall.Items.Select(static tile => tile.InventoryItem.ItemID).SequenceEqual(stored)) differences.Add("the strip");
        return string.Join(", ", differences);

        static string Describe(ItemDataSave item) =>
            $"{item.coordinates.x};{item.coordinates.y} {item.id} {item.chainName}{item.order} "
            + $"{item.itemType} {item.isLocked} {item.isItBubble}";
    }

    static string CodeOf(ItemDataSave item) => ResourcesPack.instance.GetItemData(item.chainName!, item.order)!.itemCode;

    void Hear(LogLine line)
    {
        // The first error is kept, since later ones may only follow from it. It is thrown by the
        // next Check and not here, in the middle of the call that logged it.
        if (line.Level is LogLevel.Error) failure ??= line.ToString();
    }
}
