namespace Kestova.Game.Activities;

/// <summary>
/// A saved register of the variants that were started and haven't ended. It changes nothing: when one is started twice, it reports what
/// happens to that variant from then on.
/// </summary>
public static class ActivityTracker
{
    const string SAVE_KEY = "ActivityTrackerSave";

    public static void StartActivity(string variant, DateTime endTime)
    {
        var rows = LoadOpenRows();
        if (rows.Find(row => row.variant == variant) is { } known) known.startedInstancesAmount++;
        else rows.Add(new() { variant = variant, endTime = endTime, startedInstancesAmount = 1 });

        Save(rows);
        Log(variant, $"Activity '{variant}' has been started again.");
    }

    public static void FinishActivity(string variant, DateTime endTime)
    {
        var rows = LoadOpenRows();
        if (endTime > Stage.Current.Clock.UtcNow)
        {
            Log(variant, $"Activity '{variant}' has been finished.");
            rows.RemoveAll(row => row.variant == variant);
        }

        Save(rows);
    }

    /// <summary>Logs the message only while the variant runs more than once.</summary>
    public static void Log(string variant, string logMessage)
    {
        if (LoadOpenRows().Find(row => row.variant == variant) is not { startedInstancesAmount: > 1 and var amount } row) return;

        Engine.Log.Error(new InfoException($"[ActivityTracker] Activity '{variant}' has {amount} instances until {row.endTime}.\n{logMessage}"));
    }

    static List<ATActivitySave> LoadOpenRows()
    {
        var save = DataStorage.GetObject<ATSaveData>(SAVE_KEY, JsonUtil.SerializerMode.Default, deviceSpecific: false);
        return save?.activities?.FindAll(static row => row.endTime > Stage.Current.Clock.UtcNow) ?? [];
    }

    static void Save(List<ATActivitySave> rows)
    {
        DataStorage.SetString(SAVE_KEY, JsonUtil.Serialize(new ATSaveData { activities = rows }, JsonUtil.SerializerMode.Default), false);
        DataStorage.Save(false);
    }

    sealed class ATSaveData
    {
        public List<ATActivitySave>? activities;
    }

    sealed class ATActivitySave
    {
        public string variant = "";
        public DateTime endTime;
        public int startedInstancesAmount;
    }
}
