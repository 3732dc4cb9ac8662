/*
 * Lays out the testers' switches, a label with the player's offer segment, and buttons that open
 * other tools or share reports. A switch writes its flag to DataStorage under a key, and the
 * static properties read the same key, so other code can ask for a flag without having this
 * window. The label is rebuilt on each Show, and the copy button takes its text from there.
 */
using Kestova.Game.Offers;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Qa;

/// <summary>The testers' window: their switches, the reports, and the ways to the other tools. It is in English only.</summary>
public sealed class QAToolsWindowController : FramedPopup
{
    /// <summary>
    /// These keys name stored values: changing one makes the game forget what a tester chose.
    /// </summary>
    const string AnalyticsKey = "QAToolsManager.is_flag_checked";
    const string CellIlluminationKey = "QAToolsManager.is_flag_cellIllumination";
    const string NoAdsKey = "QAToolsManager.is_flag_noAds";

    readonly Label aiSegment = new(Theme.Faint) { Lines = 0 };

    /// <summary>
    /// The switches take their positions from storage here, once, when the window is constructed.
    /// </summary>
    public QAToolsWindowController(Action showItems, Action showLogSettings) => Frame = PopupFrame.Column(
        "QA tools",
        Dismiss,
        StoredSwitch("📈", "Analytics", AnalyticsKey, analyticsSwitch),
        StoredSwitch("💡", "Cell illumination", CellIlluminationKey, cellIlluminationSwitch),
        StoredSwitch("🚫", "No ads", NoAdsKey, noAdsSwitch),
        PopupParts.Text(aiSegment),
        PopupParts.Pair(Tool("Items", showItems), Tool("Log settings", showLogSettings)),
        PopupParts.Pair(Tool("Copy log", QALogsReportTool.CopyLogsToClipboard), Tool("Send log", QALogsReportTool.SendLogsToSlack)),
        PopupParts.Pair(
            Tool("Copy segment", CopyAiSegmentDataToClipboard), Tool("Send values", static () => QAFirebaseReportTool.GenerateFirebaseReport())));

    public static bool analyticsSwitch => DataStorage.GetBool(AnalyticsKey, true, true);

    public static bool cellIlluminationSwitch => DataStorage.GetBool(CellIlluminationKey, true, false);

    public static bool noAdsSwitch => DataStorage.GetBool(NoAdsKey, true, false);

    public override bool Show()
    {
        RefreshAiSegmentLabel();
        return base.Show();
    }

    static string BuildAiSegmentLine()
    {
        // The live assignment wins and the cache is read only when there is none; a missing
        // assignment or an empty id gives the dash.
        var assignment = AIOfferSegmentationInitializer.AssignmentSource?.Current ?? AIOfferSegmentationLoader.ReadCache();
        return assignment is { segmentId.Length: > 0 } ? $"{assignment.segmentId}\n{assignment.batchId}" : "segment: —";
    }

    void RefreshAiSegmentLabel()
    {
        // Built once and captured, so the text shown while waiting and the final one carry the
        // same segment.
        var segment = BuildAiSegmentLine();
        aiSegment.Text = $"Pool Segmentation:\npseudo: …\n{segment}";
        // The id arrives through a callback, which replaces the ellipsis; a null or empty id
        // becomes a dash.
        AnalyticsHub.getAppInstanceIdAsync(id => aiSegment.Text = $"Pool Segmentation:\npseudo: {(id is [_, ..] ? id : "—")}\n{segment}");
    }

    /// <summary>
    /// Copies what the label shows at that moment, so a tap before the id arrives copies the
    /// ellipsis.
    /// </summary>
    void CopyAiSegmentDataToClipboard() => Stage.Application.Device.Clipboard = aiSegment.Text;

    static Node Tool(string name, Action click) => PopupParts.Button(name, Surfaces.Other, ButtonRole.Other, click);

    static Node StoredSwitch(string picture, string name, string key, bool isOn)
    {
        // Inside the lambda isOn is the switch's new state, and hides the parameter, which only
        // sets the starting position.
        var toggle = new Switch(isOn => DataStorage.SetBool(key, isOn, deviceSpecific: true)) { IsOn = isOn };
        return SettingsRow.Build(name, picture, new(Theme.Body, name), new("Switch", Layout.At(1, 0.5f, 136, 76)) { toggle });
    }
}
