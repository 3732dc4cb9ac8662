namespace Kestova.Purchasing;

/// <summary>A list of debts under one key of this device.</summary>
sealed class StoredDebts(string key)
{
    public List<DebtData> All
    {
        get => DataStorage.ReadRecord<List<DebtData>>(DataStorage.GetString(key, true, ""), JsonUtil.SerializerMode.FastWithWrapper) ?? [];
        set => DataStorage.SetString(key, value.Count == 0 ? "" : JsonUtil.Serialize(value, JsonUtil.SerializerMode.FastWithWrapper), true);
    }
}
