using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Lets the user-acquisition targets and formulas follow the player's levels.</summary>
public sealed class AcquisitionFeature : Feature
{
    public void Init()
    {
        Scene.GameState.CompleteLevelEvent += UserAttributionHelper.LevelCompleted;
        Scene.Get<LevelEndFeature>().Completed += static _ => MonsterEventTriggerSystem.OnDataChanged();
        UserAttributionHelper.Init();
    }
}
