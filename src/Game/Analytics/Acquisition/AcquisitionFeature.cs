using Kestova.Game.App;
using Kestova.Game.Progress;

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
