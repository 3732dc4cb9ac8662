namespace Kestova.Game.Board;

/// <summary>
/// The items that were ever received, each as one number that is the same in every run. That keeps the save short.
/// </summary>
public sealed class ItemsHashSet : List<int>, ISerializableToJson
{
    public void Add(string chainType, int order) => Add(GetHash(chainType, order));

    /// <summary>Whether the set has the item. An entry with a legacy hash is replaced with the current hash.</summary>
    public bool Contains(string chainType, int order)
    {
        if (Contains(GetHash(chainType, order))) return true;
        if (GetLegacyHash(chainType, order) is not { } legacy || !Remove(legacy)) return false;
        Add(chainType, order);
        return true;
    }

    internal static int GetHash(string chainType, int order) =>
        HashCodeUtil.GetHashCode([HashCodeUtil.GetStableStringHash(NameOf(chainType)), order]);

    /// <summary>The hash from when chains had numbers instead of names.</summary>
    internal static int? GetLegacyHash(string chainType, int order) =>
        Enum.TryParse<ChainType>(NameOf(chainType), out var type) ? HashCodeUtil.GetHashCode([(int)type, order]) : null;

    /// <summary>The oldest saves omit the name of the first chain.</summary>
    static string NameOf(string chainType) => string.IsNullOrWhiteSpace(chainType) ? nameof(ChainType.fridge) : chainType;
}
