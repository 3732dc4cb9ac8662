using Kestova.Game.Values;

namespace Kestova.Game.Activities;

/// <summary>Knows the variant with which a new player meets each activity, and remembers which instance that was.</summary>
/// <param name="isInstanceFinished">Also true for an instance that no longer exists.</param>
/// <param name="isWanted">Whether an activity id's first-time variant exists and the player still needs it.</param>
public sealed class FtueActivitiesProvider(Func<string, bool> isInstanceFinished, Func<string, string, bool> isWanted)
{
    public const string FTUE_ACTIVITIES_CONFIG_KEY = "ftue_activities_config";
    const string FTUE_ACTIVITIES_SAVE_KEY = "FtueActivitiesProvider.save";

    readonly SaveData saveData = DataStorage.GetObject<SaveData>(FTUE_ACTIVITIES_SAVE_KEY, JsonUtil.SerializerMode.Default, false) ?? new();

    Dictionary<string, string> Instances => saveData.activityIdToFtueInstanceId;

    /// <summary>The configured first-time variant, whether it has been played or not.</summary>
    public static string? GetFtueActivityVariant(string activityId) =>
        FlexValues.GetObject<FtueActivityConfigRecord[]>(FTUE_ACTIVITIES_CONFIG_KEY)?.FirstOrDefault(entry => entry.activityType == activityId)?.variantId;

    /// <summary>The first-time variant, as long as it has yet to be handed out.</summary>
    public string? GetDueVariant(string activityId) =>
        !Instances.ContainsKey(activityId) && GetFtueActivityVariant(activityId) is { } variant && isWanted(activityId, variant) ? variant : null;

    /// <summary>Whether the first-time instance was handed out and isn't finished.</summary>
    public bool IsRunning(string activityId) => Instances.TryGetValue(activityId, out var instanceId) && !isInstanceFinished(instanceId);

    public void OnActivityInstanceCreated(string activityId, string instanceId)
    {
        if (GetDueVariant(activityId) is null) return;

        Instances[activityId] = instanceId;
        DataStorage.SetObject(FTUE_ACTIVITIES_SAVE_KEY, saveData, false);
    }

    sealed class FtueActivityConfigRecord
    {
        public string activityType = "";
        public string variantId = "";
    }

    sealed class SaveData : ISerializableToJson
    {
        public Dictionary<string, string> activityIdToFtueInstanceId = [];

        public void PostDeserialize() => activityIdToFtueInstanceId ??= [];
    }
}
