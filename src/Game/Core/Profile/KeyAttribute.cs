namespace Kestova.Game.Core;

/// <summary>The key under which a property of the profile is stored.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class KeyAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Whether the value belongs to the device rather than to the profile.</summary>
    public bool IsDeviceSpecific { get; init; }
}
