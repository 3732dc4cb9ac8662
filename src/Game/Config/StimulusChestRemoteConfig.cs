namespace Kestova.Game.Config;

/// <summary>What the episodes' chest holds, as far as it is tuned from afar.</summary>
public static class StimulusChestRemoteConfig
{
    const string Key = "stimulus_chest_remote_config";

    public static void BindConfig() => FlexValues.MapKeyToType<RemoteStimulusConfig>(Key);

    public static RemoteStimulusConfig? GetConfig() => FlexValues.GetObject<RemoteStimulusConfig>(Key);

    public sealed class RemoteStimulusConfig
    {
        public int timeToUnlockMinutes;
        public int capacity;
        public int charges;
        public List<RemoteStimulusEpisode>? episodes;
    }

    public sealed class RemoteStimulusEpisode
    {
        public List<RemoteStimulusItem>? items;
    }

    public sealed class RemoteStimulusItem
    {
        public string itemCode = "";
        public float chance;
    }
}
