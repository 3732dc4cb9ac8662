using System.Globalization;
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Connects the trackers to the main scene, and reports the start of the run.</summary>
public sealed class AnalyticsFeature : Feature
{
    readonly AppStartEventDataCollector collector = new();

    /// <summary>The activities on offer, for "app_start". Set by the activities.</summary>
    public Func<IEnumerable<(string Id, string Variant)>>? AvailableActivities { get; set; }

    /// <summary>Set by the tower of fortune.</summary>
    public Func<bool>? IsTowerAvailable { get; set; }

    /// <summary>Gives a new player the properties by which the server chooses their first remote values.</summary>
    public static void DescribeNewPlayer()
    {
        LifeTimerUserProperty.Init();
        Analytics.AddParameter("level", ProfileStorage.numLevels.ToString(CultureInfo.InvariantCulture));
        AnalyticsEnergyGenerators.UpdateUserProperties();
        Analytics.Flush();
    }

    public void Init()
    {
        collector.Subscribe();
        EngineEventsHelper.onApplicationPaused.Add(collector.Save);
        Scene.GameState.merge += collector.MergeHappenedHandler;
        Scene.GameState.itemAdded += AnalyticCounterClaimableEnergy.RecalculateGameFieldEnergy;
        Scene.GameState.itemAdded += AnalyticsEnergyGenerators.OnItemAdded;
        Scene.Navigation.PlayPressed += EventDeviceState.TryToSend;

        EventToggleChangedSender.Init();
        EventTimeTrackingSec.Init();
        AnalyticsEnergyGenerators.Init();
        AnalyticCounterClaimableEnergy.RecalculateGameFieldEnergy();
        LifeTimerUserProperty.Set();
    }

    /// <summary>Comes after the features that set themselves up when the village is first shown.</summary>
    public void ReportStartInVillage() => Scene.Screens.onShowMainMenu += () =>
    {
        if (!EventAppStart.isSent) EventAppStart.Send(AvailableActivities?.Invoke() ?? [], IsTowerAvailable?.Invoke() ?? false, collector);
    };
}
