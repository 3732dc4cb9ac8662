/*
 * Runs the testers' tools in a started game and checks what comes out of them: clipboard text,
 * report files, web requests and log lines. Tests that open the window set
 * ApplicationValues.IsForTesters before StartGame and then tap "QA". The upload test needs no
 * game; it puts a Workspace in place of the web handler, which plays back prepared answers and
 * records the requests.
 */
using System.Net;
using Kestova.Game.Qa;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class QaToolsTests : GameFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyTestersFindTheWindowWhoseReportGoesToAFolder(bool isTester)
    {
        ApplicationValues.IsForTesters = isTester;
        StartGame(new() { Level = 2, Values = { ["gems_amount_initial"] = 5 } });
        Assert.Equal(isTester, Stage.Root.AllBelow<Label>().Any(static label => label.Text == "QA"));
        if (!isTester) return;

        Host.Tap("QA");
        Host.Wait(1);
        Host.Tap("Send values");
        Assert.Contains("gems_amount_initial (Remote):\n5\n\n", Host.Clipboard, StringComparison.Ordinal);
        // One touch must write exactly one file. The wildcard covers the part of the name that
        // varies.
        var file = Assert.Single(Directory.GetFiles(Path.Combine(Stage.Folders.Data, "reports"), "firebase_report_CobbleFord_*.txt"));
        Assert.Equal(Host.Clipboard, File.ReadAllText(file));

        Host.Tap("Log settings");
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Assert.False(Stage.Root.GetBelow<LogSettingsUI>()!.IsRunning);

        Host.Tap("Items");
        Host.Wait(1);
        // The icon's parent is the item itself, and its node name is the text that a touch copies.
        var item = Stage.Root.GetBelow<QAToolItemViewer>()!.Node.Find("Icon")!.Parent!;
        Host.Tap(item);
        Assert.Equal(item.Name, Host.Clipboard);
    }

    [Theory]
    [InlineData("""{"ok":true,"upload_url":"https://files.example/up","file_id":"F1"}""", """{"ok":true}""", 3, null)]
    [InlineData("""{"ok":true,"upload_url":"https://files.example/up","file_id":"F1"}""", """{"ok":false,"error":"no_channel"}""", 3, "error: no_channel")]
    [InlineData("""{"ok":false,"error":"invalid_auth"}""", "", 1, "Failed to get upload URL: invalid_auth")]
    [InlineData("<html>", "", 1, "Failed to get upload URL")]
    public void AnUploadTakesThreeStepsAndStopsAtARefusal(string first, string last, int requests, string? fault)
    {
        if (fault is not null) ExpectFaults(fault);
        // The middle answer belongs to the upload of the content. It is empty, and the third step
        // follows all the same, so its body is not needed.
        using var workspace = new Workspace(first, "", last);
        Stage.Web.HandlerOverride = workspace;
        new SlackFileUploader(new() { Url = new("https://chat.example/"), BotToken = new("s3cret"), Channel = "C1" }).UploadTextFile("é", "a.txt", "Hi");
        Host.Wait(1);

        // The length counts UTF-8 bytes, not characters: "é" is one character but gives length=2.
        string[] all =
        [
            "https://chat.example/api/files.getUploadURLExternal Bearer s3cret filename=a.txt&length=2",
            "https://files.example/up Bearer s3cret é",
            """https://chat.example/api/files.completeUploadExternal Bearer s3cret channel_id=C1&initial_comment=Hi&files=[{"id":"F1","title":"a.txt"}]""",
        ];
        // A refusal at the first step leaves one request, so only the first line is compared. A
        // refusal at the last step comes after all three.
        Assert.Equal(all[..requests], workspace.Requests);
        // The token has to go out with the requests but must not reach the log.
        Assert.DoesNotContain(Lines, static line => line.Contains("s3cret", StringComparison.Ordinal));
    }

    [Fact]
    public void WithoutALiveSegmentTheWindowShowsTheStoredOne()
    {
        ApplicationValues.IsForTesters = true;
        // The assignment is stored before the game starts, so it is there to be read when no live
        // segment exists.
        DataStorage.SetString("PoolSegmentation.assignment", """{"assignment":{"segmentId":"s7","batchId":"b1"}}""", false);
        StartGame(new() { Level = 2 });

        Host.Tap("QA");
        Host.Wait(1);
        Host.Tap("Copy segment");

        Assert.EndsWith("\ns7\nb1", Host.Clipboard, StringComparison.Ordinal);
    }

    [Fact]
    public void ARestartWithRunningJobsLogsNoErrorAndKeepsTheTools()
    {
        ApplicationValues.IsForTesters = true;
        var scene = StartGame(new() { Level = 6, Activities = true });
        Host.ClosePopups();
        Host.Tap("QA");
        Host.Wait(1);
        Host.Tap("Log settings");

        Host.Tap("Restart");
        // Waits until the old scene is gone and the new one has its tools, so that the next touch
        // on "QA" cannot meet the old window.
        Host.WaitUntil(() => !scene.Exists && Stage.Scenes.Current!.GetBelow<DebugToolsInitializer>() is not null);
        Host.WaitForGame();

        Host.Tap("QA");
    }

    [Fact]
    public void TheProfilerReportsEachStepsOwnTime()
    {
        var profiler = new TimeProfiler("Start");
        foreach (var (step, seconds) in (ValueTuple<string, double>[])[("a", 0.5), ("b", 0.75)])
        {
            // Each frame moves the clock on by the length of one step. The second step must be
            // reported as 0.750, the time since the previous report, and not as 1.250, the time
            // since the start.
            Host.Frame(TimeSpan.FromSeconds(seconds));
            profiler.ReportStep(step);
        }

        Assert.Equal("Time Profile Report: Start\n0.500s: a\n0.750s: b\nTotal time: 1.250s\n", profiler.GetReport());
    }

    /// <summary>
    /// Gives the answers in the order of the requests, whatever their address.
    /// </summary>
    sealed class Workspace(params string[] answers) : HttpMessageHandler
    {
        public List<string> Requests { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var body = await request.Content!.ReadAsStringAsync(cancellationToken);
            // The body is decoded so that the expected lines can be written as plain text.
            Requests.Add($"{request.RequestUri} {request.Headers.Authorization} {WebUtility.UrlDecode(body)}");
            // The request was added just before, so the first one gets answers[0]. A request
            // beyond the prepared answers fails with an index out of range.
            return new() { Content = new StringContent(answers[Requests.Count - 1]) };
        }
    }
}
