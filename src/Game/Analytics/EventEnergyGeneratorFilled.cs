namespace Kestova.Game.Core;

/// <summary>An energy generator was fed.</summary>
public sealed class EventEnergyGeneratorFilled : AnalyticsEvent
{
    EventEnergyGeneratorFilled(string filledItemCode, string containerItemCode) : base("energygenerator_filled", Analytics.getSessionId(), Analytics.getLevelId())
    {
        data["fill_item"] = filledItemCode;
        data["generator_id"] = containerItemCode;
    }

    public static void Send(string filledItemCode, string containerItemCode)
    {
        var report = new EventEnergyGeneratorFilled(filledItemCode, containerItemCode);
        Analytics.SendEvent(report.name, report.data);
    }
}
