/*
 * Plays whole starts of the game with several features on, and checks which windows open by
 * themselves, in which order and never two at once. StartGame sets up the player, Host acts for
 * them, and Restart lets hours pass while the saved data is kept. The tests read the result from
 * ModalWindowsPriorityManager or from the popups found on the stage.
 */
using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class StartWindowsTests() : GameFixture(keepsData: true)
{
    /// <summary>A start opens one window, so a job that waits must not take every turn.</summary>
    [Fact]
    public void TheEventsTakeTurnsInOpeningTheirWindowsAtTheStart()
    {
        var events = new GameSetup { Activities = true, LuckyWheel = true, PiggyBank = true, Tower = true, DailyChallenge = true };
        var shown = new List<ModalWindows?>();
        for (var start = 0; start < 6; start++)
        {
            // The level is given only at the first start, and the later ones go on from the saved
            // data.
            StartGame(start == 0 ? events with { Level = 20 } : events);
            Host.Wait(3);
            shown.Add(ModalWindowsPriorityManager.CurrentWindow?.GetID(ModalWindowsTriggerType.AppStart));
            // A finished job has to be confirmed before the popups are closed. It comes up at the
            // fifth start, about 28 hours after the first.
            if (shown[^1] is ModalWindows.SidejobResultPopup) Host.ConfirmJob();
            Host.ClosePopups();
            Restart(TimeSpan.FromHours(7));
        }

        // Six starts bring six different windows, and a start without a window would leave a null
        // here.
        Assert.Equal(
            [
                ModalWindows.SidejobStartKeepPlayingPopup, ModalWindows.WorkshopStartKeepPlayingPopup, ModalWindows.TowerOfFortuneEntryPopup,
                ModalWindows.piggy_bank, ModalWindows.SidejobResultPopup, ModalWindows.daily_challenge_popup,
            ],
            shown);
    }

    [Theory]
    [InlineData(BadgesType.daily_challenge, ModalWindows.daily_challenge_popup)]
    [InlineData(BadgesType.MergeTreasures, ModalWindows.MergeTreasuresKeepPlayingPopup)]
    public void AWindowThatThePlayerHasJustOpenedDoesNotOpenByItself(BadgesType badge, ModalWindows window)
    {
        StartGame(new() { Level = 15, DailyChallenge = true, Activities = true, Values = { ["activities_schedule"] = TreasureHunts.Plan() } });
        Host.Wait(1);
        Host.ClosePopups();
        // Cleared before the player opens the window, so that a cooldown left from the start can't
        // be the reason why it stays away later.
        ModalWindowsPriorityManager.RemoveCooldown(window);
        Host.EarnTickets(60, MTPlayerActionType.ShopPurchase);
        Host.Tap(Stage.Root.Find($"{badge}")!);
        Host.Wait(1);
        Assert.True(OpenedPopupTracker.anyPopupsOpened);

        Host.ClosePopups();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.EnteredHomeTab);
        // Another window, or none, may be open here. Only the one the player has just seen must
        // not be.
        Assert.NotEqual(window, ModalWindowsPriorityManager.CurrentWindow?.GetID(ModalWindowsTriggerType.EnteredHomeTab));
    }

    /// <summary>A workshop's results with the chests in its chest, its race's result, today's challenge, and a photo from an earlier one.</summary>
    [Fact]
    public void NoWindowCoversAnother()
    {
        const string Challenge = """
            {"records": [{"id": "dc_first_steps", "randomChestId": "random_chest_picnic",
              "goals": [{"currencyRequired": 10, "reward": {"s": "album_chest_basic", "x": 1}}]}]}
            """;
        var player = new GameSetup
        {
            Level = 10,
            Activities = true,
            Albums = true,
            DailyChallenge = true,
            Values = { ["activities_schedule"] = Jobs.WeeklyWorkshop("ws_kites"), ["daily_challenge_config"] = Challenge },
        };
        StartGame(player);
        Host.StartJob();
        Host.EarnInWorkshop(2500);
        Host.GoToHomeTab();
        CurrencyManager.instance.expSystem.AddExp(12, silent: true);
        // By now the workshop is over, and its results, chests and race wait together with the
        // day's challenge for the next start.
        Restart(TimeSpan.FromHours(75));
        // The limit is raised to 4, so that it doesn't end the row of windows early.
        StartGame(player with { Values = new(player.Values) { ["preroll_popups_limit"] = 4 } });

        List<string> seen = [];
        for (var second = 0; second < 40; second++)
        {
            Host.FastForward(TimeSpan.FromSeconds(1));
            // Two popups open at once would be joined by "under", which the expected text doesn't
            // contain, so an overlap fails the test.
            var open = string.Join(" under ", Stage.Root.AllBelow<UIPopup>().Where(IsOpen).Select(static popup => popup.GetType().Name));
            // Noted only when it differs from the last entry, so a window that stays open for
            // several seconds appears once.
            if (open.Length > 0 && open != seen.LastOrDefault()) seen.Add(open);
            // One step each second: a job's screen is confirmed, otherwise the chest popup is
            // asked to hide, and if it refuses, the back key closes what is open. The chest popup
            // must exist on the stage even while hidden.
            if (Host.Activities().Screens.Current is not null) Host.ConfirmJob();
            else if (open.Length > 0 && !Stage.Root.GetBelow<ChestClaimPopup>()!.TryHide()) Host.PressKey(Key.Escape);
        }

        Assert.Equal(
            "WorkshopResultsScreen, ChestClaimPopup, AlbumChestOpenScreen, ChestClaimPopup, "
            + "WorkshopLeaderboardInProgressPopup, DailyChallengePopup, AlbumChestOpenScreen",
            string.Join(", ", seen));

        // AlbumChestOpenScreen is asked for IsOpen and the others for IsShown. A popup of another
        // kind isn't seen by this test.
        static bool IsOpen(UIPopup popup) => popup is FramedPopup { IsShown: true } or ChestClaimPopup { IsShown: true } or AlbumChestOpenScreen { IsOpen: true };
    }
}
