using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>Moves through the chain: a purchase leads to the next piggy bank, the last one or a timeout to the cooldown.</summary>
public sealed class PiggyBankStatesController
{
    readonly ConfigPiggyBank config;
    PiggyBankSave save;

    public PiggyBankStatesController(ConfigPiggyBank config)
    {
        this.config = config;
        save = PiggyBankSave.Read() is { config.IsUsable: true } stored ? stored : new() { config = config };
        if (config.isActive && save.isStateInProgress && (Current is null || IsOver)) StartCooldown();
    }

    /// <summary>The piggy bank that is being filled.</summary>
    public ChainStatePiggyBank? Current => save.isStateInProgress ? save.config.chain.ElementAtOrDefault(save.currentChainIndex) : null;

    public int levelFrom => save.config.level_from;

    public RewardType rewardsType => save.config.rewards_type;

    /// <summary>The gold that the spent energy is worth, also beyond the capacity.</summary>
    public int EarnedGold => (int)Math.Min((long)save.collectedEnergy * save.config.exchange_rate, int.MaxValue);

    public int collectedGoldAmount => Math.Min(EarnedGold, Current?.getFullCapacity ?? 0);

    public PiggyBankStep Step => new(save.currentChainIndex, save.cycleNumber, Current?.lot.id ?? "");

    /// <summary>Of the current piggy bank. One whose end can't be read, or can't be true, gets its whole time again.</summary>
    public DateTime End
    {
        get
        {
            if (InvariantDate.Read(save.endStateDateTime) is { } end) return end.IsFromWrongClock(Current!.duration) ? RestartTime() : end;

            Log.Error(new InfoException($"Can't parse date: {save.endStateDateTime}"));
            return RestartTime();
        }
    }

    public bool IsOver => Current is not null && Now >= End;

    static DateTime Now => Stage.Current.Clock.UtcNow;

    bool IsCoolingDown =>
        InvariantDate.Read(save.startCoolDownDateTime) is { } start
        && !start.IsFromWrongClock()
        && (Now - start).TotalHours < config.chain_cooldown;

    bool IsThisLastPiggyInChain => save.currentChainIndex >= save.config.chain.Count - 1;

    /// <summary>The running piggy bank, or else the next one if that may start.</summary>
    public ChainStatePiggyBank? GetState()
    {
        if (!config.isActive) return null;
        if (Current is { } running) return running;
        if (config.chain is not [_, ..] || IsCoolingDown) return null;

        var isNewChain = save.currentChainIndex < 0 || IsThisLastPiggyInChain;
        if (isNewChain && !config.IsUsable)
        {
            Log.Error("Invalid piggy config, skipping save ");
            return null;
        }

        save = new()
        {
            config = isNewChain ? config : save.config,
            currentChainIndex = isNewChain ? 0 : save.currentChainIndex + 1,
            cycleNumber = save.cycleNumber + 1,
            isStateInProgress = true,
        };
        RestartTime();
        return Current;
    }

    public void AddEnergy(int amount)
    {
        save.collectedEnergy += amount;
        save.Write();
    }

    public void OnPurchased()
    {
        (save.isStateInProgress, save.cycleNumber) = (false, 0);
        if (IsThisLastPiggyInChain) StartCooldown();
        else save.Write();
    }

    /// <summary>The gold is lost, and the next chain begins with its first piggy bank.</summary>
    public void StartCooldown()
    {
        save = new()
        {
            config = config.IsUsable ? config : save.config,
            cycleNumber = save.cycleNumber,
            startCoolDownDateTime = InvariantDate.Write(Now),
        };
        save.Write();
    }

    DateTime RestartTime()
    {
        var end = Now.After(TimeExtensions.Hours(Current!.duration));
        save.endStateDateTime = InvariantDate.Write(end);
        save.Write();
        return end;
    }
}
