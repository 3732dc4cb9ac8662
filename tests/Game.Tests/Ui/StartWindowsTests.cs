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
            StartGame(start == 0 ? events with { Level = 20 } : events);
            Host.Wait(3);
            shown.Add(ModalWindowsPriorityManager.CurrentWindow?.GetID(ModalWindowsTriggerType.AppStart));
            if (shown[^1] is ModalWindows.SidejobResultPopup) Host.ConfirmJob();
            Host.ClosePopups();
            Restart(TimeSpan.FromHours(7));
        }

        Assert.Equal(
            [
                ModalWindows.SidejobStartKeepPlayingPopup, ModalWindows.WorkshopStartKeepPlayingPopup, ModalWindows.TowerOfFortuneEntryPopup,
                ModalWindows.piggy_bank, ModalWindows.SidejobResultPopup, ModalWindows.daily_challenge_popup,
            ],
            shown);
    }
}
