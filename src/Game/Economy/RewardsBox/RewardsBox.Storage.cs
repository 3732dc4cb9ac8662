namespace Kestova.Game.Economy;

public sealed partial class RewardsBox
{
    /// <summary>The queued rewards of all fields, oldest first.</summary>
    public sealed class RewardsBoxData
    {
        public List<RewardItemData> items = [];
    }

    /// <summary>Keeps the queue between runs.</summary>
    public sealed class RewardsBoxStorage(string key)
    {
        RewardsBoxData? cache;

        public RewardsBoxData GetRewardsBoxData() => cache ??= Read();

        public void SetRewardsBoxData(RewardsBoxData data)
        {
            cache = data;
            DataStorage.SetString(key, JsonUtil.Serialize(data, JsonUtil.SerializerMode.Fast), false);
            DataStorage.Save(false);
        }

        public void Clear()
        {
            Reset();
            DataStorage.DeleteKey(key);
        }

        /// <summary>Clears the cache so that the queue is reloaded on next use.</summary>
        public void Reset() => cache = null;

        RewardsBoxData Read()
        {
            var data = DataStorage.GetObject<RewardsBoxData>(key, JsonUtil.SerializerMode.Fast, deviceSpecific: false) ?? new();
            foreach (var item in data.items)
            {
                if (string.IsNullOrWhiteSpace(item.chainName)) item.chainName = item.chainType.ToString();
            }

            return data;
        }
    }
}
