using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>The player's consent to data processing. The first active platform answers for it.</summary>
public static class GDPR
{
    static List<IConsentPlatform> consentPlatforms = [];
    static bool popupRequested;
    static bool? gdprOnAppStart;

    public static event Action<State>? onConsentStateChanged;

    public enum State
    {
        /// <summary>Start-up hasn't come to the consent yet.</summary>
        Unknown = -1,

        /// <summary>The player hasn't decided yet.</summary>
        None,
        Accepted,
        Declined,
    }

    public static bool isInit => consentPlatforms.Count > 0;

    public static IConsentPlatform consentPlatform =>
        consentPlatforms.Find(static platform => platform.active) ?? throw new InvalidOperationException("Default CMP not implemented!");

    public static State state => isInit ? consentPlatform.state : State.Unknown;

    public static bool applicable => consentPlatform.applicable;

    /// <summary>Whether the main scene checks the consent from the first level on.</summary>
    public static bool GDPROnAppStart => gdprOnAppStart ??= FlexValues.GetBool("att_gdpr_app_start", false);

    public static void Init(params IEnumerable<IConsentPlatform> platforms) => consentPlatforms = [.. platforms];

    /// <summary>Asks an undecided player, at most once in a run.</summary>
    public static void Check(Action completed)
    {
        if (state is not State.None || popupRequested)
        {
            completed();
            return;
        }

        popupRequested = true;
        consentPlatform.ShowDialog(silent: false, completed, () => consentPlatform.ShowDialog(silent: false, completed, completed));
    }

    /// <summary>Asks a player who has refused once more. May be called from any thread.</summary>
    public static void ShowDialog(Action completed) =>
        EngineEventsHelper.CallOnMainThread(() => consentPlatform.ShowDialog(silent: true, completed, completed));

    /// <param name="silent">Whether the acceptance goes unreported.</param>
    public static void ForcedAccept(bool silent, IConsentPlatform platform)
    {
        Decide(platform, platform.Accept);
        if (!silent) EngineEventsHelper.StartRoutine(ReportAcceptance(platform));
    }

    public static void Decline(IConsentPlatform platform) => Decide(platform, platform.Decline);

    public static void UnsubscribeAll() => onConsentStateChanged = null;

    public static void ResetAll()
    {
        UnsubscribeAll();
        (consentPlatforms, popupRequested, gdprOnAppStart) = ([], false, null);
    }

    static void Decide(IConsentPlatform platform, Action record)
    {
        var before = state;
        consentPlatforms = [platform];
        record();
        if (state != before) onConsentStateChanged.Raise(state);
    }

    /// <summary>Waits a second, in which start-up connects the analytics sinks.</summary>
    static IEnumerator<Wait> ReportAcceptance(IConsentPlatform platform)
    {
        yield return Wait.RealSeconds(1);
        AnalyticsHub.SendEvent("ConsentAccept", new Dictionary<string, object> { ["cmp"] = platform.name });
    }
}
