namespace Kestova.Game.Core;

/// <summary>The key under which a property of the profile is stored.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class KeyAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Stays on this device, whatever profile is played there.</summary>
    public bool IsDeviceSpecific { get; init; }
}
