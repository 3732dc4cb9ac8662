namespace Kestova.Game.Offers;

/// <summary>Says at which entry point a group may put up its offer.</summary>
/// <param name="Type">As the remote values and the reports name it.</param>
/// <param name="Level">The only level at which it fires; null for any.</param>
public sealed record Trigger(string Type, EntryPoint entryPoint, int? Level = null)
{
    public bool FiresAt(EntryPoint asked) => (asked & entryPoint) != 0 && (Level is null || Level == ProfileStorage.numLevels);
}

public static class TriggerFactory
{
    const string PARAMETER_TYPE = "type", PARAMETER_LEVEL = "level";
    const string TRIGGER_TYPE_SCHEDULED = "scheduled", TRIGGER_TYPE_MAIN_LEVEL_COMPLETE = "main_level_complete";

    /// <summary>An unknown type is logged and gives null.</summary>
    public static Trigger? CreateTrigger(TriggerData data)
    {
        var type = data.GetStringParameter(PARAMETER_TYPE);
        if (TriggerTypesConverter.GetEntryPoint(type) is not EntryPoint.None and var entryPoint) return new(type, entryPoint);
        if (type is TRIGGER_TYPE_MAIN_LEVEL_COMPLETE) return new(type, EntryPoint.LevelComplete, data.GetIntParameter(PARAMETER_LEVEL));
        if (type is TRIGGER_TYPE_SCHEDULED) DebugEx.LogException(LogModule.Offers, "Trigger scheduled is obsolete. Use ScheduleEntry instead.");
        else DebugEx.LogWarning(LogModule.Offers, $"Unknown trigger type {type}");
        return null;
    }
}
