/*
 * Checks which reminders the player gets while the game is minimised, and when. Minimise pauses
 * the application and lets one long frame pass; Titles then reads what the host has shown so far.
 * Each time is tested from both sides, first just before it is due and then just after.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Platform;
using Kestova.Game.Screens;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class RemindersTests() : GameFixture(keepsData: true)
{
    IEnumerable<string> Titles => Host.Notified.Select(static shown => shown.Title);

    [Fact]
    public void Full_energy_is_announced_while_minimised_also_after_a_return_and_a_restart()
    {
        StartGame(new() { Level = 2 });
        Host.Frames(3);
        CurrencyManager.instance.energySystem.SpendEnergy(60, GameplayInterfaceState.Main, FieldGroup.CreateSeasons(0), default);
        Restart(TimeSpan.FromMinutes(10));
        StartGame();
        Host.Wait(1.5);
        Host.StayAway(TimeSpan.FromMinutes(10));

        // Counted from the spending, 10 minutes of restart, 10 away and 99 minimised make 119, and
        // nothing is due yet. The next 2 minutes bring it to 121, so the refill is announced in
        // between, and neither the restart nor the return has begun the count anew.
        Minimise(TimeSpan.FromMinutes(99));
        Assert.Empty(Titles);
        Host.Frame(TimeSpan.FromMinutes(2));
        Host.ClickNotification();

        Assert.Equal(["Well rested"], Titles);
        Assert.Equal("Energy", Assert.Single(Stage.Events("notification_launch")).GetProperty("type").ToString());
    }

    [Fact]
    public void Only_the_three_most_important_stay_planned_and_none_comes_during_play_or_an_ad()
    {
        ProfileStorage.numEnergy = 50;
        StartGame(new() { Level = 2 });
        Host.Frames(3);
        ConditionalNotificationChest.TryEnqueue(5, new(0, 0));
        Host.Frame(TimeSpan.FromSeconds(10));
        ConditionalNotificationChest.TryEnqueue(5, new(0, 0));
        InterruptiveOverlay.Begin();
        Minimise(TimeSpan.FromSeconds(10));
        InterruptiveOverlay.End();
        Stage.Application.Pause(false);
        Assert.Empty(Titles);

        // These three and the refilled energy make four candidates, of which only three titles may
        // appear within the three hours.
        ConditionalNotificationChestMissed.TryEnqueue(new(1, 1));
        ConditionalNotificationChest.TryEnqueue(600, new(0, 0));
        ConditionalNotificationField.TryEnqueue(60, new(2, 2));
        Minimise(TimeSpan.FromHours(3));

        Assert.Equal(["Back to work?", "Open at last", "Well rested"], Titles);
    }

    [Fact]
    public void A_started_chest_is_announced_as_open_and_not_as_forgotten_even_if_no_store_answers()
    {
        ExpectFaults("The local store was told to fail");
        StartGame(new() { Level = 2, OnBoard = true, Services = new() { Store = new LocalStore { IsFailing = true } } });
        Host.Frames(3);
        var game = Stage.Root.GetBelow<GameplayScene>()!.gameState;
        game.DestroyItemsFromField();
        var (chest, cell) = (ResourcesPack.instance.GetItemObjectByCode("cc1")!.currentItemData, game.GetFreeCell()!);
        game.DropRewardsItem(new(chest.ChainName, chest.Order, 0, GameplayInterfaceManager.currentFieldGroup), cell, default);
        Host.Wait(1);
        Assert.True(((ItemFiniteContainer)cell.item!).TryOpenChest());

        Minimise(TimeSpan.FromSeconds(chest.timeToUnlock - 5));
        Assert.Empty(Titles);
        Host.Frame(TimeSpan.FromHours(2));
        Assert.Equal(["Open at last"], Titles);
    }

    /// <summary>
    /// The reminder takes the next time its hour strikes and adds the given days. From 10:15 to
    /// 18:00 are 27900 seconds; at exactly 18:00 the hour counts as past and a full day follows.
    /// From 20:40 the next 9:00 is tomorrow, and two days more make 217200 seconds.
    /// </summary>
    [Theory]
    [InlineData("10:15", 0, 18, 27900)]
    [InlineData("18:15", 0, 18, 85500)]
    [InlineData("18:00", 0, 18, 86400)]
    [InlineData("20:40", 2, 9, 217200)]
    public void A_daily_reminder_comes_at_its_hour(string now, int day, int hour, int seconds)
    {
        var schedule = new[] { new { day, hour, title = "Come back", body = (string[])["notification_daily_body"] } };
        StartGame(new() { Level = 2, Values = { ["TimeBasedNotifications"] = schedule } });
        Host.Frames(3);
        // Aims at tomorrow's time of day, so the span is positive whatever the clock shows after
        // the start.
        Host.StayAway(Stage.Clock.Now.Date.AddDays(1) + TimeSpan.Parse(now, null) - Stage.Clock.Now);

        Minimise(TimeSpan.FromSeconds(seconds - 2));
        Assert.Empty(Titles);
        Host.Frame(TimeSpan.FromSeconds(4));
        Assert.Equal(["Come back"], Titles);
    }

    /// <summary>
    /// Leaves the application paused, so a further Host.Frame extends the same absence; a test that
    /// plays on has to end the pause itself.
    /// </summary>
    void Minimise(TimeSpan time)
    {
        Stage.Application.Pause(true);
        Host.Frame(time);
    }
}
