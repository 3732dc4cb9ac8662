using System.Globalization;
using System.Text.Json;

namespace Kestova.Ads;

/// <summary>
/// The remote rules between a request for an ad and the ad itself. Each strategy of the current profile listens to one
/// signal, and answers with its action's success signal or fail signal.
/// </summary>
public static partial class Selvane
{
    const string SIGNAL_CONFIG_UPDATED = "CONFIG_UPDATED";
    const string CONFIG = "RemoteAppConfig.config", PROFILE = "RemoteAppConfig.profile", INSTALL_DATE_INVARIANT = "Selvane.InstallDateInv";
    const string DefaultProfile = "default", RepeatingTime = "{repeatingtimeinsession}";

    static readonly OrderedDictionary<string, Func<int>> dataDictionary = [];
    static double repeatingSessionTimeStart;
    static Config? mainConfig;
    static Profile? currentProfile;

    /// <summary>When the player first started the game; none before <see cref="Init"/>.</summary>
    public static DateTime? installDateUtc { get; private set; }

    /// <param name="currentConfig">Its version is compared with the one that the last run went by.</param>
    public static void Init(string currentConfig)
    {
        Dispatcher.Subscribe("SET_PROFILE", OnSetProfile);
        AddDataGetter(RepeatingTime, static () => (int)(Stage.Current.Clock.RealTime - repeatingSessionTimeStart));
        mainConfig = Parse(DataStorage.GetString(CONFIG, true, ""));
        installDateUtc = LoadInstallDate();
        ResetRepeatingSessionTimer();
        ApplyStoredProfile();
        SetConfig(currentConfig);
    }

    /// <summary>
    /// Takes new rules. Another version starts the counters anew, and so do the first rules that are stored, since nobody knows which
    /// version older counters belong to. A text that can't be read changes nothing.
    /// </summary>
    public static void SetConfig(string json)
    {
        if (Parse(json) is not { } config) return;
        var isNewVersion = config.version != mainConfig?.version;
        if (isNewVersion) DataStorage.SetString(CONFIG, json, true);
        mainConfig = config;
        AnalyticsHub.RemoveParameter("ads_config_version");
        ApplyStoredProfile(isNewVersion);
    }

    /// <summary>Takes the rules for this version of the game, if there are any.</summary>
    public static void SetConfig(IReadOnlyDictionary<string, string> byAppVersion) =>
        SetConfig(byAppVersion.GetValueOrDefault(ApplicationValues.version, ""));

    /// <summary>Lets conditions and signals name a number. A placeholder keeps its first getter.</summary>
    public static void AddDataGetter(string key, Func<int> getter) => dataDictionary.TryAdd(key, getter);

    public static string FillStringWithData(string text)
    {
        foreach (var (key, getter) in dataDictionary) text = Fill(text, key, getter());
        return text;
    }

    public static void ResetRepeatingSessionTimer() => repeatingSessionTimeStart = Stage.Current.Clock.RealTime;

    public static void ResetAll()
    {
        dataDictionary.Clear();
        (mainConfig, currentProfile, installDateUtc, repeatingSessionTimeStart) = (null, null, null, 0);
    }

    static string Fill(string text, string key, int value) =>
        text.Replace(key, value.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    static Config? Parse(string json)
    {
        if (json.Length == 0) return null;
        try
        {
            if (JsonUtil.Deserialize<Config>(json, JsonUtil.SerializerMode.Default) is { } config) return config;
            Log.Error($"Wrong format: {json}");
        }
        catch (JsonException exception)
        {
            Log.Error("The ad rules can't be read and are ignored", exception);
        }
        return null;
    }

    static DateTime LoadInstallDate()
    {
        if (DataStorage.GetDateTime(INSTALL_DATE_INVARIANT, false, null) is { } stored) return DateTime.SpecifyKind(stored, DateTimeKind.Utc);
        var now = Stage.Current.Clock.UtcNow;
        DataStorage.SetDateTime(INSTALL_DATE_INVARIANT, now, false);
        return now;
    }

    static void OnSetProfile(string text)
    {
        if (new AdSignal(text) is not { Sections: 2 } signal) return;
        foreach (var parameter in signal.Parameters)
        {
            if (parameter is ["profile", var name]) SetProfile(name);
        }
    }

    static void ApplyStoredProfile(bool startsAnew = false) => SetProfile(DataStorage.GetString(PROFILE, true, DefaultProfile), startsAnew);

    static void SetProfile(string name, bool startsAnew = false)
    {
        if (mainConfig is null) return;
        if (mainConfig.Find(name) is null)
        {
            Log.Error($"SetProfile failed: {mainConfig.version} {name}");
            name = DefaultProfile;
        }
        DataStorage.SetString(PROFILE, name, true);
        var profile = mainConfig.Find(name);
        if (profile == currentProfile) return;

        foreach (var key in currentProfile?.EntranceKeys ?? []) Dispatcher.Unsubscribe(key, OnSignalReceived);
        currentProfile = profile;
        if (profile is null) return;
        foreach (var key in profile.EntranceKeys) Dispatcher.Subscribe(key, OnSignalReceived);
        foreach (var (action, strategy) in profile.Strategies)
        {
            strategy.Apply(name + action.signalFail + action.signalSucces + strategy.entranceSignal, startsAnew);
        }
        DataStorage.Save(false);
        Dispatcher.SendSignal(SIGNAL_CONFIG_UPDATED);
    }

    static void OnSignalReceived(string signal)
    {
        foreach (var (action, strategy) in currentProfile?.Strategies ?? [])
        {
            if (strategy.entranceSignal != signal) continue;
            if ((strategy.TryAppear() ? action.signalSucces : action.signalFail) is { } answer)
            {
                Dispatcher.SendSignal(FillStringWithData(answer));
            }
        }
    }
}
