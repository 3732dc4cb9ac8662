using Kestova.Game.Activities;

namespace Kestova.Game.Config;

/// <summary>The remote rewards of side jobs, by the id of the balance that they replace.</summary>
public static class SidejobRewardsRemoteConfig
{
    static readonly RemoteDocument<Dictionary<string, RemoteActivitiesRewards>> document = new("sidejob_rewards_remote_config");

    public static void BindConfig() => document.Bind();

    public static Dictionary<string, RemoteActivitiesRewards>? GetConfig() => document.Read();
}
