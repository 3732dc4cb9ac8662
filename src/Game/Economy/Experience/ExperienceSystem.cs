using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Platform;

namespace Kestova.Game.Economy;

/// <summary>The player's experience and level. A level-up is claimed by the player, never automatic.</summary>
public sealed class ExperienceSystem : Component, ICurrencySystem
{
    const string Parameter = "exp";

    PlayerLevelsConfig? replacement;

    /// <summary>Raised with the level, its experience, the experience needed, and whether to skip the animation.</summary>
    public event Action<int, int, int, bool>? onExpUpdated;

    /// <summary>Raised with the amount, and whether it is shown later.</summary>
    public event Action<int, bool>? expReceived;

    /// <summary>The active level configuration.</summary>
    public PlayerLevelsConfig currentConfig => replacement ?? ResourcesPack.instance.playerLevels;

    /// <summary>The zero-based level index.</summary>
    public int level { get; private set; }

    /// <summary>The experience collected in this level. Any surplus carries over to the next.</summary>
    public int curExp { get; private set; }

    /// <summary>The level number shown to the player.</summary>
    public int CurrentLevelNum => level + currentConfig.startLevel;

    /// <summary>A replacement may have fewer levels than the player has reached.</summary>
    public PlayerLevelReward currentLevelReward => currentConfig.rewards[Math.Min(level, currentConfig.rewards.Count - 1)];

    public List<ItemData> RewardsForCurrentLevel => currentLevelReward.rewardsData;

    public bool isLastLevel => level + 1 >= currentConfig.rewards.Count;

    public int TargetExp => isLastLevel ? 0 : currentLevelReward.targetExp;

    public int CurrentExp => Math.Min(curExp, currentLevelReward.targetExp);

    public bool levelUpReady => !isLastLevel && curExp >= TargetExp;

    /// <summary>From 0 to 1; the last level is full from the start.</summary>
    public float CurrentProgress => TargetExp > 0 ? CurrentExp / (float)TargetExp : 1;

    /// <summary>Connects the experience bar.</summary>
    /// <param name="firstSetupExp">Called at once, with the same arguments as <see cref="onExpUpdated"/>.</param>
    public void Init(Action<int, int, int, bool>? firstSetupExp, Action<int, int, int, bool>? onExpUpdated)
    {
        this.onExpUpdated += onExpUpdated;
        if (level >= currentConfig.rewards.Count) (level, curExp) = (currentConfig.rewards.Count - 1, 0);
        firstSetupExp?.Invoke(CurrentLevelNum, curExp, TargetExp, true);
    }

    /// <param name="silent">Doesn't update the bar; the caller does that later.</param>
    public void AddExp(int value, bool silent)
    {
        curExp = Amounts.Add(curExp, value);
        ProfileStorage.earnedExp = Amounts.Add(ProfileStorage.earnedExp, value);
        Store();
        if (!silent) UpdateAfterSilentAddition();
        expReceived.Raise(value, silent);
    }

    /// <summary>Grants the level's rewards and advances to the next level.</summary>
    public void LevelUp()
    {
        if (!levelUpReady) return;
        using var payment = PaymentLog.Begin(RewardOrigin.For($"end of player level {CurrentLevelNum}"));
        curExp -= TargetExp;
        foreach (var item in RewardsForCurrentLevel) RewardsBox.AddRewardItem(item.ChainName, item.Order, item.fieldGroup, -1, false);
        level++;
        Store();
        RaiseExpUpdated(curExp, immediately: true);
        GeneralAchievementsRemote.OnXpLevelUp(CurrentLevelNum);
    }

    /// <summary>Forgets the experience of a first tutorial that starts over.</summary>
    public void ClearExp()
    {
        ProfileStorage.numExp = ProfileStorage.earnedExp = curExp = 0;
        RaiseExpUpdated(curExp, immediately: true);
    }

    /// <summary>Replaces the level configuration. The player's level and experience are kept.</summary>
    public void OverrideConfig(PlayerLevelsConfig newConfig) => replacement = newConfig;

    public void ResetConfig() => replacement = null;

    public void UpdateAfterSilentAddition() => SendUpdateEvent(curExp);

    public void SendUpdateEvent(int value)
    {
        RaiseExpUpdated(value, immediately: false);
        SoundController.PlaySound(Tracks.RewardGained, 1);
    }

    protected override void Created() => (curExp, level) = (ProfileStorage.numExp, ProfileStorage.PlayerLevel);

    void Store()
    {
        ProfileStorage.numExp = curExp;
        ProfileStorage.PlayerLevel = level;
        DataStorage.Save(false);
        AnalyticsHub.AddParameter(Parameter, curExp);
    }

    void RaiseExpUpdated(int experience, bool immediately)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(onExpUpdated))
        {
            Log.Guard(() => listener(CurrentLevelNum, experience, TargetExp, immediately), nameof(onExpUpdated));
        }
    }
}
