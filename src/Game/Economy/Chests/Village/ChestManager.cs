using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>The stars chest and the level chest, side by side in the village.</summary>
public sealed class ChestManager
{
    readonly Node container;
    readonly LevelChest levelRules;

    /// <param name="explain">Shows what opens a closed chest.</param>
    public ChestManager(Node container, StarsChest stars, LevelChest levels, Action<UIChest> explain)
    {
        (this.container, levelRules) = (container, levels);
        (starsChest, levelChest) = (new(stars), new(levels));
        foreach (var chest in (UIChest[])[starsChest, levelChest])
        {
            chest.Init(explain);
            container.Add(chest.Node);
        }

        UpdateState();
    }

    public UIStarsChest starsChest { get; }

    public UILevelChest levelChest { get; }

    /// <summary>Whether the player has come far enough to see the chests.</summary>
    public static bool IsUnlocked => ProfileStorage.numLevels >= FlexValues.GetLong("chests_unlock_level");

    public bool AnyChestReady => IsUnlocked && (starsChest.IsReady || levelChest.IsReady);

    public bool IsLevelChestActivityEnabled() => levelRules.isActivityEnabled;

    public void UpdateState()
    {
        container.Active = IsUnlocked && (starsChest.IsOn || levelChest.IsOn);
        starsChest.UpdateState();
        levelChest.UpdateState();
    }
}
