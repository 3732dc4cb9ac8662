namespace Kestova.Game.Core;

/// <summary>Marks a static field that needs no reset, since it only saves work and its content is the same for every game.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CacheAttribute : Attribute;
