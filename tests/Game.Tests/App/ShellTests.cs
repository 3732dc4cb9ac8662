/*
 * Checks what surrounds the play itself: update popups, the help page, incoming links, review
 * requests, achievements, the frame rate and the report files. The tests set the conditions on
 * Host, Stage or GameSetup before the start, then read the result from the opened addresses, the
 * log or the reports on the disk. Where something has to happen during loading or may stop it,
 * they use Launch, which doesn't wait for the game.
 */
using Kestova.Game.App;
using Kestova.Game.Platform;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>Updates, links, reviews and achievements.</summary>
public sealed class ShellTests() : GameFixture(keepsData: true)
{
    static readonly Uri store = new("https://store.example/game");

    [Theory]
    [InlineData("version_latest", "soft")]
    [InlineData("version_min_supported", "hard")]
    public void An_update_popup_leads_to_the_store(string limit, string type)
    {
        new GameSetup
        {
            Level = 2,
            Values = { ["force_update_config"] = $$"""{"{{limit}}":"99.1_b7"}""" },
            Services = new() { Settings = new() { Links = new() { Store = store } } },
        }.Launch(Stage);
        Host.Wait(2);
        Host.Tap("Update");
        // Escape dismisses the soft popup and lets the loading finish, but must leave the hard one
        // open and the game not started.
        Host.PressKey(Key.Escape);
        Host.Wait(1);

        var report = Assert.Single(Stage.Events("force_update_popup"));
        Assert.Equal((type, "99.1_b7"), (report.GetProperty("type").ToString(), report.GetProperty("update_app_version").ToString()));
        Assert.Equal([store], Host.Opened);
        Assert.Equal((type == "soft", type == "hard"), (ApplicationLoader.initialized, OpenedPopupTracker.anyPopupsOpened));
    }

    [Theory]
    [InlineData("https://help.example/", false, true)]
    [InlineData("https://help.example/", true, false)]
    [InlineData("file:///bin/sh", false, false)]
    [InlineData("", false, false)]
    public void Help_opens_a_web_page_or_else_the_own_one(string address, bool prefersDesk, bool opensBrowser)
    {
        // Just one case opens the browser: a web address without the help desk preferred. A file
        // address or an empty one falls back to the game's own page.
        LoadGame(new() { Values = { ["settings_faq_url"] = address, ["settings_helpshift_active"] = prefersDesk } });

        HelpshiftHelper.OpenFaq();

        Assert.Equal((opensBrowser, !opensBrowser), (Host.Opened.Count == 1, Stage.Root.GetBelow<PageView>() is not null));
    }

    [Fact]
    public void Links_are_reported_at_the_start_and_while_the_game_runs_but_never_with_a_sign_in_code()
    {
        // Must be set before the start to count as the link that opened the game; the next one
        // arrives while it runs.
        Stage.Application.StartLink = "cobbleford://first?from=mail";
        StartGame();
        Stage.Application.ActivateDeepLink("vk1://signed-in?code=secret");
        Host.Wait(1.5);

        // The ordinary link keeps its query, while the sign-in link loses everything from the
        // question mark on, and with it the code.
        Assert.Equal(
            ["cobbleford://first?from=mail", "vk1://signed-in"],
            Stage.Events("DeepLinkActivated").Select(static link => link.GetProperty("url").ToString()));
    }

    [Fact]
    public void A_link_that_comes_during_loading_is_not_lost()
    {
        new GameSetup().Launch(Stage);
        // The loading has only just begun here, so the link has to be kept until it can be
        // reported.
        Stage.Application.ActivateDeepLink("cobbleford://early");
        Host.WaitForGame();
        Host.Wait(1.5);

        Assert.Equal("cobbleford://early", Assert.Single(Stage.Events("DeepLinkActivated")).GetProperty("url").ToString());
    }

    [Fact]
    public void Each_session_threshold_asks_for_one_review()
    {
        var asked = new List<int>();
        for (var session = 1; session <= 4; session++)
        {
            // The parts that aren't numbers are passed over, which leaves 4, 2 and 2. Session 1
            // reaches none, session 2 uses up one 2, session 3 the other and session 4 the 4, so
            // the running totals are 0, 1, 2 and 3.
            LoadGame(new() { Values = { ["rate_us"] = "4;x;2;;2" } });
            RateUsDialog.Show();
            asked.Add(Lines.Count(static line => line.StartsWith("RateUsDialog.", StringComparison.Ordinal)));
            Restart();
        }

        Assert.Equal([0, 1, 2, 3], asked);
    }

    [Fact]
    public void Achievements_wait_for_the_sign_in_and_are_unlocked_once()
    {
        ExpectFaults("Failed to unlock");
        // The order matters, since the report outlives the restarts: a canceled and a failing
        // sign-in add nothing, the first good one adds two lines, and the next must not add them
        // again.
        Assert.Empty(Play(new() { Answer = SignInStatus.Canceled }));
        Assert.Empty(Play(new() { IsFailing = true }));
        Assert.Equal(["level_10", "first_steps"], Play(new()));
        Assert.Equal(["level_10", "first_steps"], Play(new()));

        string[] Play(LocalGamesService games)
        {
            Restart();
            StartGame(new() { Level = 12, Services = new() { Games = games } });
            Host.Frames(6);
            // A level change on top of the start gives the unlocking another occasion, which must
            // not lead to duplicates.
            GeneralAchievementsRemote.OnPlayerLevelChanged(13);
            Host.Frames(2);
            return [.. Stage.Report("achievements").Select(static line => line.GetProperty("unlocked").ToString())];
        }
    }

    [Theory]
    [InlineData(3072, 30)]
    [InlineData(4096, 60)]
    public void Little_memory_halves_the_frame_rate(int megabytes, int frameRate)
    {
        // Has to be known before the load. The limit lies above 3072, and 4096 already gets the
        // full rate.
        Host.MemoryMegabytes = megabytes;
        LoadGame();

        Assert.Equal(frameRate, Stage.Application.TargetFrameRate);
    }

    [Fact]
    public void A_report_file_stays_bounded_and_keeps_the_newest_lines()
    {
        var file = new JsonLinesFile("small", maxBytes: 500);
        // Even the shortest JSON for these numbers comes to about 1390 bytes with its line breaks,
        // so staying under 1000 means that old lines were dropped. The lower bound of 450 rules
        // out that nearly all were.
        for (var number = 0; number < 100; number++) file.Append(new KeyValuePair<string, object?>("number", number));

        Assert.InRange(new FileInfo(file.FullName).Directory!.GetFiles().Sum(static one => one.Length), 450, 1000);
        Assert.Equal(99, Stage.Report("small")[^1].GetProperty("number").GetInt32());
    }
}
