using Kestova.Game.Values;

namespace Kestova.Game.Board;

public sealed partial class BubblesConfig
{
    const string DropKey = "bubbled_drops_expiration_item";
    const string Coins = "coins";

    int bubbledDropsForRVPriceThreshold;
    bool bubbledDropsForRVEnabled;
    bool dropIsActive = true;

    /// <summary>How many seconds a bubble lasts.</summary>
    public int Timer { get; private set; }

    /// <summary>How many bubbles a field may hold; any number when this is negative.</summary>
    public int FieldLimit { get; private set; } = -1;

    /// <summary>What a burst bubble leaves.</summary>
    public ConfigItemID? DropItemID { get; private set; }

    /// <summary>Reads the remote values, now and whenever they change.</summary>
    public void Init()
    {
        FlexValues.onUpdated -= FlexValuesUpdated;
        FlexValues.onUpdated += FlexValuesUpdated;
        FlexValuesUpdated();
    }

    void FlexValuesUpdated()
    {
        Timer = (int)FlexValues.GetDouble("bubbled_drops_expiration_time");
        bubbledDropsForRVPriceThreshold = (int)FlexValues.GetDouble("bubbled_drops_for_RV_price_threshold");
        bubbledDropsForRVEnabled = FlexValues.GetBool("bubbled_drops_for_RV_enabled");
        FieldLimit = (int)FlexValues.GetLong("bubbled_drops_field_limit");
        ParseItemForDrops();
        BubbleConfig.ReadValues();
    }

    void ParseItemForDrops()
    {
        var text = FlexValues.GetString(DropKey);
        dropIsActive = !RecordTexts.IsNone(text);
        DropItemID = Read(text) ?? DropItemID ?? new(Coins) { order = 2 };
    }

    /// <summary>Returns null for an invalid text, so that the previous item is kept.</summary>
    ConfigItemID? Read(string text)
    {
        if (!dropIsActive) return null;
        try
        {
            if (JsonUtil.Deserialize<ConfigItemID>(text, JsonUtil.SerializerMode.Fast) is not { } item) return null;
            if (item.GetChainName() is ConfigItemID.NoChain or "") item.SetChainName(Coins);
            if (!item.Parse()) Report(text);
            return item;
        }
        catch (Exception exception)
        {
            DebugEx.LogException(LogModule.Configs, exception);
            Report(text);
            return null;
        }
    }

    static void Report(string text) =>
        DebugEx.LogException(LogModule.Configs, new InfoException($"BUBBLED_DROPS_EXPIRATION_ITEM config value is incorrect: \n{text}"));
}
