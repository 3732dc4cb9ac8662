using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Offers;

/// <summary>How far a trigger group has come. All dates are universal.</summary>
public sealed class TriggerGroupSaveData
{
    const char Bought = '1', Declined = '0';

    [JsonPropertyName("ed"), JsonConverter(typeof(SavedDate))] public DateTime? expirationDateUtc;
    [JsonPropertyName("ad"), JsonConverter(typeof(SavedDate))] public DateTime? appearanceDateUtc;
    [JsonPropertyName("lsd"), JsonConverter(typeof(SavedDate))] public DateTime? lastShownDateUtc;
    [JsonPropertyName("pd"), JsonConverter(typeof(SavedDate))] public DateTime? purchaseDateUtc;
    [JsonInclude, JsonPropertyName("ss")] string? steps;
    [JsonInclude, JsonPropertyName("hd")] int timed;
    [JsonInclude, JsonPropertyName("a")] int active;

    /// <summary>The rules that the group runs on. An offer that is up keeps those it began with.</summary>
    [JsonPropertyName("tgd")] public TriggerGroupData? triggerGroupData;

    [JsonPropertyName("anlt")] public TriggerAnalyticData lastTriggerAnalyticData;

    /// <summary>The end of the schedule's window in which the offer was put up; the group starts over then.</summary>
    [JsonPropertyName("rd"), JsonConverter(typeof(SavedDate))] public DateTime? resetDateUtc;

    [JsonPropertyName("sc")] public int showCount;

    /// <summary>A changed cap starts a new count.</summary>
    [JsonPropertyName("scv")] public int showCapValueWhenCounted = -1;

    /// <summary>Whether its offer is up.</summary>
    [JsonIgnore] public bool isActive { get => active == 1; set => active = value ? 1 : 0; }

    [JsonIgnore] public bool hasDuration { get => timed == 1; set => timed = value ? 1 : 0; }

    /// <summary>For each offer of this walk of the tree, whether it was bought.</summary>
    [JsonIgnore] public IEnumerable<bool> sequenceState => (steps ?? "").Select(static step => step == Bought);

    [JsonIgnore] public bool HasSteps => !string.IsNullOrEmpty(steps);

    /// <summary>Whether there is nothing to remember.</summary>
    [JsonIgnore]
    public bool IsBlank =>
        this is { isActive: false, HasSteps: false, lastShownDateUtc: null, purchaseDateUtc: null, showCount: < 1 };

    [JsonIgnore]
    public bool isPurchaseLimitReached =>
        triggerGroupData is { purchaseLimit: >= 1 and var limit } && sequenceState.Count(static step => step) >= limit;

    public void AddStep(bool isBought) => steps += isBought ? Bought : Declined;

    public void ClearWalk() => (steps, appearanceDateUtc, isActive) = (null, null, false);

    /// <summary>Ends all cooldowns.</summary>
    public void ClearDates() => expirationDateUtc = lastShownDateUtc = purchaseDateUtc = resetDateUtc = null;
}

public struct TriggerAnalyticData
{
    [JsonPropertyName("anlt_tt")] public string? triggerType;
}

/// <summary>Stores a universal date in the invariant culture's general format.</summary>
sealed class SavedDate : JsonConverter<DateTime?>
{
    public override DateTime? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.GetString() switch
    {
        null or "" => null,
        var text when DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) => DateTime.SpecifyKind(date, DateTimeKind.Utc),
        var text => throw new JsonException($"'{text}' is no date."),
    };

    public override void Write(Utf8JsonWriter writer, DateTime? value, JsonSerializerOptions options) =>
        writer.WriteStringValue(value?.ToString(CultureInfo.InvariantCulture));
}
