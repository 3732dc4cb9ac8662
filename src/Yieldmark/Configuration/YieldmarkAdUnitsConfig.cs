using System.Diagnostics.CodeAnalysis;

namespace Kestova.AdRevenue;

/// <summary>The units of both formats.</summary>
public sealed class YieldmarkAdUnitsConfig
{
    public YieldmarkAdTypeConfig Interstitial { get; init; } = new();

    public YieldmarkAdTypeConfig Rewarded { get; init; } = new();

    /// <summary>Disabled units count too.</summary>
    internal int UnitCount => Interstitial.AdId.Keys.Concat(Rewarded.AdId.Keys).Count(static id => !string.IsNullOrWhiteSpace(id));

    public YieldmarkAdTypeConfig this[YieldmarkAdFormat format] => format is YieldmarkAdFormat.Rewarded ? Rewarded : Interstitial;

    /// <summary>What the backend calls a format.</summary>
    internal static string KeyOf(YieldmarkAdFormat format) => format is YieldmarkAdFormat.Rewarded ? "rewarded" : "interstitial";
}

/// <summary>The units of one format.</summary>
public sealed class YieldmarkAdTypeConfig
{
    /// <summary>By id. They are loaded in this order, and the earlier one wins among equals.</summary>
    public OrderedDictionary<string, YieldmarkAdUnitConfig?> AdId { get; } = [];

    /// <summary>Those that have an id and a record.</summary>
    internal IEnumerable<(string Id, YieldmarkAdUnitConfig Unit)> Units =>
        AdId.Where(static entry => !string.IsNullOrWhiteSpace(entry.Key) && entry.Value is not null)
            .Select(static entry => (entry.Key, entry.Value!));
}

public sealed class YieldmarkAdUnitConfig
{
    /// <summary>The seconds to wait after the first, second, … failed load in a row; the last one repeats.</summary>
    public IReadOnlyList<float>? RetryIntervalsSeconds
    {
        get;
        set => (field, HasRetryIntervalsSeconds) = (value, true);
    }

    /// <summary>Tells an update that removes the intervals from one that says nothing about them.</summary>
    public bool HasRetryIntervalsSeconds { get; private set; }

    /// <summary>Whether it is loaded. An ad that it holds already can be shown either way.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Handed to the mediation before each load.</summary>
    public IReadOnlyDictionary<string, string?> ExtraParameters { get; set; } = new Dictionary<string, string?>();
}

public static class YieldmarkAdUnitsConfigValidator
{
    /// <summary>Finds the first unit that has an id but no record.</summary>
    public static bool TryFindNullAdUnitConfig(
        YieldmarkAdUnitsConfig config, [NotNullWhen(true)] out string? format, [NotNullWhen(true)] out string? id)
    {
        foreach (var kind in Enum.GetValues<YieldmarkAdFormat>())
        {
            format = YieldmarkAdUnitsConfig.KeyOf(kind);
            id = config[kind].AdId.FirstOrDefault(static entry => !string.IsNullOrWhiteSpace(entry.Key) && entry.Value is null).Key;
            if (id is not null) return true;
        }
        format = id = null;
        return false;
    }
}
