using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Kestova.Game.Events;
using Kestova.Game.Values;

namespace Kestova.Game.Offers;

/// <summary>The remote rules for one line of offers: what starts it, which offers follow each other, and what paces them.</summary>
public sealed class TriggerGroupData
{
    const string TRIGGERS_POOL_REMOTE_KEY = "offer_system_trigger_config_";
    const int TRIGGERS_POOL_MAX_COUNT = 20;

    public string triggerGroupId = "";

    /// <summary>A lower one comes first.</summary>
    public int priority;

    public int levelFrom;
    public bool showWhenTriggered;

    /// <summary>The most offers that it puts up in one run; below 1 for no limit.</summary>
    public int sessionLimit;

    /// <summary>How often its offers open by themselves at the start and in the village; negative or null for no limit.</summary>
    public int? showCap = -1;

    /// <summary>In minutes, from when it last returned its offer.</summary>
    public int groupCooldown;

    /// <summary>In minutes.</summary>
    public int purchaseCooldown;

    public OfferSequenceNode? offersTree;

    /// <summary>The most purchases in one walk of the tree; below 1 for no limit.</summary>
    public int purchaseLimit;

    /// <summary>The older name of <see cref="purchaseLimit"/>.</summary>
    public int purchaseLimitInSequence;

    public TriggerData[] triggers = [];
    [JsonPropertyName("schedule")] public JsonNode? scheduleJson;

    /// <summary>Whether each offer follows the last at once, and the walk ends with the tree instead of going on at its root.</summary>
    public bool chained;

    [JsonIgnore] public ScheduleEntry ScheduleEntry { get; private set; } = new ScheduleEntryEmpty("");

    /// <summary>All groups of the remote values. One with a bad schedule or a repeated id is logged and left out.</summary>
    public static List<TriggerGroupData> ReadAll()
    {
        var groups = new List<TriggerGroupData>();
        var firstKeys = new Dictionary<string, string>();
        foreach (var key in Enumerable.Range(1, TRIGGERS_POOL_MAX_COUNT).Select(static i => TRIGGERS_POOL_REMOTE_KEY + i))
        {
            foreach (var group in FlexValues.GetObject<TriggerGroupData[]>(key) ?? [])
            {
                var id = group.triggerGroupId;
                if (!firstKeys.TryAdd(id, key))
                {
                    DebugEx.LogError(
                        LogModule.Offers, $"[LiveOpsOffersSystem] Duplicate triggerGroupId '{id}': first in {firstKeys[id]}, again in {key}");
                }
                else if (group.TryPrepare())
                {
                    groups.Add(group);
                }
            }
        }

        return groups;
    }

    /// <summary>Completes a record that has been read. False, with a line in the log, when its schedule is bad.</summary>
    public bool TryPrepare()
    {
        if (purchaseLimit == 0) purchaseLimit = purchaseLimitInSequence;
        showCap = Math.Max(showCap ?? -1, -1);
        try
        {
            ScheduleEntry = scheduleJson switch
            {
                null => new ScheduleEntryEmpty(triggerGroupId),
                JsonObject json => ScheduleEntryParser.Parse(json, triggerGroupId),
                _ => throw new FormatException("The schedule is no object"),
            };
            return true;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            DebugEx.LogError(
                LogModule.Offers,
                $"Failed to post-deserialize trigger group: {error.Message}. Trigger group: {triggerGroupId}. "
                + $"Its offer '{offersTree?.offerId}' is left out.");
            return false;
        }
    }
}

/// <summary>An offer, and those that follow when it is bought and when it is declined or runs out.</summary>
public sealed class OfferSequenceNode
{
    public string offerId = "";
    public OfferSequenceNode? purchase;
    public OfferSequenceNode? decline;

    public OfferSequenceNode? Next(bool isBought) => isBought ? purchase : decline;
}

/// <summary>The "type" of a trigger and its parameters. One that is missing or of another type is logged and reads as empty.</summary>
public sealed class TriggerData : Dictionary<string, object?>
{
    public int GetIntParameter(string key) => this.GetValueOrDefault(key) switch
    {
        int value => value,
        long value => unchecked((int)value),
        double value => (int)value,
        string text when int.TryParse(text, CultureInfo.InvariantCulture, out var value) => value,
        _ => Miss(key, "int", 0),
    };

    public string GetStringParameter(string key) => this.GetValueOrDefault(key) as string ?? Miss(key, "string", "");

    T Miss<T>(string key, string type, T neutral)
    {
        if (ContainsKey(key)) DebugEx.LogError(LogModule.Offers, $"Can't cast {key} to {type}");
        DebugEx.LogError(LogModule.Offers, $"Can't get {key} from trigger properties");
        return neutral;
    }
}
