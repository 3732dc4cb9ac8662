/*
 * Performs one player action in a running game, forces a save before each of the following frames,
 * and collects the distinct states of the player's belongings found in settings.txt. Exactly two
 * may appear, the one before the action and the one after it, since a third would be a
 * half-finished action that a kill could leave behind. Each entry of the actions table first
 * prepares the game and then returns the step to be measured; its key is the theory's argument.
 * Whatever the preparation changes has to be on the disk before the first state is read.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

/// <summary>What a killed game leaves on the disk is whole, whichever frame after an action it dies in.</summary>
public sealed class KilledGameTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// A change that reaches the disk later than this many frames after the action goes unnoticed.
    /// </summary>
    const int Frames = 90;

    /// <summary>The keys of all that the player owns and has reached. A longer key that begins like this belongs to it too.</summary>
    static readonly string[] belongings =
    [
        "num_coins", "ProfileStorage_num_gems", "ProfileStorage_num_energy", "ProfileStorage_num_experience", "ProfileStorage_player_level", "num_stars",
        "next_level", "ProfileStorage_GoalCompletedState", "inventory_capacity", "ProfileStorage_InventorySave", "ProfileStorage_rewards_items",
        "ProfileStorage_GameStateSave",
    ];

    /// <summary>Each prepares the game and returns what the player does then.</summary>
    static readonly Dictionary<string, Func<KilledGameTests, Action>> actions = new()
    {
        ["hand over an order"] = static test => test.PrepareOrder(),
        ["finish a level"] = static test => () => test.Stage.Root.GetBelow<LevelEndFeature>()!.CompleteLevel(doubleReward: false),
        ["buy energy"] = static test =>
        {
            test.Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
            test.Host.Wait(1);
            return test.Stage.Root.Find("Buy energy")!.Find("Buy")!.Get<Button>()!.Click;
        },
        ["buy a row of the inventory"] = static test => test.Scene.inventoryPopup.slots.BuyRow,
        ["buy a place in the inventory"] = static test => () => test.Scene.inventoryPopup.slots.TryBuySlot(),
        ["reach a player level"] = static test =>
        {
            // The experience that fills the level is added in the preparation, so that only
            // LevelUp itself is measured.
            Currencies.expSystem.AddExp(Currencies.expSystem.TargetExp, silent: false);
            return Currencies.expSystem.LevelUp;
        },
        ["take an item out of the rewards box"] = static test =>
        {
            RewardsBox.AddRewardItem("vegetable", 0, FieldGroup.CreateSeasons(0));
            return test.Scene.rewardsBox.Node.Get<Button>()!.Click;
        },
        ["tap a container"] = static test =>
        {
            var container = TutorialOccasion.Put(test.Host, "fridge", 5);
            // The first touch belongs to the preparation; the measured one is the second touch on
            // the same container.
            test.Touch(container);
            return () => test.Touch(container);
        },
        ["sell an item"] = static test =>
        {
            var item = TutorialOccasion.Put(test.Host, "vegetable", 3);
            return () => test.Scene.itemInformation.Sell(item);
        },
        ["take a sale back"] = static test =>
        {
            var item = TutorialOccasion.Put(test.Host, "vegetable", 3);
            // The sale happens beforehand, so the state before the action is the one without the
            // item, and Undo has to bring back item and price in one step.
            test.Scene.itemInformation.Sell(item);
            return test.Scene.itemInformation.Undo;
        },
        ["collect coins"] = static test =>
        {
            var coins = TutorialOccasion.Put(test.Host, "coins", 2);
            test.Touch(coins);
            return () => test.Touch(coins);
        },
        ["merge"] = static test =>
        {
            var (one, other) = (TutorialOccasion.Put(test.Host, "vegetable", 4), TutorialOccasion.Put(test.Host, "vegetable", 4));
            // The assertion runs inside the action, so a refused merge shows up as such and not
            // merely as an unchanged save.
            return () => Assert.True(test.Scene.gameState.TryMerge(other.Cell, one));
        },
        ["open a chest of the village"] = static test =>
        {
            test.Host.GoToVillage();
            return test.Stage.Root.Find("star chest")!.GetBelow<Button>()!.Click;
        },
    };

    public static TheoryData<string> Actions => [.. actions.Keys];

    static CurrencyManager Currencies => CurrencyManager.instance;

    GameplayScene Scene => Stage.Root.GetBelow<GameplayScene>()!;

    [Theory, MemberData(nameof(Actions))]
    public void AnActionReachesTheDiskInOnePiece(string action)
    {
        StartGame(new() { Level = 4, OnBoard = true });
        // Makes room for the items that the preparations put on the board. ToArray copies the
        // selection first, so that removing items can't disturb the enumeration.
        foreach (var item in Scene.gameState.fieldItems.Where(static item => !item.isLocked && !item.isBoxed).ToArray()) TutorialOccasion.Remove(Host, item);
        var act = actions[action](this);
        // Gives the effects of the preparation time to reach the disk; one that came later would
        // count as an additional state.
        Host.Wait(3);
        var seen = new List<string> { Saved() };

        // Inside a frame, as a touch is, so that what is left to the next frame comes after this one's end.
        Stage.MainThread.Post(act);
        for (var frame = 0; frame < Frames; frame++)
        {
            // Writes whatever the game holds in memory at this moment, as if it were to die in
            // this very frame.
            DataStorage.Save(true);
            Host.Frames();
            // Compares with the latest state only, so a value that changes and then changes back
            // gives three entries and fails.
            if (Saved() is var now && now != seen[^1]) seen.Add(now);
        }

        // A single state fails too, since the action then left no trace in the save.
        Assert.True(seen.Count == 2, string.Join("\n\n", seen));
    }

    Action PrepareOrder()
    {
        // Puts exactly what the first order asks for on the board: a target with an amount of 2
        // gets two items of its chain and order.
        var order = Scene.goalsController.CurrentGoals[0];
        foreach (var target in order.goalTarget)
        {
            var item = target.item!.currentItemData;
            for (var i = 0; i < target.targetAmount; i++) TutorialOccasion.Put(Host, item.ChainName, item.Order);
        }

        return () => Assert.True(Scene.goalsController.CompleteGoal(order.id, givingStars: true));
    }

    void Touch(Item item)
    {
        Scene.board.OnPointerDownToCell(item.Cell!);
        Scene.board.PointerUp(item.Cell!);
    }

    /// <summary>
    /// Reads the file itself and not the game's memory, and leaves out keys that aren't belongings,
    /// so that changes to those don't count as a state.
    /// </summary>
    string Saved() => string.Join("\n", File.ReadLines(Path.Combine(Stage.Folders.Data, "settings.txt")).Where(static line => belongings.Any(line.StartsWith)));
}
