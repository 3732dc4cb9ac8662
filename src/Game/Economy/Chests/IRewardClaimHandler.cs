namespace Kestova.Game.Economy;

/// <summary>Shows the rewards of a purchase.</summary>
public interface IRewardClaimHandler
{
    /// <param name="claimCallback">Gives the rewards to the player; <see cref="ChestClaimPopup"/> tells when it is called.</param>
    /// <param name="iapId">What was bought.</param>
    void Show(IReadOnlyList<ItemPack> rewards, EnumCurrencySourceDataContainer sourceData, Action<bool, string> claimCallback, string iapId);
}
