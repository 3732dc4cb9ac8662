using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>The help desk: answers to the questions that players ask most, inside the game.</summary>
public static class HelpshiftHelper
{
    const string KeyPrefix = "page_help_";

    /// <summary>The id of an answer is its key without the prefix.</summary>
    static readonly PageSection[] answers =
    [
        new("🌱", "page_help_merge"), new("energy", "page_help_energy"), new("🎒", "page_help_room"),
        new("🎁", "page_help_chests"), new("🔔", "page_help_reminders"),
    ];

    /// <param name="faqId">One answer; all are shown when there is no such answer.</param>
    public static void ShowHelp(string faqId = "") =>
        PageView.Show("ui_settings_help", Array.Find(answers, answer => answer.Key == KeyPrefix + faqId) is { } one ? [one] : answers);

    /// <summary>Opens the web page that remote values name, unless they prefer the help desk or name none.</summary>
    public static void OpenFaq()
    {
        var prefersDesk = FlexValues.GetBool("settings_helpshift_active");
        if (!prefersDesk && WebLinks.Parse(FlexValues.GetString("settings_faq_url")) is { } page) WebLinks.Open(page);
        else ShowHelp();
        if (!prefersDesk) AnalyticsHub.SendEvent(new AnalyticsEvent("faq_opened"));
    }
}
