using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>
/// A kind of reminder of something that comes true at a known time. Each kind has at most one planned, which is stored so that it
/// outlives the run; of all kinds only the three most important are.
/// </summary>
/// <param name="index">The id of its notification.</param>
/// <param name="parseKey">Its "type" in the remote list.</param>
public abstract class ConditionalNotification(int index, string parseKey)
{
    const string REMOTE_VALUE_KEY = "NotificationsWithConditions", CONDITIONS_NOTIFICATION = "ProfileStorage_conditions_notification";
    const int CONDITIONAL_NOTIFICATIONS_MAX = 3;

    static readonly Int2 vectorEmpty = new(-1, -1);
    static ConditionalNotification[] kinds = [];

    readonly string key = CONDITIONS_NOTIFICATION + index;
    readonly string parseKey = parseKey;
    Data? data;
    NotificationData? saveData;

    /// <summary>Takes the kinds into service, with what they had planned in the last run.</summary>
    public static void Init(params ConditionalNotification[] all)
    {
        kinds = all;
        foreach (var kind in kinds)
        {
            kind.saveData = DataStorage.GetObject<NotificationData>(kind.key, JsonUtil.SerializerMode.Fast, deviceSpecific: true);
        }

        ReadConfig();
        FlexValues.onUpdated += ReadConfig;
        Notifications.onResumed += static () => Array.ForEach(kinds, static kind => kind.Reschedule());
    }

    public static void ResetAll() => kinds = [];

    /// <summary>Null before <see cref="Init"/>.</summary>
    protected static T? Find<T>() where T : ConditionalNotification => kinds.OfType<T>().FirstOrDefault();

    /// <summary>Plans or cancels by what is the case now.</summary>
    protected abstract void Check();

    protected bool IsPlannedFor(Int2? cell) => saveData?.cellPos == (cell ?? vectorEmpty);

    /// <summary>Plans anew if the planned reminder is about that cell.</summary>
    protected void Replan(Int2? cell)
    {
        if (!IsPlannedFor(cell)) return;

        Cancel();
        Check();
    }

    protected void Enqueue(int seconds, Int2? cell)
    {
        Cancel();
        if (data?.DrawBody() is not { } text) return;

        saveData = new(text, Stage.Current.Clock.Now.AddSeconds(seconds), cell ?? vectorEmpty);
        DataStorage.SetString(key, JsonUtil.Serialize(saveData, JsonUtil.SerializerMode.Fast), true);
        Reschedule();
        KeepMostImportant();
    }

    protected void Cancel()
    {
        if (saveData is null) return;

        saveData = null;
        Notifications.Cancel(index);
        DataStorage.DeleteKey(key);
    }

    static void ReadConfig()
    {
        if (FlexValues.GetObject<Data[]>(REMOTE_VALUE_KEY, JsonUtil.SerializerMode.FastWithWrapper) is not { } config) return;

        foreach (var kind in kinds)
        {
            kind.data = config.LastOrDefault(entry => kind.parseKey.Equals(entry.type, StringComparison.OrdinalIgnoreCase));
            kind.Reschedule();
        }
    }

    static void KeepMostImportant()
    {
        foreach (var kind in kinds.Where(static kind => kind.saveData?.SecondsLeft() <= 0)) kind.Cancel();

        var planned = kinds
            .Where(static kind => kind is { saveData: not null, data: not null })
            .OrderBy(static kind => (kind.data!.priority, kind.saveData!.SecondsLeft()));
        foreach (var kind in planned.Skip(CONDITIONAL_NOTIFICATIONS_MAX)) kind.Cancel();
    }

    void Reschedule()
    {
        if (saveData?.SecondsLeft() is not (> 0 and var seconds)) Cancel();
        else if (data is null) Notifications.Cancel(index);
        else Notifications.Create(seconds, data.GetTitle(), saveData.bodyText, index, GetType().Name);
    }

    public sealed class Data : NotificationTexts
    {
        /// <summary>Lower numbers are kept first.</summary>
        public int priority;

        public string type = "";
    }
}
