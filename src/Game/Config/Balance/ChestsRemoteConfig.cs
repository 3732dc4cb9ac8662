namespace Kestova.Game.Config;

/// <summary>The remote contents of the star and level chests.</summary>
public static class ChestsRemoteConfig
{
    static readonly RemoteDocument<RemoteChestsConfig> document = new("star_level_chests_config");

    public static void BindConfig() => document.Bind();

    public static RemoteChestsConfig? GetConfig() => document.Read();

    /// <summary>An empty list leaves the built-in chests of its kind.</summary>
    public sealed class RemoteChestsConfig
    {
        public RemoteChestsReward[] starChestsReward = [];
        public RemoteChestsReward[] levelChestsReward = [];
    }

    public sealed class RemoteChestsReward : ICheckedRecord
    {
        /// <summary>How many stars or levels open the chest.</summary>
        public int target;

        /// <summary>The codes of the items in it.</summary>
        public string[] rewardItems = [];

        public string? FindFault() => target < 1 ? "has no target" : null;
    }
}
