namespace Kestova.Purchasing;

/// <summary>A list of debts under one key of this device.</summary>
sealed class StoredDebts(string key)
{
    public List<DebtData> All
    {
        get => DataStorage.GetObject<List<DebtData>>(key, JsonUtil.SerializerMode.FastWithWrapper, deviceSpecific: true) ?? [];
        set => DataStorage.SetString(key, value.Count == 0 ? "" : JsonUtil.Serialize(value, JsonUtil.SerializerMode.FastWithWrapper), true);
    }
}
