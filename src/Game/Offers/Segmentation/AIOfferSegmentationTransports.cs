/*
 * Turns a user id into a segmentation response, either by posting it to a configured address or by
 * picking a scenario from the remote values. The config chooses between the two transports, and
 * both hand their text to the same parser, so a scenario passes the same checks as a server's
 * answer. AIOfferSegmentationLoader decides by the response alone: null sends it to its fallback,
 * and the message matters only then.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestova.Game.Values;

namespace Kestova.Game.Offers;

/// <summary>The remote value "ai_offer_segmentation_config".</summary>
public sealed class AIOfferSegmentationConfig
{
    public bool segmentation_enabled, use_cached_on_error;
    public string? transport, stub_scenario, cloud_function_url;
    public int request_timeout_sec;

    public static AIOfferSegmentationConfig Get() => FlexValues.GetObject<AIOfferSegmentationConfig>("ai_offer_segmentation_config") ?? new();

    public bool UsesCloud() => string.Equals(transport, "cloud", StringComparison.OrdinalIgnoreCase);
}

public interface IAIOfferSegmentationTransport
{
    /// <summary>Calls back with a valid response, or with null and what went wrong.</summary>
    void Fetch(string userId, Action<AIOfferSegmentationResponse?, string> done);
}

/// <summary>Asks the operator's server.</summary>
public sealed class AIOfferCloudTransport(AIOfferSegmentationConfig config) : IAIOfferSegmentationTransport
{
    public void Fetch(string userId, Action<AIOfferSegmentationResponse?, string> done)
    {
        if (config.cloud_function_url is { Length: > 0 } address) EngineEventsHelper.StartRoutine(Post(address, userId, done));
        else done(null, "cloud_function_url is empty");
    }

    IEnumerator<Wait> Post(string address, string userId, Action<AIOfferSegmentationResponse?, string> done)
    {
        // A limit that is missing, zero or negative in the config becomes 1.
        var call =
            Stage.Current.Web.Send(WebRequest.Form(address, ("user_id", userId)) with { TimeLimit = Math.Max(1, config.request_timeout_sec) });
        yield return Wait.Until(() => call.IsDone);
        // The message goes along even when parsing succeeds; the loader reads it only beside a
        // null response.
        if (call.Reply!.IsSuccess) done(AIOfferSegmentationResponseParser.Parse(call.Reply.Text), "Failed to parse cloud response");
        else done(null, call.Reply.Error);
    }
}

/// <summary>Answers with one of the scenarios in the remote values, for trying a segment without a server.</summary>
public sealed class AIOfferStubTransport(AIOfferSegmentationConfig config) : IAIOfferSegmentationTransport
{
    /// <summary>
    /// Calls back before it returns, unlike the cloud transport, so listeners must be in place
    /// before the load begins.
    /// </summary>
    public void Fetch(string userId, Action<AIOfferSegmentationResponse?, string> done) => done(
        AIOfferSegmentationResponseParser.ParseScenario(
            FlexValues.GetString("ai_offer_segmentation_stub_responses"), config.stub_scenario ?? ""),
        $"Unknown stub scenario: {config.stub_scenario}");
}

/// <summary>Gives null for anything that is no valid response.</summary>
public static class AIOfferSegmentationResponseParser
{
    public static AIOfferSegmentationResponse? Parse(string json)
    {
        try
        {
            // A response with enabled false passes without ids and clears the segment, while an
            // enabled one that lacks batch_id or segment_id becomes null and may bring back the
            // cached segment.
            return JsonUtil.Deserialize<AIOfferSegmentationResponse>(json, JsonUtil.SerializerMode.Default) is { } read && read.IsValid()
                ? read
                : null;
        }
        catch (JsonException error)
        {
            Log.Warning($"[AIOfferSegmentationResponseParser] Parse failed: {error.Message}");
            return null;
        }
    }

    public static AIOfferSegmentationResponse? ParseScenario(string json, string key)
    {
        try
        {
            // A scenario may be a JSON object or a string that holds JSON, since ToString gives a
            // string node's bare text.
            return Parse(JsonUtil.Deserialize<JsonObject>(json, JsonUtil.SerializerMode.Default)?[key]?.ToString() ?? "");
        }
        catch (JsonException error)
        {
            Log.Warning($"[AIOfferSegmentationResponseParser] ParseScenario failed for {key}: {error.Message}");
            return null;
        }
    }
}
