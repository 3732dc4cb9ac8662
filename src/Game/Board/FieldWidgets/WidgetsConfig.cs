namespace Kestova.Game.Board;

/// <summary>Says on which kinds of field each widget appears, and in which order.</summary>
public sealed class WidgetsConfig
{
    /// <summary>The numbers are those of <see cref="FieldGroup.Type"/>.</summary>
    public enum WidgetFieldEnum
    {
        unknown = FieldGroup.FIELD_TYPE_UNKNOWN,
        seasons = FieldGroup.FIELD_TYPE_SEASONS,
        sidejobs = FieldGroup.FIELD_TYPE_SIDEJOBS,
        workshops = FieldGroup.FIELD_TYPE_WORKSHOPS,
    }

    public IReadOnlyList<WidgetData> widgetsData { get; init; } =
    [
        new(WidgetType.workshopLeaderboard, 10, [WidgetFieldEnum.workshops]),
        new(WidgetType.dailyChallenge, 20, [WidgetFieldEnum.seasons, WidgetFieldEnum.sidejobs, WidgetFieldEnum.workshops]),
        new(WidgetType.mergeTreasures, 30, [WidgetFieldEnum.seasons]),
        new(WidgetType.sidejob, 40, [WidgetFieldEnum.seasons]),
        new(WidgetType.workshopExternal, 50, [WidgetFieldEnum.seasons]),
        new(WidgetType.luckyWheel, 60, [WidgetFieldEnum.seasons]),
        new(WidgetType.piggyBank, 70, [WidgetFieldEnum.seasons]),
    ];

    public IReadOnlyList<WorkshopPriorityOverride> workshopPriorityOverrides { get; init; } = [];

    /// <summary>A type without a record gets one that is eligible for no field.</summary>
    public WidgetData GetWidgetDataByType(WidgetType type) => widgetsData.LastOrDefault(data => data.type == type) ?? new(type, 0, []);

    public bool TryGetPriorityOverride(int workshopType, out int priority)
    {
        var found = workshopPriorityOverrides.FirstOrDefault(entry => entry.workshopType == workshopType);
        priority = found?.priority ?? -1;
        return found is not null;
    }

    /// <param name="priority">Lower numbers stand further left.</param>
    public sealed record WidgetData(WidgetType type, int priority, WidgetFieldEnum[] eligibleFields);

    /// <param name="workshopType">The workshop's index, as in <see cref="FieldGroup.Subtype"/>.</param>
    public sealed record WorkshopPriorityOverride(int workshopType, int priority);
}
