using System.Globalization;
using System.Text.Json.Serialization;

namespace Kestova.Game.Board;

/// <summary>Names an item by its chain and level, as remote values do.</summary>
public sealed class ConfigItemID
{
    internal const string NoChain = "None";

    public string chain = "";

    /// <summary>From 1.</summary>
    public int level;

    public int amount;
    public string epIndex = "";

    /// <summary>The place in the chain, from 0; known after <see cref="Parse"/>.</summary>
    [JsonIgnore] public int order;

    public ConfigItemID() { }

    public ConfigItemID(string chain) => SetChainName(chain);

    [JsonIgnore] public bool successParsed { get; private set; }

    /// <summary>Derives the order from the level; false when there is no such level.</summary>
    public bool Parse()
    {
        successParsed = level > 0;
        if (!successParsed) DebugEx.LogException(LogModule.Configs, new InfoException("level less than 1"));
        order = Math.Max(0, level - 1);
        return successParsed;
    }

    public string GetChainName() => chain;

    public void SetChainName(string name) => chain = name;

    /// <summary>The episode, or -1 when none is named.</summary>
    public int GetEpisodeIndex() => epIndex.Length == 0 ? -1 : int.Parse(epIndex, CultureInfo.InvariantCulture);

    public ConfigItemID Clone() => (ConfigItemID)MemberwiseClone();
}
