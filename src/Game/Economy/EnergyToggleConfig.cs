using System.Text.Json.Serialization;

namespace Kestova.Game.Economy;

/// <summary>From which level on players may choose doubled energy.</summary>
public sealed class EnergyToggleConfig
{
    [JsonPropertyName("x2_toggle_lvl_from")] public int levelFromX2 = 1;
}
