/*
 * Keeps one record of the link's state, its opening time and the paid grant ids, loaded once per
 * instance and written back whole on each change. Each setter copies the record and hands it to
 * Save, which replaces the field and the stored text together. CheckAlmediaState has to be called
 * for an old Open state to return to None.
 */
using System.Globalization;

namespace Kestova.Ads;

/// <summary>
/// Stored as numbers, so the order must stay: None is 0, the default of a new record.
/// </summary>
public enum AlmediaState
{
    None,

    /// <summary>The player has begun to link, and the reward may still come.</summary>
    Open,
    Rewarded,
}

/// <summary>Remembers which of the partner's rewards are paid.</summary>
public sealed class AlmediaSave
{
    const string Key = "AlmediaSave";

    static readonly TimeSpan openTime = TimeSpan.FromDays(7);

    AlmediaSaveData data = DataStorage.GetObject<AlmediaSaveData>(Key, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? new();

    public AlmediaState state => (AlmediaState)data.state;

    static DateTime Now => Stage.Current.Clock.UtcNow;

    public bool IsRewarded() => state is AlmediaState.Rewarded;

    public bool IsGrantRewarded(string id) => data.rewardedGrantIds?.Contains(id) is true;

    public void SetGrantRewarded(string id) => Save(data with { rewardedGrantIds = [.. data.rewardedGrantIds ?? [], id] });

    public void SetRewardedState() => Save(data with { state = (int)AlmediaState.Rewarded });

    /// <summary>
    /// A repeated call while Open restarts the seven days; after Rewarded it changes nothing.
    /// </summary>
    public void SetOpenState()
    {
        if (!IsRewarded()) Save(data with { state = (int)AlmediaState.Open, openTimeStamp = Now.ToString(CultureInfo.InvariantCulture) });
    }

    /// <summary>Gives up on a link that has brought no reward within a week.</summary>
    public void CheckAlmediaState()
    {
        // A time stamp that can't be parsed leaves the state Open.
        if (state is AlmediaState.Open && DateTime.TryParse(data.openTimeStamp, CultureInfo.InvariantCulture, out var opened) && Now > opened + openTime)
        {
            Save(data with { state = (int)AlmediaState.None });
        }
    }

    void Save(AlmediaSaveData changed)
    {
        DataStorage.SetString(Key, JsonUtil.Serialize(data = changed, JsonUtil.SerializerMode.Default), deviceSpecific: false);
        DataStorage.Save(false);
    }

    sealed record AlmediaSaveData(int state = 0, string openTimeStamp = "", List<string>? rewardedGrantIds = null);
}
