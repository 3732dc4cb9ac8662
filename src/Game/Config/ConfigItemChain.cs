/*
 * Holds a chain as read from JSON and turns it into the game's chain object, with the item lookup
 * supplied by the caller.
 */
using System.Text.Json.Serialization;
using Kestova.Game.Board;

namespace Kestova.Game.Config;

/// <summary>A chain as a catalogue describes it.</summary>
public sealed class ConfigItemChain
{
    public string chainName { get; set; } = "";

    public string title { get; set; } = "";

    public string infoPopupDescriptionLocKey { get; set; } = "";

    [JsonConverter(typeof(JsonStringEnumConverter<InfoPopupDescription>))]
    public InfoPopupDescription infoPopupDescription { get; set; }

    /// <summary>In merging order.</summary>
    public List<string> itemCodes { get; set; } = [];

    /// <summary>Builds the chain and assigns its items to it.</summary>
    public ChainObject Build(Func<string, ItemObject?> find)
    {
        // A code that the lookup doesn't know becomes a null entry, so the items after it keep
        // their places in the merging order.
        var chain = new ChainObject([.. itemCodes.Select(find)])
        {
            chainName = chainName,
            title = title,
            infoPopupDescription = infoPopupDescription,
            infoPopupDescriptionLocKey = infoPopupDescriptionLocKey,
        };
        // Must follow the initializer, so that the chain has its name when it takes its items.
        chain.Reset();
        return chain;
    }
}
