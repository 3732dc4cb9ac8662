/*
 * Builds the popup for a local offerwall or partner page from its TestPage, whose Finish and Close
 * callbacks carry the outcome back.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>The page of a local offerwall. It says that it is a test, and offers its one task.</summary>
public sealed class TestPageDialog : StandaloneDialog
{
    readonly TestPage page;

    TestPageDialog(TestPage page)
    {
        this.page = page;
        var isLinking = page.Kind is TestPageKind.Linking;
        // A missing Finish is tested first, so a linking page without a task also gets the "no
        // task" text and a button that just leaves.
        var task = page.Finish is null ? "ui_test_page_no_task" : isLinking ? "ui_test_page_link" : "ui_test_page_task";
        Frame = PopupFrame.Column(
            Text("ui_test_page_title"),
            Leave,
            PopupParts.Picture(isLinking ? "🔗" : "🦆"),
            PopupParts.Heading(Text(task)),
            PopupParts.Text(Text("ui_test_page_text")),
            page.Finish is null
                ? PopupParts.Dismiss(Text("ui_test_ad_go_on"), Leave)
                : PopupParts.Continue(Text(isLinking ? "ui_partner_link_button" : "ui_test_page_finish"), Finish));
    }

    public static void Show(TestPage page) => Stage.Root.Add(Build("Test page", new TestPageDialog(page)));

    public override bool HandleBack()
    {
        Leave();
        return true;
    }

    void Leave() => Close(page.Close);

    /// <summary>
    /// Joined delegates run in order, so the task is reported as finished before the page is
    /// reported as closed.
    /// </summary>
    void Finish() => Close(page.Finish + page.Close);

    static LocalizedText Text(string key) => MergeLocalization.Localized(key);
}
