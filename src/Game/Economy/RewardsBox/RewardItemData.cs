using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>An item queued in the rewards box. The field order matches the saved format.</summary>
public sealed class RewardItemData
{
    /// <summary>How older saves name the chain.</summary>
    public ChainType chainType;

    public string chainName = "";
    public int order;
    public int episodeWhenReceived;
    public FieldGroup fieldGroup;

    public RewardItemData() { }

    public RewardItemData(string chainType, int order, int episodeWhenReceived, FieldGroup fieldGroup) =>
        (chainName, this.order, this.episodeWhenReceived, this.fieldGroup) = (chainType, order, episodeWhenReceived, fieldGroup);
}
