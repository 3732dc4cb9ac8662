using System.Globalization;

namespace Kestova.Game.Albums;

/// <summary>Derives the state of a milestone from the album's photos, its own counter and the clock.</summary>
public static class AlbumRewardsProgressCalculator
{
    public static AlbumRewardState CalculateCurrentState(Album album, int rewardIdx)
    {
        var saved = album.State.rewardsProgressData[rewardIdx];
        var reward = album.Data.progressRewards.ElementAtOrDefault(rewardIdx);
        if (reward is null || album.State.AmountCollectedPhotos < reward.amountOfPhotos) return AlbumRewardState.Recharging;
        if (saved.amountOfTaps >= reward.amountOfTaps) return AlbumRewardState.Empty;
        return GetTimeLeft(saved, album.State.rechargeTime) >= TimeSpan.Zero ? AlbumRewardState.Cooldown : AlbumRewardState.Available;
    }

    /// <summary>The time until the milestone recharges. It has none if it was never collected, or if that date can't be true.</summary>
    public static TimeSpan? GetTimeLeft(AlbumRewardsProgressData saved, TimeSpan rechargeTime) =>
        DateTime.TryParse(saved.cooldownStart, CultureInfo.InvariantCulture, out var start) && !start.IsFromWrongClock()
            ? CalculateTargetTime(rechargeTime, start) - Stage.Current.Clock.UtcNow
            : null;

    /// <summary>The first time after the start at which the clock shows the recharge time.</summary>
    public static DateTime CalculateTargetTime(TimeSpan rechargeTime, DateTime startTime) =>
        startTime.Date.AddDays(startTime.TimeOfDay < rechargeTime ? 0 : 1) + rechargeTime;
}
