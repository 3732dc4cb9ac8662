namespace Kestova.Analytics;

/// <summary>An energy generator was fed.</summary>
public sealed class EventEnergyGeneratorFilled : AnalyticsEvent
{
    EventEnergyGeneratorFilled(string filledItemCode, string containerItemCode) : base("energygenerator_filled")
    {
        data["fill_item"] = filledItemCode;
        data["generator_id"] = containerItemCode;
    }

    public static void Send(string filledItemCode, string containerItemCode) =>
        Analytics.SendEvent(new EventEnergyGeneratorFilled(filledItemCode, containerItemCode));
}
