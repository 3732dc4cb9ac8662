using Kestova.Game.Values;

namespace Kestova.Game.Activities;

/// <summary>Knows whether unclaimed rewards of an activity's field are dropped when the activity changes.</summary>
public sealed class ActivityRewardsEraser
{
    public Config config { get; private set; } = new();

    public void Load() => config = FlexValues.GetObject<Config>(nameof(ActivityRewardsEraser)) ?? new();

    public sealed class Config
    {
        /// <summary>Whether unclaimed side job rewards are dropped.</summary>
        public bool sj;

        /// <summary>Whether unclaimed workshop rewards are dropped.</summary>
        public bool ws;
    }
}
