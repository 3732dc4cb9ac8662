namespace Kestova.Game.Workshops;

/// <summary>The store of the leaderboards that run, and of those whose result has yet to be shown and paid.</summary>
public sealed class WorkshopLeaderboardSave
{
    const string SaveKey = "workshopLeaderboard_save", FtueKey = "workshopLeaderboard_ftuePassed";

    readonly WorkshopLeaderboardSaveList lists =
        DataStorage.GetObject<WorkshopLeaderboardSaveList>(SaveKey, JsonUtil.SerializerMode.Fast, deviceSpecific: false) ?? new();

    public WorkshopLeaderboardSave()
    {
        var damaged = lists.saveDataList.RemoveAll(static record => !record.IsPlayable);
        if (damaged > 0) Log.Error($"The opponents of {damaged} saved leaderboards are damaged. Their workshops go on without a leaderboard.");
    }

    /// <summary>Whether the player has seen the explanation.</summary>
    public static bool isFtuePassed { get => DataStorage.GetBool(FtueKey, false, false); set => DataStorage.SetBool(FtueKey, value, false); }

    public IReadOnlyList<WorkshopLeaderboardSaveData> Running => lists.saveDataList;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<WorkshopLeaderboardSaveData> Results => lists.resultsSave;

    public WorkshopLeaderboardSaveData? FindRunning(string wsId) => lists.saveDataList.Find(record => record.wsId == wsId);

    public WorkshopLeaderboardSaveData? GetSaveData(string wsId) => FindRunning(wsId) ?? lists.resultsSave.Find(record => record.wsId == wsId);

    public void Add(WorkshopLeaderboardSaveData record)
    {
        lists.saveDataList.Add(record);
        SaveState();
    }

    /// <summary>A leaderboard in which the player has neither scored nor looked leaves no result.</summary>
    public void End(WorkshopLeaderboardSaveData record)
    {
        record.state = WorkshopLeaderboardState.End;
        lists.saveDataList.Remove(record);
        if (record.popupWasOpened || record.currentScore > 0) lists.resultsSave.Add(record);
        SaveState();
    }

    public void RemoveResult(WorkshopLeaderboardSaveData record)
    {
        lists.resultsSave.Remove(record);
        SaveState();
    }

    /// <summary>Call it after changing a record.</summary>
    public void SaveState()
    {
        DataStorage.SetString(SaveKey, JsonUtil.Serialize(lists, JsonUtil.SerializerMode.Fast), false);
        DataStorage.Save(false);
    }

    sealed class WorkshopLeaderboardSaveList
    {
        public List<WorkshopLeaderboardSaveData> saveDataList = [], resultsSave = [];
    }
}
