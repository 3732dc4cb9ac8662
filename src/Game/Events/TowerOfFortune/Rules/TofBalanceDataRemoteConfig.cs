using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>One variant of the tower's rounds, and categories of dishes that all variants may use.</summary>
public sealed class TofBalanceDataRemoteConfig
{
    public string balanceName = "";
    public List<TofCategoryData> rewardCategories = [];
    public List<TofRoundData> rounds = [];
}

/// <summary>What one dish may hold, each as likely as the others.</summary>
public sealed class TofCategoryData
{
    public string id = "";
    public List<TofRewardData> rewards = [];
}

public sealed class TofRewardData : ICheckedRecord
{
    /// <summary>The name or the number of a reward type; anything else means coins.</summary>
    public string type = "";
    public string? itemCode;
    public int amount;
    public int availableSinceLevel;

    /// <summary>The first level at which it is no longer offered; negative for never.</summary>
    public int disableSinceLevel;

    public string? FindFault() => string.IsNullOrEmpty(itemCode) ? Amounts.FindFault(amount, type) : Amounts.FindFault(itemCode, amount);

    public bool IsOfferedAt(int level) => level >= availableSinceLevel && (disableSinceLevel < 0 || level < disableSinceLevel);
}

/// <summary>The categories of a round's four dishes. An id that names no category is a fish bone.</summary>
public sealed class TofRoundData
{
    public string? firstCategoryId, secondCategoryId, thirdCategoryId, fourthCategoryId;

    public string?[] GetCategoryIds() => [firstCategoryId, secondCategoryId, thirdCategoryId, fourthCategoryId];
}
