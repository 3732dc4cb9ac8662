using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>The remote format of a treasure hunt's tasks.</summary>
public sealed class RemoteMTTasks
{
    public RemoteMTMilestone[] tasks = [];
    public string grandPrizeRandomChestId = "";
}

public sealed class RemoteMTMilestone : ICheckedRecord
{
    public int score;

    /// <summary>The id of the reward pool.</summary>
    public string pool = "";

    public string? FindFault() => score < 1 ? "needs no tickets" : null;
}

public sealed class RemoteMTReward
{
    public ItemPack reward = new();
    public int levelFrom;
    public int levelTo;
}
