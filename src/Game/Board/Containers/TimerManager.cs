namespace Kestova.Game.Board;

/// <summary>
/// Stores when each item's timer on the current field started, so that recharging and opening continue while the game is closed.
/// </summary>
public static class TimerManager
{
    /// <summary>The id under which the inventory has its timers.</summary>
    public const string Inventory = "inventory";

    /// <summary>The string id of the current field. Each field has its own timers.</summary>
    public static string currentQuestIndex { get; private set; } = "";

    /// <summary>Call it before the field's items are created.</summary>
    public static void SetActiveQuest(string index) => currentQuestIndex = index;

    /// <summary>Starts the item's timer, with that many seconds already elapsed.</summary>
    public static void SetTimer(int idx, int additionalTime)
    {
        var started = new Timer(Stage.Current.Clock.Now.AddSeconds(-additionalTime));
        Store(idx, JsonUtil.Serialize(started, JsonUtil.SerializerMode.Fast));
    }

    public static void CancelTimer(int idx) => Store(idx, "");

    /// <summary>Returns whether the item has a timer, and the timer with its elapsed seconds: none if the clock was set back before its start.</summary>
    public static bool GetTimer(int idx, out Timer timer)
    {
        var stored = Timer.Read(ProfileStorage.GetTimer(idx, currentQuestIndex));
        timer = stored ?? default;
        if (stored is null) return false;
        timer.secondsPassed = Math.Max(0, timer.secondsPassedNow);
        return true;
    }

    /// <summary>Moves the item's timer to the inventory, which all fields share.</summary>
    public static void TakeToInventory(int idx) => ProfileStorage.SetTimer(idx, Take(idx), Inventory);

    /// <summary>
    /// Copies the item's timer to the current field. Call it before the item is recreated, and <see cref="ForgetInInventory"/> once the item
    /// is saved there.
    /// </summary>
    public static void CopyFromInventory(int idx) => PutBack(idx, ProfileStorage.GetTimer(idx, Inventory));

    public static void ForgetInInventory(int idx) => ProfileStorage.SetTimer(idx, "", Inventory);

    /// <summary>Removes the timer of an item that leaves the field, and returns it for <see cref="PutBack"/>.</summary>
    public static string Take(int idx)
    {
        var timer = ProfileStorage.GetTimer(idx, currentQuestIndex);
        ProfileStorage.SetTimer(idx, "", currentQuestIndex);
        return timer;
    }

    /// <summary>Call it before the item is recreated.</summary>
    public static void PutBack(int idx, string timer) => ProfileStorage.SetTimer(idx, timer, currentQuestIndex);

    internal static void ResetAll() => currentQuestIndex = "";

    static void Store(int idx, string timer)
    {
        ProfileStorage.SetTimer(idx, timer, currentQuestIndex);
        DataStorage.Save(false);
    }
}
