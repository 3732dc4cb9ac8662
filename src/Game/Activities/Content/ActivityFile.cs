using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>The built-in content of one activity id, as a file in content/activities holds it.</summary>
public sealed class ActivityFile
{
    public string activityID = "";
    public Variant[] variants = [];

    /// <summary>The rewards of side jobs by their ids: those in force, and those that a balance may choose instead.</summary>
    public Dictionary<string, RemoteActivitiesRewards> actualRewards = [], replacementRewards = [];
    public SidejobResourcesConfig? resources;

    /// <summary>The tasks of treasure hunts, and what their rewards are drawn from, by their ids.</summary>
    public Dictionary<string, RemoteMTTasks> taskSets = [];
    public Dictionary<string, RemoteMTReward[]> rewardPools = [];

    public sealed class Variant
    {
        public string variantID = "";

        /// <summary>Names one of the fields in content/fields; null for a variant without one.</summary>
        public RemoteFieldGroupData? field;
        public ItemPack[] goals = [];
        public int[] scores = [];

        /// <summary>The tasks of a treasure hunt, unless a balance chooses others.</summary>
        public string taskSet = "";
    }
}
