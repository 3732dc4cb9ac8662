namespace Kestova.Game.Offers;

/// <summary>Fetches the player's assignment, and keeps the last one for when the server can't be reached.</summary>
public sealed class AIOfferSegmentationLoader(IAIOfferSegmentationTransport transport, AIOfferAssignmentSource source, bool useCachedOnError)
{
    const string CacheKey = "PoolSegmentation.assignment";

    int epoch;

    /// <summary>The assignment that the server gave last, also in an earlier run.</summary>
    public static AIOfferSegmentAssignment? ReadCache() =>
        DataStorage.GetObject<AIOfferSegmentationCacheData>(CacheKey, JsonUtil.SerializerMode.Default, deviceSpecific: false)?.assignment;

    /// <summary>Of several loads, only the one begun last counts.</summary>
    public void Load(string userId)
    {
        var own = ++epoch;
        transport.Fetch(userId, (response, error) =>
        {
            if (own != epoch) return;
            if (response is null) FallBack(error);
            else Apply(response.ToAssignment());
        });
    }

    void Apply(AIOfferSegmentAssignment? assignment)
    {
        source.Set(assignment);
        var cache = assignment is null ? null : new AIOfferSegmentationCacheData(assignment.batchId, assignment);
        DataStorage.SetString(CacheKey, cache is null ? "" : JsonUtil.Serialize(cache, JsonUtil.SerializerMode.Default), deviceSpecific: false);
        DataStorage.Save(false);
    }

    void FallBack(string error)
    {
        source.Set(useCachedOnError && ReadCache() is { placements: not null } cached ? cached : null);
        if (source.Current is null) Log.Warning($"[AIOfferSegmentationLoader] {error}");
    }

    sealed record AIOfferSegmentationCacheData(string batchId, AIOfferSegmentAssignment? assignment);
}
