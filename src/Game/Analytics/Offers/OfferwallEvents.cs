/*
 * Reports the steps of the offerwall, from its popup and its appearance to its use and the gems
 * received. Each class sends one event, and none of them keeps state or checks its arguments.
 */
namespace Kestova.Analytics;

public static class EventOfferwallPopupClick
{
    public static void Send(string type) => Analytics.SendEvent(new("offerwall_popup_click") { data = { ["type"] = type } });
}

public static class EventOfferwallPopupShow
{
    public static void Send(string type) => Analytics.SendEvent(new("offerwall_popup_show") { data = { ["type"] = type } });
}

public static class EventOfferwallRewardReceived
{
    /// <summary>
    /// The amount goes out as a number, unlike the text in the neighbouring reports.
    /// </summary>
    public static void Send(int gems) => Analytics.Report(() => new("offerwall_reward_receive") { data = { ["gems_amount"] = gems } });
}

public static class EventOfferwallSeen
{
    public static void Send(string placement) => Analytics.SendEvent(new("offerwall_seen") { data = { ["offerwall_placement"] = placement } });
}

public static class EventOfferwallUse
{
    public static void Send(string placement, string load) =>
        Analytics.SendEvent(new("offerwall_use") { data = { ["offerwall_placement"] = placement, ["offerwall_load"] = load } });
}
