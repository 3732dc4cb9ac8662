using Kestova.Game.Screens;

namespace Kestova.Game.Platform;

/// <summary>Connects the achievements to the main scene.</summary>
public sealed class AchievementsFeature : Feature
{
    public void Init()
    {
        GeneralAchievementsRemote.Initialize();
        Scene.GameState.CompleteLevelEvent += GeneralAchievementsRemote.OnPlayerLevelChanged;
    }
}
