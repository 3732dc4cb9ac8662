/*
 * Plays pieces of the game and checks what its analytics leave behind. Most checks read the report
 * files through Stage.Events and Stage.Report, others look at the parameters recorded in memory by
 * Reports, and one catches a web request with Backend. The files outlive a restart, so an index
 * such as [1] counts events over both sessions.
 */
using System.Text.Json;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Game.Tests;

public sealed class SessionReportsTests : TutorialFixture
{
    [Fact]
    public void The_first_evening_stands_in_the_file_once_and_in_order_and_the_next_start_sums_it_up()
    {
        Play("FirstV2", "CompleteLevelV2");
        Follow();
        foreach (var order in Scene.goalsController.CurrentGoals) order.Completed = true;
        Scene.orders.CompleteLevel(false);
        Host.Close();

        var names = Stage.EventNames();
        // The reader in memory records a flush as an event of its own, which the file does not
        // contain.
        Assert.Equal(Reports.Events.Where(static name => name != "flush"), names);
        string[] milestones = ["app_start", "level_start", "ftue_completed", "level_complete"];
        // Comparing the filtered list with the milestones themselves proves both their order and
        // that none occurs twice.
        Assert.Equal(milestones, names.Where(milestones.Contains));
        Assert.Equal(
            "session_id level_id average_fps amount_of_bad_frames time_from_last_event_1s time_spent spent_energy merges_count user_id",
            string.Join(' ', Stage.Events("level_complete")[0].EnumerateObject().Select(static parameter => parameter.Name)));
        // The attribution report leaves out level_start but keeps the other three milestones in
        // order.
        Assert.Equal(
            ["app_start", "ftue_completed", "level_complete"],
            Stage.Report("attribution").Select(static line => line.GetProperty("event").ToString()).Where(milestones.Contains));
        var merges = Stage.Events("level_complete")[0].GetProperty("merges_count").GetInt32();
        // Taken before the restart, because it must measure the first session alone.
        var seconds = Stage.Clock.RealTime;

        Restart();
        Play("FirstV2", "CompleteLevelV2");

        var start = Stage.Events("app_start")[1];
        // Without this check the comparison below would also pass if no merge had been counted at
        // all.
        Assert.True(merges > 0);
        Assert.Equal(("2", merges), (start.GetProperty("session_id").ToString(), start.GetProperty("merges_main_gf").GetInt32()));
        // The second start writes the time of the first session, hence session_id 1. Up to 3
        // seconds of the real time may be missing from it.
        var time = Assert.Single(Stage.Events("time_tracking_sec"));
        Assert.Equal("1", time.GetProperty("session_id").ToString());
        Assert.InRange(time.GetProperty("main_gf").GetDouble(), seconds - 3, seconds);
    }

    [Fact]
    public void The_start_of_a_late_game_names_the_tower_and_the_activities_on_offer()
    {
        StartGame(new() { Level = 20, Tower = true, Activities = true });
        Host.Wait(1.5);

        var start = Assert.Single(Stage.Events("app_start"));
        // GetProperty throws if the parameter is absent, so this also proves that it was sent.
        Assert.NotEqual("False", start.GetProperty("hotplates_available").ToString());
        Assert.Contains("sidejob", start.GetProperty("activity_id_available").ToString(), StringComparison.Ordinal);
    }

    [Fact]
    public void Changed_settings_are_reported_every_other_day_at_most()
    {
        LoadGame();
        Host.Wait(1);
        var sent = new List<int>();
        foreach (var hasMusic in (bool[])[true, false, false, false, false, false])
        {
            ProfileStorage.musicSettings = hasMusic;
            EventDeviceState.TryToSend();
            // Moves the clock on by a day after each attempt, so the attempts are one day apart.
            Host.Frame(TimeSpan.FromDays(1));
            sent.Add(Stage.Events("device_state").Length);
        }

        // The first state is sent on day 0. The change on day 1 comes too early and waits until
        // day 2, when two days have passed. After that nothing differs from what was sent, so the
        // count stays at 2.
        Assert.Equal([1, 1, 2, 2, 2, 2], sent);
    }

    [Fact]
    public void Doubled_energy_is_reported_with_its_time_and_cost_across_a_restart()
    {
        Enter();
        Choose(EnergyConsumptionMode.Double);
        Host.FastForward(TimeSpan.FromSeconds(100));
        var spawn = new CurrencySinkDataContainer(EnumNotEnoughTrigger.drop_from_container, default, default);
        CurrencyManager.instance.energySystem.SpendEnergy(2, GameplayInterfaceState.Main, FieldGroup.CreateSeasons(0), spawn);
        Host.Wait(1.5);
        Restart(TimeSpan.FromHours(1));
        Enter();
        // Choosing the doubled mode again after the restart must not report a second "On": the
        // period begun before it goes on.
        Choose(EnergyConsumptionMode.Double);
        Choose(EnergyConsumptionMode.Single);

        var changes = Stage.Events("energy_toggle_changed");
        Assert.Equal(["On", "Off"], changes.Select(static change => change.GetProperty("action").ToString()));
        // 100 seconds of play and the short waits fit the range, whereas the hour away would add
        // 3600. The 2 energy spent before the restart are still included.
        Assert.InRange(changes[1].GetProperty("time_spent").GetInt32(), 100, 110);
        Assert.Equal(2, changes[1].GetProperty("spent_energy_main_gf").GetInt32());

        void Enter() => StartGame(new() { Level = 6, OnBoard = true });

        static void Choose(EnergyConsumptionMode mode)
        {
            // The sender is not told the mode, so it has to be stored first.
            ContainerDataStorage.EnergyConsumptionMode = mode;
            EventToggleChangedSender.AfterModeChanged();
        }
    }

    [Fact]
    public void User_properties_follow_the_energy_items_and_the_generator_that_the_player_owns()
    {
        // Connected before the start, so that properties set while the game loads are recorded
        // too.
        AnalyticsHub.Connect(Reports);
        StartGame(new() { Level = 2, OnBoard = true });
        Assert.Equal(true, Reports.Parameters["noengen"]);

        Host.Drag(this[2, 3].Node, this[2, 4].Node);
        Host.Wait(1);
        var energy = Config.ResourcesPack.instance.GetItemData("energy", 1)!;
        var field = GameplayInterfaceManager.currentFieldGroup;
        Scene.gameState.DropRewardsItem(new("energy", 1, 0, field), Scene.gameState.GetFreeCell()!, default);
        var generator = Config.ResourcesPack.instance.GetItemObjectByCode("engen_offer")!.currentItemData;
        // The generator goes to the rewards box and not onto the board, which is already enough to
        // turn "noengen" off.
        RewardsBox.AddRewardItem(generator.ChainName, generator.Order, field);
        Host.Wait(2);

        // The energy item dropped on the board counts under "pack" with its consumable value. With
        // two dollar signs only double braces insert a value, so the single ones stay part of the
        // JSON.
        Assert.Equal($$"""{"mailbox":0,"pack":{{energy.consumableValue}},"alb":0}""", Reports.Parameters["stored_energy"]);
        Assert.Equal(false, Reports.Parameters["noengen"]);
    }

    [Fact]
    public void The_containers_of_the_board_are_uploaded_after_a_level()
    {
        var backend = new Backend();
        // Set before the game starts, so that its requests go to Backend and not to the network.
        Stage.Web.HandlerOverride = backend;
        StartGame(new()
        {
            Level = 2,
            OnBoard = true,
            Values = { ["containers_analysis_enabled"] = true },
            Services = new() { Settings = new() { Reports = new() { CloudFunctions = new("http://127.0.0.1/functions") } } },
        });
        // Counted before the level is completed, as completing it may change the board.
        var working = Scene.gameState.fieldItems.Count(static item => item is ItemContainer { interactable: true });

        Scene.orders.CompleteLevel(false);
        Host.Frames(2);

        var form = System.Web.HttpUtility.ParseQueryString(backend.Posts["/functions/updateContainers"]);
        // The level sent is the one reached, 2 + 1 = 3. The data maps names to counts, and their
        // sum must equal the number of interactable containers.
        Assert.Equal(("3", working), (form["level"], JsonSerializer.Deserialize<Dictionary<string, int>>(form["data"]!)!.Values.Sum()));
    }

    sealed class Backend : HttpMessageHandler
    {
        public Dictionary<string, string> Posts { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Keeps the body as text under its path, so a later request to the same path replaces
            // it. A request without a body leaves no entry.
            if (request.Content is { } form) Posts[request.RequestUri!.AbsolutePath] = await form.ReadAsStringAsync(cancellationToken);
            // A new response has status 200, so the game takes the upload as accepted.
            return new();
        }
    }
}
