using Kestova.Game.App;

namespace Kestova.Game.Events;

/// <summary>Connects the random chests to the main scene.</summary>
public sealed class ChestsFeature : Feature
{
    public RandomChestRewardController RandomChests { get; private set; } = null!;

    /// <summary>It also pays the rewards that were kept in an earlier run and can be paid by now.</summary>
    public void InitRandomChests() => RandomChests = Node.With(new RandomChestRewardController(Scene.ChestScreen));
}
