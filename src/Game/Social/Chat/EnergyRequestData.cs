using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Social;

/// <summary>A player's request to the team for energy.</summary>
public sealed class EnergyRequestData
{
    public string userId = "";

    /// <summary>Milliseconds since 1970 in universal time; negative for "just now".</summary>
    public long date;

    /// <summary>The ids of those who have helped.</summary>
    public List<string> responses = [];

    public int maxResponses;

    public int cooldownSeconds;

    /// <summary>In local time.</summary>
    [JsonIgnore]
    public DateTime dateReceived => date < 0 ? Stage.Current.Clock.Now : DateTimeExtensions.UnixTimeStampMillisecondsToDateTime(date);

    [JsonIgnore]
    public bool completed => responses.Count >= maxResponses;

    /// <summary>None for a text that holds no request.</summary>
    public static EnergyRequestData? Parse(string text)
    {
        try
        {
            return JsonUtil.Deserialize<EnergyRequestData>(text, JsonUtil.SerializerMode.Fast);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
