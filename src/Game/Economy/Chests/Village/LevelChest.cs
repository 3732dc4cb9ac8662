using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>The chests that open at certain levels, one after the other. After the last one there is none.</summary>
public sealed class LevelChest(IReadOnlyList<ChestsReward> rewardsList, ChestClaimPopup claimPopup) : IProgressChest
{
    public const string LEVEL_CHEST_ENABLED_KEY = "level_chest_enabled";

    const int LevelsAfterLast = 5;

    public bool isActivityEnabled { get; } = FlexValues.GetBool(LEVEL_CHEST_ENABLED_KEY);

    public bool IsOn => isActivityEnabled && Next is not null;

    public bool IsReady => IsOn && ProfileStorage.numLevels >= Target;

    public int Target => Next?.target ?? (rewardsList is [.., var last] ? last.target : 0) + LevelsAfterLast;

    public float Progress
    {
        get
        {
            var start = rewardsList.ElementAtOrDefault(ProfileStorage.levelChestsOpened - 1)?.target ?? 1;
            return Math.Clamp((ProfileStorage.numLevels - start) / (float)Math.Max(1, Target - start), 0, 1);
        }
    }

    ChestsReward? Next => rewardsList.ElementAtOrDefault(ProfileStorage.levelChestsOpened);

    /// <summary>If the saved count can't be true, all chests up to the player's level count as opened, so that none is paid twice.</summary>
    public void Init()
    {
        var level = ProfileStorage.numLevels;
        if (DataStorage.IsDamagedCount(ProfileStorage.LEVEL_CHESTS_OPENED) || ProfileStorage.levelChestsOpened > level)
            ProfileStorage.levelChestsOpened = rewardsList.Count(chest => chest.target <= level);
    }

    public void Open()
    {
        if (!IsReady) return;
        claimPopup.Give(ChestClaimType.Level, Next!.rewardItems, RewardOrigin.Unknown, static () =>
        {
            ProfileStorage.levelChestsOpened++;
            DataStorage.Save(false);
        });
        var opened = ProfileStorage.levelChestsOpened.ToString(CultureInfo.InvariantCulture);
        AnalyticsHub.SendEvent("level_chest_claimed", new Dictionary<string, object> { ["level_chest_id"] = opened });
    }
}
