using Kestova.Game.Platform;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>
/// Lets a server give the player a segment with prices and goods of its own. While that is switched off, everything here is null.
/// </summary>
public static class AIOfferSegmentationInitializer
{
    const int IdAttempts = 10;
    const double IdRetrySeconds = 0.5;

    public static AIOfferAssignmentSource? AssignmentSource { get; private set; }
    public static AIOfferSegmentationLoader? ActiveLoader { get; private set; }
    public static AIOfferSegmentRebinder? Rebinder { get; private set; }

    public static void Init(OfferPoolConfig pool)
    {
        var config = AIOfferSegmentationConfig.Get();
        if (!config.segmentation_enabled) return;

        AssignmentSource = new();
        Rebinder = new(pool, AssignmentSource);
        AssignmentSource.onChanged += Rebinder.Apply;
        Purchaser.onInitialized += Rebinder.Apply;

        IAIOfferSegmentationTransport transport = config.UsesCloud() ? new AIOfferCloudTransport(config) : new AIOfferStubTransport(config);
        ActiveLoader = new(transport, AssignmentSource, config.use_cached_on_error);
        if (config.UsesCloud()) EngineEventsHelper.StartRoutine(LoadWithAppInstanceId(ActiveLoader));
        else ActiveLoader.Load("editor-stub");
    }

    public static void ResetAll() => (AssignmentSource, ActiveLoader, Rebinder) = (null, null, null);

    /// <summary>The server may know the player only with their consent. And the analytics service may not have its id yet.</summary>
    static IEnumerator<Wait> LoadWithAppInstanceId(AIOfferSegmentationLoader loader)
    {
        yield return Wait.Until(static () => GDPR.state is GDPR.State.Accepted);
        for (var attempt = 0; attempt < IdAttempts; attempt++)
        {
            if (attempt > 0) yield return Wait.RealSeconds(IdRetrySeconds);
            string? id = null;
            AnalyticsHub.getAppInstanceIdAsync(answer => id = answer ?? "");
            yield return Wait.Until(() => id is not null);
            if (id!.Length == 0) continue;
            loader.Load(id);
            yield break;
        }

        Log.Warning($"[AIOfferSegmentation] app_instance_id (user_pseudo_id) is null after {IdAttempts} attempts — segmentation not refreshed.");
    }
}
