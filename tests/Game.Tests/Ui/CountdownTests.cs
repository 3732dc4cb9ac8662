/*
 * Checks TimerViewUpdater by what it writes into a label and how often it calls timerEnd. Each
 * test starts timers relative to the stage's clock, moves time on with Host.Wait and then reads
 * label.Text and ends. The constructor loads the default texts first, because the tests compare
 * localized strings.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class CountdownTests : ContentFixture
{
    readonly Label label = new(Theme.Body);
    int ends;

    public CountdownTests()
    {
        Stage.Root.Add(new Node("Time") { label });
        MergeLocalization.Init(LocalizationTable.Read(Pack.localizationTableDefault));
    }

    DateTime Now => Stage.Clock.UtcNow;

    [Fact]
    public void CountsDownToTheEndAndCanBeginAgain()
    {
        var timer = new TimerViewUpdater(label) { timerEnd = () => ends++ };
        timer.StartTimer(Now.AddHours(2));
        // This start replaces the one of two hours. After 5.5 of its 10 seconds, the 4.5 that
        // remain read as 4s.
        timer.StartTimer(Now.AddSeconds(10));
        Assert.Equal("10s", label.Text);
        Host.Wait(5.5);
        Assert.Equal("4s", label.Text);

        timer.StartTimer(Now.AddSeconds(-1));
        Assert.Single(Errors);
        Host.Wait(20);
        Assert.Equal(("", 1), (label.Text, ends));

        timer.StartTimer(Now.AddHours(1.5));
        Assert.Equal("1h 30m", label.Text);
        // Stopping keeps the last text and calls no timerEnd, though the wait of 2 h passes the
        // end at 1.5 h.
        timer.StopTimer();
        Host.Wait(60 * 60 * 2);
        Assert.Equal(("1h 30m", 1), (label.Text, ends));
    }

    [Fact]
    public void ASentenceFollowsTheLanguage()
    {
        new TimerViewUpdater(label, "ui_challenges_timer_refresh").StartTimer(Now.AddHours(5));
        Assert.Equal("New orders in 5h 0m", label.Text);
        MergeLocalization.SelectLocale("de");
        Host.Wait(1);
        Assert.Equal("Neue Aufträge in 4 h 59 min", label.Text);
    }

    /// <summary>A listener that ends or throws doesn't affect the others.</summary>
    [Fact]
    public void AllHearTheTimeTogether()
    {
        ExpectFaults("It ends badly");
        var first = new TimerViewUpdater(new(Theme.Body));
        first.timerEnd = () => throw new InvalidOperationException("It ends badly.");
        first.StartTimer(Now.AddSeconds(2));
        new TimerViewUpdater(label) { timerEnd = () => ends++ }.StartTimer(Now.AddSeconds(20));
        Host.Wait(2.5);
        Assert.Equal("17s", label.Text);
        // After this the label stays at 17s and ends at 0, though the wait passes the end of the
        // second timer.
        TimerController.UnsubscribeAll();
        Host.Wait(30);
        Assert.Equal(("17s", 0), (label.Text, ends));
    }
}
