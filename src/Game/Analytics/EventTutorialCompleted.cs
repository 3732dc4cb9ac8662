using System.Globalization;

namespace Kestova.Analytics;

/// <summary>Reports that a new player has completed the first tutorial.</summary>
public sealed class EventTutorialCompleted(string tutorialName = "First steps", int tutorialId = 1)
    : AnalyticsEvent("ftue_completed"), IAttributionEvent
{
    void IAttributionEvent.Send() => AttributionEvents.Track(
        name, ("af_success", "true"), ("af_tutorial_id", tutorialId.ToString(CultureInfo.InvariantCulture)), ("af_tutorial_content", tutorialName));
}
