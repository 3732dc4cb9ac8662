namespace Kestova.Game.Economy;

/// <summary>A reward or a price: a code and an amount.</summary>
public sealed class ItemPack(string s, int x)
{
    public ItemPack() : this("", 0) { }

    public string s = s;
    public int x = x;
}
