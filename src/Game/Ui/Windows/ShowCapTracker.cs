/*
 * Holds the caps in memory and the counts in device storage, one record per window id. SetCap has
 * to come first for an id, since a window without a cap is neither limited nor counted. RecordShow
 * stores the cap beside the count, so that IsCapReached can ignore a count made under another cap.
 */
namespace Kestova.Game.Ui;

/// <summary>Counts how often windows have opened by themselves, for those that may do so only so many times.</summary>
static class ShowCapTracker
{
    const string STORAGE_PREFIX = "ModalWindowsPriorityManager.showCap_";

    static readonly Dictionary<string, int> windowCapValues = [];

    public static void SetCap(string windowId, int cap) => windowCapValues[windowId] = cap;

    /// <summary>A changed cap restarts the count.</summary>
    public static bool IsCapReached(string windowId)
    {
        if (!windowCapValues.TryGetValue(windowId, out var cap)) return false;
        var state = Read(windowId);
        // A cap of 0 blocks without any recorded show; with a cap of 3, three recorded shows block
        // the fourth.
        return cap == 0 || (state.capValueWhenCounted == cap && state.showCount >= cap);
    }

    public static void RecordShow(string windowId)
    {
        if (!windowCapValues.TryGetValue(windowId, out var cap)) return;
        var state = Read(windowId);
        // When a cap goes from 3 to 5, the next show stores 1, whatever was counted before.
        state.showCount = state.capValueWhenCounted == cap ? state.showCount + 1 : 1;
        state.capValueWhenCounted = cap;
        DataStorage.SetString(STORAGE_PREFIX + windowId, JsonUtil.Serialize(state, JsonUtil.SerializerMode.Fast), deviceSpecific: true);
    }

    public static void ResetAll() => windowCapValues.Clear();

    static ShowCapState Read(string windowId) =>
        DataStorage.GetObject<ShowCapState>(STORAGE_PREFIX + windowId, JsonUtil.SerializerMode.Fast, deviceSpecific: true);

    struct ShowCapState
    {
        public int showCount;
        public int capValueWhenCounted;
    }
}
