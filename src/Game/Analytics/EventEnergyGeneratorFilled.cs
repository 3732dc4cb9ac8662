/*
 * Tells which item filled which generator; the constructor is private, so outside code goes
 * through Send, where a failure to build the event is logged.
 */
namespace Kestova.Analytics;

/// <summary>Reports that an energy generator was filled.</summary>
public sealed class EventEnergyGeneratorFilled : AnalyticsEvent
{
    EventEnergyGeneratorFilled(string filledItemCode, string containerItemCode) : base("energygenerator_filled")
    {
        data["fill_item"] = filledItemCode;
        data["generator_id"] = containerItemCode;
    }

    public static void Send(string filledItemCode, string containerItemCode) =>
        Analytics.Report(() => new EventEnergyGeneratorFilled(filledItemCode, containerItemCode));
}
