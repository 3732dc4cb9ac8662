using System.Text.Json;

namespace Kestova.Services;

/// <summary>The local store's orders. They have a file of their own, since a store doesn't lose them with the game's save.</summary>
static class LocalOrders
{
    const string Key = "orders";

    static string Folder => Path.Combine(Stage.Current.Folders.Data, "local-store");

    public static List<StoreOrder> Read()
    {
        if (!Directory.Exists(Folder)) return [];

        using var file = new Settings(Folder);
        return JsonSerializer.Deserialize<List<StoreOrder>>(file.GetString(Key, "[]"))!;
    }

    /// <exception cref="IOException">The disk takes nothing.</exception>
    public static void Write(List<StoreOrder> orders)
    {
        Directory.CreateDirectory(Folder);
        using var file = new Settings(Folder);
        file.SetString(Key, JsonSerializer.Serialize(orders));
        if (!file.Save()) throw new IOException("The local store can't save its orders.");
    }
}
