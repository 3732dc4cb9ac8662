using System.Text.Json.Serialization;
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

/// <summary>The remote balance documents. Most hold records by id; the others select the ids that apply to a player.</summary>
public static class BalanceDocuments
{
    public static readonly RemoteDocument<SeasonsOverrideConfig[]> Seasons = new("seasons_override_config");
    public static readonly RemoteDocument<Dictionary<string, EpisodeConfig[]>> Episodes = new("episodes_config");
    public static readonly RemoteDocument<Dictionary<string, RemoteFieldLevel>> SeasonFields = new("seasons_fields_config");
    public static readonly RemoteDocument<Dictionary<string, KeyartConfig[]>> Keyarts = new("episodes_keyart_config");

    /// <summary>The puzzle pieces, by episode and level.</summary>
    public static readonly RemoteDocument<Dictionary<string, int[][][]>> Puzzles = new("seasons_sneak_peek_config");

    public static readonly RemoteDocument<ActivitiesArtefactsOverrideConfig[]> Activities = new("activities_artefacts_override_config");
    public static readonly RemoteDocument<ReplacementRewards> ActivityRewards = new("activities_replacement_rewards_config");
    public static readonly RemoteDocument<Dictionary<string, int[]>> ActivityScores = new("activities_scores_config");
    public static readonly RemoteDocument<Dictionary<string, RemoteFieldLevel>> ActivityFields = new("activities_fields_config");
    public static readonly RemoteDocument<Dictionary<string, ItemPack[]>> SideJobGoals = new("sj_goals_config");
    public static readonly RemoteDocument<Dictionary<string, RemoteMTReward[]>> TreasurePools = new("merge_treasures_pools_config");
    public static readonly RemoteDocument<Dictionary<string, RemoteMTTasks>> TreasureTasks = new("merge_treasures_tasks_config");
    public static readonly RemoteDocument<LegacyRewardsConfig> LegacyRewards = new("activities_rewards_configs");

    public static readonly RemoteDocument<Dictionary<string, RemoteReputationReward[]>> PlayerLevels = new("reputation_rewards_override_config");

    public static readonly RemoteDocument<GameplayItemsBalances> Items = new("gameplay_items_balance");

    /// <summary>The chain overrides, by chain name.</summary>
    public static readonly RemoteDocument<Dictionary<string, Dictionary<string, ChainConfig>>> Chains = new("chains_balance_adjustment_config");

    /// <summary>The item overrides, keyed by names that only appear in reports.</summary>
    public static readonly RemoteDocument<Dictionary<string, Dictionary<string, ItemConfig>>> ItemAdjustments = new("gameplay_items_balance_adjustment_config");

    /// <summary>The bubble rules, by item code.</summary>
    public static readonly RemoteDocument<Dictionary<string, Dictionary<string, RemoteBubbleConfig>>> Bubbles = new("bubbles_balance_adjustment_config");

    /// <summary>The speed-up prices, by item code.</summary>
    public static readonly RemoteDocument<Dictionary<string, Dictionary<string, ItemsSpeedupConfig>>> SpeedUps = new("speed_ups_balance_adjustment_config");

    public sealed class SeasonsOverrideConfig
    {
        public string season_id = "";
        public string episodes_balance_ids = "";
        public string start_field_id = "";
        public string sneak_peek_id = "";
        public string backgrounds_id = "";
    }

    /// <summary>Names the pictures of an episode.</summary>
    public sealed class KeyartConfig
    {
        public string background = "";
        public string collection_preview = "";
    }

    /// <summary>What replaces the content of one variant of an activity; an empty id replaces nothing.</summary>
    public sealed class ActivitiesArtefactsOverrideConfig
    {
        public string variant_id = "";
        public string score_balance_id = "";
        public string field_id = "";
        public string rewards_id = "";
        public string goals_id = "";

        /// <summary>A variant without a field or scores of its own belongs to the treasure hunt.</summary>
        [JsonIgnore] public bool IsMergeTreasures => field_id.Length + score_balance_id.Length == 0;
    }

    public sealed class ReplacementRewards
    {
        public Dictionary<string, RemoteActivitiesRewards>? replacement_rewards;
    }

    public sealed class LegacyRewardsConfig
    {
        public LegacyRewardsEntry[] values = [];
    }

    public sealed class LegacyRewardsEntry
    {
        public string variant_id = "";
        public string rewards_id = "";
    }

    /// <summary>The experience needed to complete a player level, and its rewards.</summary>
    public sealed class RemoteReputationReward
    {
        public int targetExp;
        public ItemPack[] rewardItems = [];
    }

    public sealed class GameplayItemsBalances
    {
        public string chains_balance_id = "";
        public string items_balance_id = "";
        public string bubbles_balance_id = "";
        public string speed_ups_balance_id = "";
        public string collections_balance_id = "";
    }

    public sealed class ChainConfig
    {
        public string[] items = [];
        public string type = "";
    }
}
