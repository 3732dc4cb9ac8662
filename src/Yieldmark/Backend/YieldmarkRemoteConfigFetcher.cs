/*
 * Requests the ad units from the backend and reads them strictly. FetchConfig builds the address,
 * sends the request and passes the parsed answer, or null, to its callback; YieldmarkEventLogger
 * also uses ParseRemoteConfig, for the answers to events. Parsing descends from the config through
 * ReadFormat to ReadUnit, and their exceptions end as null in ParseRemoteConfig. Nothing is kept
 * between calls.
 */
using System.Text;
using System.Text.Json;

namespace Kestova.AdRevenue;

/// <summary>Asks the backend which units to use, and reads its answers.</summary>
static class YieldmarkRemoteConfigFetcher
{
    /// <summary>Empty, it says that no format is wanted.</summary>
    const string ParameterAllowedToBeEmpty = "ad_formats";

    /// <param name="onCompleted">Called once: with the units, or with none if anything went wrong.</param>
    public static async void FetchConfig(
        string? configUrl, IEnumerable<KeyValuePair<string, string?>> queryParams, float timeoutSeconds, Action<YieldmarkAdUnitsConfig?> onCompleted)
    {
        YieldmarkAdUnitsConfig? config = null;
        if (!string.IsNullOrWhiteSpace(configUrl))
        {
            // Whole seconds, and at least one: 2.3 becomes 3, and 0 or a negative value becomes 1.
            var request = new WebRequest(BuildRequestUrl(configUrl, queryParams)) { TimeLimit = Math.Max(1, Math.Ceiling(timeoutSeconds)) };
            if (await Stage.Current.Web.Send(request) is { IsSuccess: true } reply) config = ParseRemoteConfig(reply.Text);
        }
        // Runs on every path, even without an address. As nobody can await this method, the
        // callback's exceptions are left to Log.Guard.
        Log.Guard(() => onCompleted(config), "Yieldmark's start");
    }

    public static string BuildRequestUrl(string configUrl, IEnumerable<KeyValuePair<string, string?>> queryParams)
    {
        var url = new StringBuilder(configUrl);
        // An address that already has a query is continued: "c?v=1" with a=2 gives "c?v=1&a=2",
        // while "c" gives "c?a=2".
        var separator = configUrl.Contains('?') ? '&' : '?';
        foreach (var (key, value) in queryParams)
        {
            // Blank values are skipped, but an empty "ad_formats" is sent as "ad_formats=". A null
            // leaves out even that one.
            if (value is null || (string.IsNullOrWhiteSpace(value) && key != ParameterAllowedToBeEmpty)) continue;
            url.Append(separator).Append(Uri.EscapeDataString(key)).Append('=').Append(Uri.EscapeDataString(value));
            separator = '&';
        }
        return url.ToString();
    }

    /// <summary>An answer counts as a whole: one fault anywhere in it gives none.</summary>
    public static YieldmarkAdUnitsConfig? ParseRemoteConfig(string payload)
    {
        if (string.IsNullOrWhiteSpace(payload)) return null;
        try
        {
            using var document = JsonDocument.Parse(payload);
            // A missing or empty config gives null here. One that isn't an object throws on
            // enumeration and gives null through the catch below.
            if (Member(document.RootElement, "config") is not { } root || !root.EnumerateObject().Any()) return null;
            var config = new YieldmarkAdUnitsConfig { Interstitial = ReadFormat(root, "interstitial"), Rewarded = ReadFormat(root, "rewarded") };
            // True means that the validator found a fault, which discards the other units as well.
            return YieldmarkAdUnitsConfigValidator.TryFindNullAdUnitConfig(config, out _, out _) ? null : config;
        }
        // A JSON element throws InvalidOperationException when it is read as another kind than it is.
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException)
        {
            return null;
        }
    }

    static YieldmarkAdTypeConfig ReadFormat(JsonElement root, string name)
    {
        var format = new YieldmarkAdTypeConfig();
        // A format that is missing or null is allowed and stays unfilled, but one that is present
        // must have "ad_id".
        if (Member(root, name) is not { ValueKind: not JsonValueKind.Null } element) return format;
        foreach (var unit in Required(element, "ad_id").EnumerateObject())
        {
            // A null unit is stored rather than refused here, which leaves the verdict to the
            // validator.
            format.AdId[unit.Name] = unit.Value.ValueKind is JsonValueKind.Null ? null : ReadUnit(unit.Value);
        }
        return format;
    }

    static YieldmarkAdUnitConfig ReadUnit(JsonElement element)
    {
        // Must be a JSON true or false; the string "true" makes GetBoolean throw and so costs the
        // whole answer.
        var unit = new YieldmarkAdUnitConfig { Enabled = Required(element, "enabled").GetBoolean() };
        // A missing member keeps the default of YieldmarkAdUnitConfig, whereas an explicit null
        // replaces it with null.
        if (Member(element, "retry_intervals_seconds") is { } intervals) unit.RetryIntervalsSeconds = ReadIntervals(intervals);
        if (Member(element, "extra_parameters") is { ValueKind: not JsonValueKind.Null } parameters)
        {
            var map = new Dictionary<string, string?>();
            foreach (var parameter in parameters.EnumerateObject()) map[parameter.Name] = ReadText(parameter.Value);
            unit.ExtraParameters = map;
        }
        return unit;
    }

    static float[]? ReadIntervals(JsonElement element)
    {
        if (element.ValueKind is JsonValueKind.Null) return null;
        // Narrowed to float before the check, so the check sees the values that will be used:
        // 1e-50 is judged as 0.
        float[] intervals = [.. element.EnumerateArray().Select(static number => (float)number.GetDouble())];
        return YieldmarkRetryScheduler.AreUsable(intervals) ? intervals : throw new JsonException("Retry intervals must be positive.");
    }

    /// <summary>
    /// Numbers and booleans keep their spelling, so 1.50 stays "1.50". A null stays null, and an
    /// object or array makes GetString throw.
    /// </summary>
    static string? ReadText(JsonElement value) =>
        value.ValueKind is JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False ? value.GetRawText() : value.GetString();

    static JsonElement Required(JsonElement element, string name) => Member(element, name) ?? throw new JsonException($"'{name}' is missing.");

    /// <summary>
    /// Names match in any case, and the first match wins over later duplicates. An element that
    /// isn't an object throws InvalidOperationException, which ParseRemoteConfig catches.
    /// </summary>
    static JsonElement? Member(JsonElement element, string name)
    {
        foreach (var member in element.EnumerateObject())
        {
            if (member.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return member.Value;
        }
        return null;
    }
}
