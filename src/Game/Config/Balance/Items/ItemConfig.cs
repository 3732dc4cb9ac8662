using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>A balance's overrides for one item.</summary>
public sealed class ItemConfig
{
    /// <summary>The item's code.</summary>
    public string id = "";

    public string itemType = "";
    public string title = "";
    public string description = "";
    public int sellPrice;
    public int unlockPrice;
    public float difficultyPoints;
    public int flashSalesPriceGems;
    public int flashSalesPriceCoins;
    public bool canShowAsSourceContainer;
    public RemoteFieldGroupData fieldGroup = new();

    /// <summary>The start episode; -1 keeps the item's own.</summary>
    public int startEpisode;

    /// <summary>The extra item dropped when two of this item merge; "0" or empty for none.</summary>
    public string dropsExp = "";

    public float cooldownSec;
    public float openTimeSec;
    public ChargeData? chargeData;
    public int containerActivationEnergy;
    public int consumableValue;
    public DropType dropType;
    public DropConfig[] dropData = [];
    public string[] destructionDrop = [];
    public string[] predefinedItems = [];
    public FillConfig[]? fillParameters = [];
    public int numberOfFills;

    public sealed class DropConfig
    {
        public string id = "";
        public float chance = 1;
    }

    public sealed class FillConfig
    {
        public string id = "";
        public int amount;
    }
}
