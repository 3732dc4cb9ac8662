/*
 * Checks that the consent popup, the stored answer and the analytics that leave the game agree
 * with each other. A test either launches the game undecided and answers on the screen, or loads
 * it and changes the answer through GDPR or the settings. Send then adds recognisable events, and
 * the reports collected by the stage show which of them arrived. Delivery takes time, so the tests
 * wait or flush before they look.
 */
using Kestova.Game.App;
using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class ConsentTests() : GameFixture(keepsData: true)
{
    bool IsAsking => Stage.Root.GetBelow<UIConsentPopup>() is not null;

    [Fact]
    public void The_start_waits_for_an_answer_and_the_pages_can_be_read_before_it()
    {
        LaunchUndecided();
        Host.PressKey(Key.Escape);
        Host.Tap("Privacy");
        Host.Wait(1);
        Assert.NotNull(Stage.Root.GetBelow<PageView>());
        Host.PressKey(Key.Escape);
        Host.Wait(2);

        Assert.Null(Stage.Root.GetBelow<PageView>());
        Assert.False(ApplicationLoader.initialized);
        Assert.Empty(Stage.Report("analytics"));

        Host.Tap("I agree");
        Host.WaitForGame();
        Host.Wait(1.5);

        Assert.Equal("default", Assert.Single(Stage.Events("ConsentAccept")).GetProperty("cmp").ToString());
    }

    [Fact]
    public void After_a_refusal_nothing_is_reported_and_nobody_asks_again()
    {
        ExpectFaults("provoked");
        LaunchUndecided();
        Host.Tap("No, thanks");
        Host.WaitForGame();
        Restart();
        StartGame(new() { Level = 2 });
        ApplicationLoader.CheckGDPRAndATT();
        Log.Error("provoked");
        Host.Wait(2);

        Assert.False(IsAsking);
        Assert.Equal(GDPR.State.Declined, GDPR.state);
        // Stricter than counting events: the folder itself must not exist, even though an error
        // has just been logged on purpose.
        Assert.False(Directory.Exists(Path.Combine(Stage.Folders.Data, "reports")));
    }

    [Fact]
    public void Events_that_waited_arrive_once_in_order_and_with_their_own_session()
    {
        LoadGame();
        Send("withdrawn before it was delivered");
        GDPR.Decline(GDPR.consentPlatform);
        Send("first");
        // Imitates a write that was cut off in the middle of a record. The line break at its end
        // gives "second" a line of its own, so only the damaged record may be lost.
        File.AppendAllText(Path.Combine(Stage.Folders.Cache, "dataevents.ds"), "{\"name\":\"cut\n");
        Send("second");
        Restart();
        LoadGame();
        Send("third");

        GDPR.ForcedAccept(silent: true, GDPR.consentPlatform);
        Send("fourth");
        Host.Wait(1.5);
        AnalyticsHub.Flush();

        string[] sent = ["withdrawn before it was delivered", "first", "second", "third", "fourth"];
        // The filter drops the game's own events but keeps repetitions, so this one comparison
        // proves both the order and that nothing is delivered twice. The first name is missing
        // because the refusal discards what was still undelivered.
        Assert.Equal(sent[1..], Stage.EventNames().Where(sent.Contains));
        var first = Assert.Single(Stage.Events("first"));
        Assert.Equal(
            ("1", "True", 0.5),
            (first.GetProperty("session_id").GetString(), first.GetProperty("flag").GetString(), first.GetProperty("ratio").GetDouble()));
        Assert.Equal("2", Stage.Events("third")[0].GetProperty("session_id").GetString());
    }

    [Fact]
    public void The_switch_in_the_settings_withdraws_the_consent_also_after_a_restart_inside_the_program()
    {
        StartGame(new() { Level = 2 });
        Stage.Scenes.Load("Wait");
        Host.Wait(0.5);
        Host.WaitForGame();
        Stage.Root.GetBelow<MainScene>()!.parts.Get<Screens.SettingsFeature>().Show();
        Host.Wait(1.5);
        Send("before");

        Host.Tap(Stage.Root.AllBelow<Ui.Switch>().Single(static one => one.Node.Parent!.Name == "ui_settings_statistics").Node);
        Send("after");
        Host.Wait(1.5);

        Assert.Single(Stage.Events("app_start"));
        Assert.Single(Stage.Events("before"));
        Assert.Empty(Stage.Events("after"));
    }

    [Theory]
    [InlineData("Europe/Berlin", 1, "en-US", true, true)]
    [InlineData("Central European Standard Time", 1, "en-US", true, true)]
    [InlineData("Etc/GMT+5", -5, "en-US", true, true)]
    [InlineData("Asia/Omsk", 6, "ru-RU", true, true)]
    [InlineData("America/Chicago", -6, "en", true, true)]
    [InlineData("America/Chicago", -6, "en-US", false, true)]
    [InlineData("America/Chicago", -6, "en-US", true, false)]
    public void The_player_is_asked_wherever_consent_may_be_needed(string zone, int hours, string language, bool isOnline, bool isAsked)
    {
        // A custom zone carries the given id on any machine, whether it is an IANA or a Windows
        // name. Only a zone and a language that both point outside, with a connection to confirm
        // it, spare the player the question; "en" without a region or being offline is enough to
        // ask.
        Host.Time.Zone = TimeZoneInfo.CreateCustomTimeZone(zone, TimeSpan.FromHours(hours), zone, zone);
        Host.Languages = [language];
        LaunchUndecided(new() { Settings = new() { Network = new() { Offline = !isOnline } } });

        Assert.Equal((isAsked, isAsked ? GDPR.State.None : GDPR.State.Accepted), (IsAsking, GDPR.state));
    }

    [Theory]
    [InlineData(ConsentStatus.Obtained, false)]
    [InlineData(ConsentStatus.NotRequired, true)]
    [InlineData(ConsentStatus.Required, true)]
    [InlineData(null, true)]
    public void The_own_popup_takes_over_from_a_consent_service_that_has_no_answer(ConsentStatus? status, bool isAsked)
    {
        LaunchUndecided(new() { ConsentForm = new LocalConsentForm { Status = status } });

        Assert.Equal((isAsked, !isAsked), (IsAsking, DataStorage.GetInt(ConsentPlatformDefault.StateKey, true, 0) == 1));
    }

    static void Send(string name) => AnalyticsHub.SendEvent(name, new Dictionary<string, object> { ["flag"] = true, ["ratio"] = 0.5f });

    /// <summary>
    /// Returns while the question is still open. Waiting for the game here would not work, because
    /// the start goes on only after an answer.
    /// </summary>
    void LaunchUndecided(OutsideServices? services = null)
    {
        new GameSetup { AsksForConsent = true, Services = services }.Launch(Stage);
        Host.Wait(1);
    }
}
