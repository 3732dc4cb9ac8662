namespace Kestova.Analytics;

/// <summary>Stands for "activity_start" in a treasure hunt.</summary>
public sealed class EventMergeTreasuresStart() : AnalyticsEvent("merge_treasures_start")
{
    public static void Send(string variantID) => Analytics.Report(() => new EventMergeTreasuresStart { data = { ["variant_id"] = variantID } });
}

/// <summary>A task of a treasure hunt was paid. Its numbers begin at 1.</summary>
public sealed class EventMergeTreasuresAchievement() : AnalyticsEvent("merge_treasures_achievement")
{
    public static void Send(string variantID, int milestoneNumber, int milestoneTotal, int taskNumber, int taskTotal) =>
        Analytics.Report(() => new EventMergeTreasuresAchievement
        {
            data =
            {
                ["variant_id"] = variantID,
                ["milestone_number"] = milestoneNumber,
                ["milestone_total"] = milestoneTotal,
                ["task_number"] = taskNumber,
                ["task_total"] = taskTotal,
            },
        });
}
