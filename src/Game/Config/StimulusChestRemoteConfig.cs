/*
 * Reads the chest's settings from one remote document and defines their limits. BindConfig is
 * called from ResourcesPack.Init, and GetConfig when remote content is applied.
 */
namespace Kestova.Game.Config;

/// <summary>The remote contents of the episodes' chest.</summary>
public static class StimulusChestRemoteConfig
{
    /// <summary>
    /// 366 days, or 527,040 minutes; as seconds that is 31,622,400, which still fits an int.
    /// </summary>
    const int MaxMinutes = 60 * 24 * 366;

    static readonly RemoteDocument<RemoteStimulusConfig> document = new("stimulus_chest_remote_config");

    public static void BindConfig() => document.Bind();

    public static RemoteStimulusConfig? GetConfig() => document.Read();

    public sealed class RemoteStimulusConfig : ICheckedRecord
    {
        public int timeToUnlockMinutes;
        public int capacity;
        public int charges;
        public List<RemoteStimulusEpisode>? episodes;

        /// <summary>
        /// Returns the first fault only, or null. Zero minutes passes, and so does a missing
        /// episode list, which InitStimulusRemote handles.
        /// </summary>
        public string? FindFault() =>
            capacity < 1 || charges < 1 ? "needs charges and a capacity"
            : timeToUnlockMinutes is < 0 or > MaxMinutes ? "never opens"
            : null;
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
