using Kestova.Ads;

namespace Kestova.Analytics;

/// <summary>Keeps the user property "life_time": the whole days since the installation.</summary>
public static class LifeTimerUserProperty
{
    const string Name = "life_time";

    /// <summary>For the first launch, before the day of the installation is stored.</summary>
    public static void Init() => Analytics.AddParameter(Name, 0);

    public static void Set()
    {
        if (Selvane.installDateUtc is { } installed) Analytics.AddParameter(Name, (Stage.Current.Clock.UtcNow - installed).Days);
        else Log.Error(new InfoException("Selvane.installDateUtc is not set"));
    }
}
