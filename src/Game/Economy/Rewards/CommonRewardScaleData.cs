namespace Kestova.Game.Economy;

/// <summary>Lets a view draw the icons of some rewards larger or smaller than the rest.</summary>
public sealed class CommonRewardScaleData(float defaultScale = 1, params CommonRewardScaleData.ScaleDataElement[] scaleOverride)
{
    /// <summary>An override by item code wins over one by type.</summary>
    public float GetScaleByType(RewardType rewardType, string? itemCode)
    {
        var byCode = Array.Find(scaleOverride, entry => entry is { rewardType: RewardType.Unknown, itemCode: not "" } && entry.itemCode == itemCode);
        return (byCode ?? Array.Find(scaleOverride, entry => entry.rewardType == rewardType))?.scale ?? defaultScale;
    }

    /// <param name="rewardType"><see cref="RewardType.Unknown"/> for an override by item code.</param>
    public sealed record ScaleDataElement(RewardType rewardType, float scale, string itemCode = "");
}
