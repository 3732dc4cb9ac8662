namespace Kestova.SimulatedPlayer;

/// <summary>The bytes that a save file spends on each kind of key. Keys that differ only in their numbers are of one kind.</summary>
public sealed class SaveSize
{
    readonly Dictionary<string, int> kinds;

    /// <param name="file">Its last line is a checksum.</param>
    public SaveSize(string file) =>
        kinds = File.ReadLines(file).SkipLast(1).AggregateBy(KindOf, 0, static (sum, line) => sum + line.Length + 1).ToDictionary();

    public int Bytes => kinds.Values.Sum();

    /// <summary>The kinds that have grown, the fastest first.</summary>
    public IEnumerable<(string Kind, int Bytes)> GrowthSince(SaveSize earlier) => kinds
        .Select(kind => (Kind: kind.Key, Bytes: kind.Value - earlier.kinds.GetValueOrDefault(kind.Key)))
        .Where(static growth => growth.Bytes > 0)
        .OrderByDescending(static growth => growth.Bytes);

    static string KindOf(string line) => string.Concat(line.TakeWhile(static sign => sign != '\t').Where(static sign => !char.IsDigit(sign)));
}
