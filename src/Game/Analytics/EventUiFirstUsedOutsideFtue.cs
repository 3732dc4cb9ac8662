/*
 * Keeps the names already reported in one stored string and sends an event only for a name that
 * isn't in it.
 */
namespace Kestova.Analytics;

/// <summary>Reports the first use of each part of the interface outside a tutorial.</summary>
public static class EventUiFirstUsedOutsideFtue
{
    const string Key = nameof(EventUiFirstUsedOutsideFtue);

    public static void Send(UiId id)
    {
        // Bars on both sides make only whole names match; two reported parts are stored as
        // "|gem_button||coin_button|".
        var (sent, mark) = (DataStorage.GetString(Key, false, ""), $"|{id}|");
        if (sent.Contains(mark)) return;
        DataStorage.SetString(Key, sent + mark, false);
        Analytics.SendEvent(new AnalyticsEvent("ui_first_used_outside_ftue") { data = { ["ui_id"] = id.ToString() } });
    }

    /// <summary>
    /// Names are stored and sent, so a renamed member would be reported again.
    /// </summary>
    public enum UiId
    {
        shop_button_main,
        shop_button_gf,
        gem_button,
        coin_button,
        collections_button,
        sj_button_main,
        sj_button_gf,
        settings_button,
        reputation_button,
        information_button,
        orders_button,
    }
}
