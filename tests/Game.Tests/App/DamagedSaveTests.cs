/*
 * Fills a save with a job, workshop experience and board items, damages several of its entries at
 * once, and starts the game twice. The first start has to repair or give up each damaged entry
 * without losing the rest. The second has to show the same board and log no new error. Damage and
 * the direct writes go to Stage.Settings after Restart and before Start, so the next load is what
 * meets them.
 */
using System.Text.RegularExpressions;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class DamagedSaveTests : JobsFixture
{
    const string Board = "ProfileStorage_GameStateSave20";

    public DamagedSaveTests() => Values["activities_schedule"] = Jobs.WeeklyWorkshop("ws_kites");

    /// <summary>All in one save, since none may keep the game from reading the others.</summary>
    [Fact]
    public void EachDamageCostsOnlyItselfAndOnlyOnce()
    {
        Play(level: 12);
        Host.StartJob();
        Host.EarnInWorkshop(25);
        Host.GoToHomeTab();
        Host.GoToBoard();
        var board = Items();
        Restart();
        // The level is written as text and must still read as 12, while the player level -1 has to
        // come back as 0 and the huge capacity as 54.
        Stage.Settings.SetString("next_level", "12");
        Stage.Settings.SetInt("ProfileStorage_player_level", -1);
        Stage.Settings.SetInt("inventory_capacity", int.MaxValue);
        Stage.Settings.SetInt("num_coins", int.MaxValue);
        // Added as ints, int.MaxValue and 5 would wrap to a negative number, which the lower bound
        // of 1 below would catch.
        Stage.Settings.SetInt("num_coins_paid", 5);
        Damage(Board, "\"gemsCost\":[0-9]+", "\"gemsCost\":1.5");
        Damage("WorkshopManager_workshop_save0", "\"currentExpLevel\":[0-9]+", "\"currentExpLevel\":-1");
        Damage("ProfileStorage_activity_save_key0", "\"openCount\":[0-9]+", "\"openCount\":{}");
        Damage("workshopLeaderboard_save", "\"lastScoreUpdate\":\"[^\"]+\"", "\"lastScoreUpdate\":\"01/01/0001 00:00:00\"");

        Start();

        Assert.Equal(board, Items());
        Assert.Equal((12, 0, 54), (ProfileStorage.numLevels, ProfileStorage.PlayerLevel, InventorySlots.Capacity));
        Assert.InRange(ProfileStorage.numCoins, 1, int.MaxValue);
        Assert.Single(Host.StartedJobs());
        Assert.Single(Host.Leaderboards().Running);
        Assert.Equal(3, Errors.Count());
        // The unreadable board text is kept under a key of its own, so the repair doesn't destroy
        // it.
        Assert.Contains("\"gemsCost\":1.5", DataStorage.GetString($"{Board}_unreadable1", true, ""));
        var reports = Errors.Count();
        Restart();
        Start();
        Assert.Equal((board, reports), (Items(), Errors.Count()));
    }

    void Start()
    {
        StartGame(new() { Values = Values, Activities = true });
        Host.GoToBoard();
    }

    void Damage(string key, string pattern, string damage)
    {
        var text = Stage.Settings.GetString(key);
        // Without this check a pattern that no longer fits would replace nothing, and the test
        // would pass on an undamaged save.
        Assert.Matches(pattern, text);
        Stage.Settings.SetString(key, new Regex(pattern).Replace(text, damage, 1));
    }

    /// <summary>
    /// Sorted, so that two boards compare equal whatever order their item lists have.
    /// </summary>
    string Items() => string.Join(' ', Scene.gameState.fieldItems.Select(static item => $"{item.coordinates}{item.GetItemCode()}").Order());
}
