namespace Kestova.Game.Tutorials;

/// <summary>What a step of the first tutorial can wait for.</summary>
enum PlayerAction
{
    Merge,

    /// <summary>Taking something out of a container.</summary>
    TakeOut,

    /// <summary>Taking something out of the rewards box.</summary>
    TakeReward,
    OpenList,
    Serve,
    CloseList,

    /// <summary>Putting something into the inventory.</summary>
    Store,
}
