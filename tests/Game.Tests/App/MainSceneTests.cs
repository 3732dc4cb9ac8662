/*
 * Drives the built main scene through taps and drags and checks how its board, inventory, rewards
 * box, interface locks and mascot act together. Most tests start at level 2 on the board and rely
 * on the items that lie there, above all on cells 2,3 and 2,4, which Merge drags together. Changes
 * to ResourcesPack are made before the items that depend on them come into being. The remote
 * configuration test only loads the game, as its values must hold before there is a scene.
 */
using System.Text.Json.Nodes;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class MainSceneTests : GameFixture
{
    MainSceneParts Parts => Stage.Root.GetBelow<MainScene>()!.parts;

    Cell this[int x, int y] => Parts.Board.GetCells()[x, y]!;

    [Fact]
    public void ABubbleWaitsWhileThePlayerIsInTheVillage()
    {
        StartGame(new() { Level = 2, OnBoard = true });
        var pack = ResourcesPack.instance;
        // Has to come before the merge that yields the bubble; the chance of 1 keeps luck out of
        // the test.
        pack.bubblesConfig.OverrideConfig("fr2", new(pack.GetItemObjectByCode("fr2")!, price: 2, chance: 1));
        Merge();
        Host.GoToVillage();
        // The two minutes pass entirely in the village, so a bubble whose time ran on there would
        // be gone on the return.
        Host.FastForward(TimeSpan.FromMinutes(2));
        Host.GoToBoard();
        Assert.True(this[2, 3].item?.isItBubble);
    }

    [Fact]
    public void ALockedInventoryGivesNothingOut()
    {
        StartGame(new() { Level = 2, OnBoard = true });
        var strip = Parts.Gameplay.inventorySmall;
        Host.Drag(this[2, 3].Node, strip.Node);
        Host.Wait(1);
        var tile = Assert.Single(strip.Items).Node;

        // The same tap is tried with and without the lock, which shows that the lock alone held
        // the item back.
        Parts.Locks.LockUI(LockUIFlags.InventorySmall);
        Host.Tap(tile);
        Assert.Single(strip.Items);
        Parts.Locks.LockUI(LockUIFlags.None);
        Host.Tap(tile);
        Assert.Empty(strip.Items);
    }

    [Fact]
    public void TheBoosterWaveLocksTheInterfaceAndLeavesATutorialsLock()
    {
        StartGame(new() { Level = 2, OnBoard = true });
        var booster = ResourcesPack.instance.GetItemObjectByCode("en3")!.currentItemData;
        (booster.consumableType, booster.consumableValue) = (ConsumableType.rechargeBooster, 1800);
        // The merge empties cell 2,3, and the tap on the rewards box then lets the booster land
        // there, where the taps below expect it.
        Merge();
        RewardsBox.AddRewardItem(booster.ChainName, booster.Order, FieldGroup.CreateCommon());
        Host.Tap(Parts.Gameplay.rewardsBox.Node);
        Host.Wait(1);
        // Frees a cell for the container, which gets fresh charges and a running timer so that the
        // booster has something to recharge.
        TutorialOccasion.Remove(Host, Parts.GameState.fieldItems[0]);
        var container = (ItemContainer)TutorialOccasion.Put(Host, "fridge", 4);
        container.SetupCharges(new());
        container.TryToStartChargeTimer();
        // Stands for a tutorial's lock: the wave may raise it to All for a while, but must end at
        // GemsBar again and not at None.
        Parts.Locks.LockUI(LockUIFlags.GemsBar);

        for (var tap = 0; tap < 2; tap++) Host.Tap(this[2, 3].Node);
        Host.Wait(1);
        Assert.Equal(LockUIFlags.All, Parts.Locks.currentLockUIState);
        Host.WaitUntil(() => Parts.Locks.currentLockUIState is LockUIFlags.GemsBar);
    }

    [Fact]
    public void RemotePricesAndSeasonsHoldBeforeTheSceneIsBuilt()
    {
        // Takes the season that comes with the game and changes a single number, so that 77 can
        // only have come from the remote value.
        var seasons = JsonNode.Parse(File.ReadAllText(Path.Combine(Stage.Folders.Content, "seasons", "season-1.json")))!;
        seasons["seasons"]![0]!["episodes"]![0]!["levels"]![0]!["rewardExp"] = 77;
        LoadGame(new()
        {
            Values =
            {
                [SeasonsRemoteConfig.CONFIG_KEY] = seasons.ToJsonString(),
                ["items_prices"] = """[{"id":"fridge1","coins":55,"gems":-1}]""",
            },
        });

        var pack = ResourcesPack.instance;
        Assert.Equal(77, pack.seasonsConfig.config.seasonsList[0].EpisodeList[0].levels[0].rewardsExp);
        // The price list calls the item fridge1, while the pack finds the same item by the code
        // fr1.
        Assert.Equal(55, pack.GetItemObjectByCode("fr1")!.currentItemData.GetCostCoins());
    }

    [Fact]
    public void TheHedgehogApplaudsAnUnlockedItem()
    {
        StartGame(new() { Level = 2, OnBoard = true });
        // Boxed items are passed over even if they are locked. The cast to a nullable cell allows
        // for gaps in the grid.
        var cell = Parts.Board.GetCells().Cast<Cell?>().First(static cell => cell?.item is { isLocked: true } and not ItemBoxed)!;
        Host.Tap(cell.Node);
        Host.Wait(1);
        Host.Tap(Parts.InfoPanel.Node.AllBelow<Button>().First(static button => button is { IsReady: true, Role: ButtonRole.Buy }).Node);
        Host.Wait(0.3);
        Assert.False(cell.item!.isLocked);
        Assert.Equal("applauding", Parts.Gameplay.mascot.currentTrigger);
    }

    void Merge()
    {
        Host.Drag(this[2, 3].Node, this[2, 4].Node);
        Host.Wait(1);
    }
}
