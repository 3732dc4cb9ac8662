/*
 * Adds up seconds per kind of screen in a static dictionary and sends them as one event with a
 * parameter for each row of the table. A screen change or a pause closes the running interval and
 * stores the totals on the device; returning from the pause sends and clears them. If a run ends
 * before that, Init of the next run finds the stored totals and sends them first.
 */
using System.Globalization;
using Kestova.Game.Board;

namespace Kestova.Analytics;

/// <summary>Reports the seconds spent on each kind of screen, when the player comes back from a pause or starts the next run.</summary>
public sealed class EventTimeTrackingSec : AnalyticsEvent
{
    const string Key = "EventTimeTrackingSec.trackingDictionary";
    const string Workshop = "work_shop", Unknown = nameof(EnumInteractionScreen.Unknown);

    static readonly (string Parameter, string Kind)[] parameters =
    [
        ("main_gf", "game_field"), ("home_screen", "home_screen"), ("hot_plates", "hot_plates"), ("workshop", Workshop),
        ("shop", "shop"), ("social", "social"), ("quest_big_order", "sidejobSpecialOrder"), ("quest_dirty_plates", "sidejobMiseEnPlace"),
        ("quest_golden_fever", "sidejobGoldRush"), ("quest_burger", "sidejobBetterBurger"), ("quest_surprise_egg", "sidejobEggHunt"),
        ("quest_wax", "sidejobWax"), ("quest_music", "sidejobMusic"), ("other", Unknown),
    ];

    static Dictionary<string, float> trackingDictionary = [];
    static DateTime screenChanged;

    EventTimeTrackingSec() : base("time_tracking_sec")
    {
        // A kind without recorded time is sent as 0. Only kinds in the table are reported, so a
        // new one needs a row there.
        foreach (var (parameter, kind) in parameters) data[parameter] = trackingDictionary.GetValueOrDefault(kind);
    }

    static DateTime Now => Stage.Current.Clock.UtcNow;

    public static void Init()
    {
        trackingDictionary = DataStorage.GetObject<Dictionary<string, float>>(Key, JsonUtil.SerializerMode.Default, deviceSpecific: true) ?? [];
        // The stored totals belong to the run before, hence the previous session number.
        if (trackingDictionary.Count > 0) Send(ApplicationValues.sessionId - 1);

        screenChanged = Now;
        ScreensTracker.onActivityScreenChanged += ActivityScreenChanged;
        // The screen doesn't change in a pause, so its interval is closed by hand with the current
        // screen.
        EngineEventsHelper.onApplicationPaused.Add(static () => ActivityScreenChanged(ScreensTracker.interactionsScreen));
        EngineEventsHelper.onApplicationUnpaused.Add(static () => Send(ApplicationValues.sessionId));
    }

    public static float GetTime(string screen) => trackingDictionary.GetValueOrDefault(KindOf(screen));

    public static void ResetAll() => (trackingDictionary, screenChanged) = ([], default);

    static void Send(int sessionId)
    {
        var session = sessionId.ToString(CultureInfo.InvariantCulture);
        // The constructor copies the totals, so the event must be created before they are cleared.
        // Restarting the interval here also keeps the length of the pause out of the next totals.
        Analytics.SendEvent(new EventTimeTrackingSec { data = { [Analytics.KEY_SESSION_ID] = session } });
        (trackingDictionary, screenChanged) = ([], Now);
        DataStorage.DeleteKey(Key);
    }

    static void ActivityScreenChanged(string left)
    {
        // Max guards against a clock that was set back. With 12.5 seconds recorded and the screen
        // opened 30 seconds ago, the new total is 42.5.
        trackingDictionary[KindOf(left)] = GetTime(left) + (float)Math.Max(0, (Now - screenChanged).TotalSeconds);
        screenChanged = Now;
        DataStorage.SetString(Key, JsonUtil.Serialize(trackingDictionary, JsonUtil.SerializerMode.Default), true);
    }

    /// <summary>
    /// Names of the enum are their own kind. Other screens are looked up by field, so the variants
    /// of one side job share a total, as do the workshops.
    /// </summary>
    static string KindOf(string screen)
    {
        if (Enum.IsDefined(typeof(EnumInteractionScreen), screen)) return screen;

        return ScreensTracker.FieldOf(screen) switch
        {
            { Type: FieldGroup.FIELD_TYPE_SIDEJOBS, Subtype: var job } => ((SideJobsTypes)job).ToString(),
            { Type: FieldGroup.FIELD_TYPE_WORKSHOPS } => Workshop,
            _ => Unknown,
        };
    }
}
