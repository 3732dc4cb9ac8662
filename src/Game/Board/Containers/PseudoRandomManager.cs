namespace Kestova.Game.Board;

/// <summary>Keeps the bags that predictable containers draw from.</summary>
public static class PseudoRandomManager
{
    const string KEY = "PseudoRandomManager.save";

    static readonly Dictionary<string, PseudoRandom> data = [];
    static SaveData? states;

    static SaveData States => states ??= DataStorage.GetObject<SaveData>(KEY, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? [];

    /// <summary>The bag for that key. The other arguments only apply when it is created.</summary>
    public static PseudoRandom Get(string key, IReadOnlyList<double> probabilities, double maxMistakeChance, int? seed = null) =>
        data.TryGetValue(key, out var bag) ? bag : data[key] = new(probabilities, maxMistakeChance, seed, States.GetValueOrDefault(key));

    /// <inheritdoc cref="Get(string, IReadOnlyList{double}, double, int?)"/>
    public static PseudoRandom Get(string key, IReadOnlyList<double> probabilities, IReadOnlyList<object> objects, double maxMistakeChance, int? seed = null) =>
        data.TryGetValue(key, out var bag) ? bag : data[key] = new(probabilities, objects, maxMistakeChance, seed, States.GetValueOrDefault(key));

    public static void Save()
    {
        var save = new SaveData();
        foreach (var (key, bag) in data) save[key] = bag.GetState();
        DataStorage.SetObject(KEY, save, deviceSpecific: false);
    }

    /// <summary>Removes the bag of a container that leaves the board.</summary>
    public static void Remove(string key)
    {
        data.Remove(key);
        States.Remove(key);
    }

    public static void ResetAll()
    {
        data.Clear();
        states = null;
    }

    public sealed class SaveData : Dictionary<string, PseudoRandom.State>, ISerializableToJson
    {
    }
}
