namespace Kestova.Game.Activities;

/// <summary>The progress of the one treasure hunt that runs or waits for its grand prize to be claimed.</summary>
public sealed class MTSave
{
    const string Key = "KEY_MTSave";

    /// <summary>The tickets of the current task, with what was left over from the one before.</summary>
    public int score;
    public int taskIdx;
    public int lastShownScore;

    /// <summary>The player's level when the current task began, which decides its reward.</summary>
    public int startLevel;
    public string variant = "";
    public string instanceID = "";
    public DateTime endDT;

    /// <summary>True until the hunt's screen has been closed once.</summary>
    public bool firstShowAfterDistribution = true;

    /// <summary>Null when there is none, or it is damaged.</summary>
    public static MTSave? TryLoad() =>
        DataStorage.GetObject<MTSave>(Key, JsonUtil.SerializerMode.Default, deviceSpecific: false) is
        { endDT.Ticks: > 0, variant: not null, instanceID: not null } save ? save : null;

    public static MTSave For(Activity activity) => new()
    {
        startLevel = ProfileStorage.numLevels,
        variant = activity.Variant,
        instanceID = activity.instanceID,
        endDT = activity.InProgressTime,
    };

    public static void Delete()
    {
        DataStorage.DeleteKey(Key);
        DataStorage.Save(false);
    }

    public void Save()
    {
        DataStorage.SetString(Key, JsonUtil.Serialize(this, JsonUtil.SerializerMode.Default), false);
        DataStorage.Save(false);
    }
}
