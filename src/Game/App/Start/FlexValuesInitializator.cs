/*
 * Stacks the layers that remote values are read from (built-in defaults, Nimbra and CDN files) and
 * holds up loading until they are ready or a time limit passes. The constructor sets up the first
 * two layers. OnStart then waits for Nimbra, chooses LaunchFirst or LaunchAgain by a stored flag,
 * and ends with a pause. Both branches call AddFiles, which creates the CDN layer and sets up the
 * layers again. Meanwhile AddAbValueFromNimbra may run at any wait, as a handler of
 * FlexValues.onUpdated.
 */
using Kestova.Game.Content;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.App;

/// <summary>
/// Initialises the layers of remote values during loading. The first launch waits for them; later ones continue with cached
/// values.
/// </summary>
public sealed class FlexValuesInitializator
{
    const string FIRST_INIT = "FlexValuesInitializator.first_init";
    const string AB_VALUES_ADDED = "FlexValuesInitializator.ab_values_added";
    const string AB_VALUE = "ab_value";

    readonly IValuesContainer defaultValues;
    readonly ValuesContainerNimbra valuesContainerNimbra = new();
    readonly StartWaits waits;
    ValuesContainerCdn? valuesContainerCdn;
    /// <summary>
    /// Stored across runs, so a first launch that is repeated after the variants were reported
    /// doesn't wait for them again.
    /// </summary>
    bool isAbValuesAdded = DataStorage.GetBool(AB_VALUES_ADDED, true, false);

    /// <param name="waits">Null for the timeouts of real services.</param>
    public FlexValuesInitializator(IValuesContainer defaultValues, StartWaits? waits = null)
    {
        this.defaultValues = defaultValues;
        this.waits = waits ?? new();
        FlexValues.Setup(defaultValues, valuesContainerNimbra);
    }

    /// <summary>False while CDN files are still downloading.</summary>
    public bool cdnLoaded => valuesContainerCdn?.loaded ?? true;

    /// <summary>Makes the next start a first launch again.</summary>
    public static void Reset() => DataStorage.DeleteKey(FIRST_INIT);

    /// <param name="showAlert">Shows the no-connection alert and waits until the player retries.</param>
    public IEnumerator<Wait> OnStart(Func<IEnumerator<Wait>> showAlert)
    {
        // Values that have already arrived are reported at once; otherwise the handler stays
        // subscribed until a call finds the Nimbra layer loaded.
        if (ValuesContainerNimbra.updated) AddAbValueFromNimbra();
        else FlexValues.onUpdated += AddAbValueFromNimbra;

        // The time limit depends on the kind of network. With no network the condition below holds
        // from the start, so nothing is waited for.
        var patience = Stage.Current.Web.Reachability switch
        {
            Reachability.LocalNetwork => waits.OverLocalNetwork,
            Reachability.Carrier => waits.OverCarrier,
            _ => 0,
        };
        yield return AtMost(patience, () =>
            !ApplicationValues.internetAvailable
            || (ValuesContainerNimbra.updated && (Purchaser.initialized || !waits.ForStores)));
        yield return Wait.For(DataStorage.GetBool(FIRST_INIT, true, false) ? LaunchAgain() : LaunchFirst(showAlert));
        yield return Wait.Seconds(waits.AtTheEnd);
    }

    /// <summary>
    /// Waits until isDone holds, or until both the seconds and the fewest frames are used up. With
    /// a limit of 1 second at 4 frames a second, the time is gone after 4 frames, but the loop goes
    /// on to the tenth, 2.5 seconds in. The condition is checked before each frame, so one that
    /// already holds costs none.
    /// </summary>
    static Wait AtMost(double seconds, Func<bool> isDone)
    {
        // What is waited for takes a few frames to arrive, and on a slow computer a second may have fewer.
        const int FewestFrames = 10;
        return Wait.For(Steps());

        IEnumerator<Wait> Steps()
        {
            for (var frames = 0; (seconds > 0 || frames < FewestFrames) && !isDone(); frames++)
            {
                yield return Wait.NextFrame;
                seconds -= Stage.Current.Clock.UnscaledDelta;
            }
        }
    }

    IEnumerator<Wait> LaunchFirst(Func<IEnumerator<Wait>> showAlert)
    {
        if (waits.NeedsConnection) yield return Wait.For(WaitForInternet(showAlert));
        yield return AtMost(waits.ForRemoteValues, IsNimbraSettled);
        if (!valuesContainerNimbra.loaded)
        {
            Warn(
                "Nimbra Remote Config was not applied. Load timed out. "
                + $"isUnavailable: {CloudPlatformHelper.isUnavailable}, isReady: {CloudPlatformHelper.isReady}");
        }

        if (!isAbValuesAdded)
        {
            // Called directly because the values may have loaded without a further event. If they
            // haven't, a handler subscribed in OnStart can still finish the job during the wait
            // below.
            AddAbValueFromNimbra();
            yield return AtMost(waits.ForRemoteValues, () => isAbValuesAdded);
            if (!isAbValuesAdded) Warn("AB values addition timed out");
        }

        if (waits.AfterAnalytics > 0) yield return Wait.For(LoadForThisPlayer());
        yield return Wait.For(AddFiles());
        // If a connection is needed there is no time limit, and loading stays here until the files
        // have come. Otherwise it goes on after waits.ForFiles.
        yield return waits.NeedsConnection ? Wait.Until(() => cdnLoaded) : AtMost(waits.ForFiles, () => cdnLoaded);
        // Set only at the end, so a first launch that is broken off counts as the first again next
        // time.
        DataStorage.SetBool(FIRST_INIT, true, true);
        if (!ValuesContainerNimbra.fetchedFromRemote) ReportNoValues("Nimbra Remote Config was not applied on first init. CDN will use local default URLs.");
    }

    /// <summary>
    /// The order matters: analytics go out and get time to arrive before Nimbra is asked again, so
    /// the new values can reflect what was sent.
    /// </summary>
    IEnumerator<Wait> LoadForThisPlayer()
    {
        AnalyticsHub.Flush();
        yield return Wait.Seconds(waits.AfterAnalytics);
        valuesContainerNimbra.ForceUpdate();
        yield return AtMost(waits.ForRemoteValues, IsNimbraSettled);
        if (!valuesContainerNimbra.loaded) Warn("Nimbra Remote Config was not applied. Reload after ForceUpdate timed out");
    }

    /// <summary>
    /// Unlike the first launch, this one never insists on a connection: the files get
    /// waits.ForFiles seconds, and running out of time leaves only a warning.
    /// </summary>
    IEnumerator<Wait> LaunchAgain()
    {
        yield return Wait.For(AddFiles());
        if (ValuesContainerNimbra.updated && !ValuesContainerNimbra.fetchedFromRemote)
            ReportNoValues("Nimbra Remote Config fetch did not return remote values. CDN will use local default URLs.");
        yield return AtMost(waits.ForFiles, () => cdnLoaded);
        if (!cdnLoaded) Warn("CDN configs were not applied before item-dependent balance import. Load timed out.");
    }

    /// <summary>
    /// Asks again after each alert, however often it takes. A null answer means that the callback
    /// hasn't come yet.
    /// </summary>
    static IEnumerator<Wait> WaitForInternet(Func<IEnumerator<Wait>> showAlert)
    {
        while (true)
        {
            bool? isThere = null;
            InternetCheck.CheckInternet(answer => isThere = answer);
            while (isThere is null) yield return Wait.NextFrame;
            if (isThere.Value) yield break;
            yield return Wait.For(showAlert());
        }
    }

    /// <summary>
    /// Ends in one of three ways. If Nimbra hasn't updated, its layer is left out and the CDN layer
    /// loads local data. If it has and no files are pending, an update is forced. If files are
    /// still pending, nothing more happens here, and the caller waits for cdnLoaded.
    /// </summary>
    IEnumerator<Wait> AddFiles()
    {
        CdnUrlProvider.Init();
        yield return Wait.For(CdnUrlProvider.ProbeConnection());
        valuesContainerCdn = new(defaultValues, valuesContainerNimbra);
        FlexValues.Setup(defaultValues, valuesContainerNimbra, valuesContainerCdn);
        if (!ValuesContainerNimbra.updated)
        {
            Warn("Nimbra Remote Config was not applied, falling back to local/CDN defaults.");
            FlexValues.Setup(defaultValues, valuesContainerCdn);
            valuesContainerCdn.LoadLocal();
        }
        else if (cdnLoaded)
        {
            // Without files, the layer was ready before anybody could subscribe.
            FlexValues.ForceUpdate();
        }
    }

    /// <summary>Reports the player's A/B test variants to analytics.</summary>
    void AddAbValueFromNimbra()
    {
        if (!valuesContainerNimbra.loaded) return;
        Report(AB_VALUE);
        // The first key has no number, so the keys run from ab_value through ab_value_2 to
        // ab_value_7.
        for (var number = 2; number <= 7; number++) Report($"{AB_VALUE}_{number}");
        // Removing a handler that was never added does nothing, so this also suits the direct
        // calls.
        FlexValues.onUpdated -= AddAbValueFromNimbra;
        isAbValuesAdded = true;
        DataStorage.SetBool(AB_VALUES_ADDED, true, true);

        static void Report(string key) => AnalyticsHub.AddParameter(key, FlexValues.GetString(key, "default"));
    }

    /// <summary>
    /// An unavailable platform counts as settled, which ends the wait early but without values, so
    /// callers check loaded afterwards.
    /// </summary>
    bool IsNimbraSettled() => valuesContainerNimbra.loaded || CloudPlatformHelper.isUnavailable;

    static void ReportNoValues(string text) => ValuesContainerNimbra.ReportNoValues($"[FlexValuesInitializator] {text}");

    static void Warn(string text) => Log.Warning($"[FlexValuesInitializator] {text}");
}
