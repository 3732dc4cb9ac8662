using System.Text.Json.Serialization;

namespace Kestova.Game.Board;

/// <summary>How often a container can be charged, and how much each charge gives.</summary>
public sealed class ChargeData
{
    public int charges;
    public int capacity;

    public ChargeData() { }

    public ChargeData(int charges, int capacity)
    {
        this.charges = charges;
        this.capacity = capacity;
    }

    public ChargeData(ChargeData other) : this(other.charges, other.capacity) { }

    /// <summary>The name that content files use for the capacity.</summary>
    [JsonInclude] internal int drops { set => capacity = value; }
}
