/*
 * Pairs each listed tutorial with a game setup and an action that sets it off. A caller picks a
 * row, with Of or from All, starts a game with its Setup, calls Arrange once the game runs, and
 * then follows the hand for Moves steps. Arrange clears the middle of the board before it runs
 * Cause, because most causes need free cells. The static helpers change the GameState found below
 * the host's root directly, instead of playing the way there.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Shop;
using Kestova.Game.Tutorials;

namespace Kestova.SimulatedPlayer;

/// <summary>A short way to the moment at which a tutorial begins, for tests and the Gallery.</summary>
/// <param name="Moves">How often the player has to follow the hand.</param>
/// <param name="Cause">What makes it begin.</param>
public sealed record TutorialOccasion(EnumFtue Tutorial, int Moves, GameSetup Player, Action<HeadlessHost> Cause)
{
    /// <summary>
    /// These must stay above All: static initialisers run in textual order, so its rows would
    /// otherwise read them before they are set. Rows vary them using with, which changes a copy and
    /// leaves the shared setup alone.
    /// </summary>
    static readonly GameSetup atBoard = new() { Level = 4, OnBoard = true }, atHome = new() { Level = 4 };

    /// <summary>
    /// Where the cause is empty, the setup alone has to bring the tutorial on. Causes can differ in
    /// one step only: MergeFridgesV2 puts two full fridges on the board, and MergeFridges empties
    /// the same two afterwards.
    /// </summary>
    public static IReadOnlyList<TutorialOccasion> All { get; } =
    [
        new(EnumFtue.Lvl1SecondOrder, 1, new() { OnBoard = true }, MakeOrderReady) { Others = [] },
        new(EnumFtue.ChestUnlock, 2, atBoard, static host => Put(host, nameof(ChainType.chestClassic), 0)),
        new(EnumFtue.MergeFridgesV2, 1, atBoard, static host => PutTwo(host, "fridge", 3)),
        new(EnumFtue.MergeFridges, 1, atBoard, static host => Array.ForEach(PutTwo(host, "fridge", 3), fridge => Empty(host, fridge))),
        new(EnumFtue.SpeedUp, 2, atBoard, static host => Empty(host, Put(host, "fridge", 5))),
        new(EnumFtue.NewItem, 3, atBoard, static host => Put(host, "toaster", 3)),
        new(EnumFtue.Storage, 1, atBoard with { Level = 2 }, ReachFullBoard),
        new(EnumFtue.Bubbles, 2, atBoard with { Level = 7 }, static host => Merge(host, PutTwo(host, "pottery", 3))),
        new(EnumFtue.RewardsBoxV2, 1, atBoard, static _ => Win("pottery")),
        new(EnumFtue.EnergyContainer, 8, atBoard, static _ => Win("energygenerator", "genCharge")),
        new(EnumFtue.EnergyConsumption, 6, atHome with { Level = 5 }, static host => host.GoToBoard()),
        new(EnumFtue.OutOfEnergy, 1, atBoard, RunOutOfEnergy),
        new(EnumFtue.PlayerLevelUp, 2, atBoard, EarnLevel),
        new(EnumFtue.MenuChestFirst, 1, atHome with { Level = 3 }, static _ => { }),
        new(EnumFtue.MenuChestLevel, 1, atHome with { Level = 6 }, static _ => { }),
        new(EnumFtue.MenuChestStar, 1, atHome with { Level = 6 }, static _ => { }),
        new(EnumFtue.Sidejob, 5, atHome with { Level = 6, Activities = true }, static _ => { }),
        new(EnumFtue.FirstWorkshop, 5, atHome with { Level = 10, Activities = true }, static _ => { }),
        new(EnumFtue.DailyChallenge, 1, atHome with { Level = 8, DailyChallenge = true }, static host => host.GoToBoard()),
        new(EnumFtue.TeamsReady, 2, atHome with { Level = 13 }, static _ => { }),
        new(EnumFtue.FlashSale, 5, atBoard with { Level = 5 }, static host => host.Stage.Root.GetBelow<ShopFeature>()!.Instantiator.ShowShopPopup()),
        new(EnumFtue.NewSeason, 9, new() { Season = 2, Level = 1 }, static _ => { }),
    ];

    /// <summary>The tutorials that are on beside it.</summary>
    public string[] Others { get; init; } = ["FirstV2", "CompleteLevelV2"];

    /// <summary>The start of a game in which only this tutorial and the <see cref="Others"/> are on.</summary>
    public GameSetup Setup => Player with
    {
        Tutorials = true,
        Values = new() { ["ftue_registry"] = new { ftueList = (string[])[.. Others, $"{Tutorial}"] } },
    };

    /// <summary>
    /// Single throws for a tutorial with no row or with two, so All may hold only one row for each.
    /// </summary>
    public static TutorialOccasion Of(EnumFtue tutorial) => All.Single(occasion => occasion.Tutorial == tutorial);

    /// <summary>Call it after the start. The first field begins full, so it clears most of it.</summary>
    public void Arrange(HeadlessHost host)
    {
        var rules = Rules(host);
        // Rows 1 to 5 are cleared, while row 0 and those from 6 on keep their items. FindAll
        // returns a list of its own, so removing items doesn't disturb the loop.
        foreach (var item in rules.fieldItems.FindAll(static item => item.coordinates.y is > 0 and < 6)) Remove(host, item);
        Cause(host);
    }

    /// <summary>Puts a plain item on every free cell.</summary>
    public static void FillBoard(HeadlessHost host)
    {
        while (Rules(host).GetFreeCell() is not null) Put(host, "pottery", 1, closesPopups: false);
    }

    /// <summary>Puts what the first open order wants on the board.</summary>
    public static void MakeOrderReady(HeadlessHost host)
    {
        // Throws if every order is completed. A wish with a targetAmount of 2 puts two equal items
        // on the board, each on its own free cell.
        foreach (var wish in Rules(host).GetGoals().First(static order => !order.Completed).goalTarget)
        {
            var item = wish.item!.currentItemData;
            for (var i = 0; i < wish.targetAmount; i++) Put(host, item.ChainName, item.Order);
        }
    }

    public static void Win(params string[] chains)
    {
        // Adds one reward for each chain, in the order given; it needs no host because the box is
        // reached statically.
        foreach (var chain in chains) RewardsBox.AddRewardItem(chain, 0, FieldGroup.CreateCommon());
    }

    /// <summary>Puts an item on a free cell. Before the player has been at the board, there is none.</summary>
    public static Item Put(HeadlessHost host, string chain, int order, bool closesPopups = true)
    {
        var cell = Rules(host).GetFreeCell() ?? throw new InvalidOperationException($"The board is full, so '{chain}' can't be put on it.");
        Rules(host).DropRewardsItem(new(chain, order, 0, FieldGroup.CreateSeasons(0)), cell, default);
        // FillBoard comes through here, with no frame passing between its items. It relies on the
        // drop occupying the cell at once, since GetFreeCell would otherwise offer the same cell
        // again and the loop wouldn't end.
        if (!closesPopups) return cell.item!;
        host.Frames(3);
        host.ClosePopups();
        return cell.item!;
    }

    public static void Remove(HeadlessHost host, Item item)
    {
        // The item must be on a cell. That cell is emptied first, and then the game state drops
        // the item without an animation.
        item.Cell!.SetItem(null);
        Rules(host).RemoveItem(item, skipAnimation: true);
    }

    /// <summary>
    /// Looked up on each call, because these helpers are static and serve whichever host they are
    /// given.
    /// </summary>
    static GameState Rules(HeadlessHost host) => host.Stage.Root.GetBelow<GameState>()!;

    /// <summary>
    /// The second Put runs after the first has taken its cell, so the pair lies on two different
    /// cells.
    /// </summary>
    static Item[] PutTwo(HeadlessHost host, string chain, int order) => [Put(host, chain, order), Put(host, chain, order)];

    /// <summary>
    /// The first item is moved onto the cell of the second.
    /// </summary>
    static void Merge(HeadlessHost host, Item[] pair) => Rules(host).TryMerge(pair[1].Cell, pair[0]);

    /// <summary>Takes everything out of a container, and throws it away.</summary>
    static void Empty(HeadlessHost host, Item item)
    {
        var rules = Rules(host);
        host.FastForward(TimeSpan.FromSeconds(1));
        // An item that isn't a container, or has nothing left, ends the loop at once.
        while (item is ItemContainer { hasCapacity: true })
        {
            // ToArray fixes which cells were free before the item is selected. A free cell that is
            // filled afterwards must hold what came out; a lazy query would be evaluated too late
            // and find none.
            var free = rules.cells.OfType<Cell>().Where(static cell => cell.isEmpty).ToArray();
            item.Select(true, default);
            foreach (var cell in free.Where(static cell => !cell.isEmpty)) Remove(host, cell.item!);
        }
    }

    static void ReachFullBoard(HeadlessHost host)
    {
        // Completes the level by hand, flag and count together, before the board is filled.
        GameState.CurrentEpisode!.CurrentLevel!.Completed = true;
        ProfileStorage.numLevels++;
        FillBoard(host);
    }

    static void RunOutOfEnergy(HeadlessHost host)
    {
        // The energy is set to zero before the popup is shown directly, without a tap on the
        // board.
        ProfileStorage.numEnergy = 0;
        host.Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
    }

    static void EarnLevel(HeadlessHost host)
    {
        var experience = CurrencyManager.instance.expSystem;
        // Adds the full TargetExp, whatever has been earned already, then leaves the board for the
        // village.
        experience.AddExp(experience.TargetExp, silent: false);
        host.GoToVillage();
    }
}
