/*
 * Builds small chains in memory and checks how ChainObject ranks its containers, and how an import
 * replaces its items until Reset restores them.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class ChainTests : ContentFixture
{
    [Theory]
    [InlineData(1, "4")]
    [InlineData(3, "2 3 4")]
    [InlineData(4, "1 2 3 4")]
    [InlineData(5, "0 1 2 3 4")]
    [InlineData(8, "0 1 1 2 2 3 3 4")]
    public void ContainersAreRankedAmongThoseOfTheirChain(int containers, string ranks)
    {
        ItemObject[] items =
        [
            Simple("part"),
            .. Enumerable.Range(0, containers)
                .Select(index => new ItemObject(new() { itemCode = $"c{index}", itemType = ItemType.container })),
        ];
        var chain = new ChainObject(items) { chainName = "well" };
        chain.Reset();
        // Ranks run up to 4, which the last container gets. Up to five containers have a rank
        // each, so three get 2, 3 and 4, while eight must share. An item that is no container gets
        // -1.
        Assert.Equal($"-1 {ranks}", string.Join(' ', items.Select(static item => item.currentItemData.ContainerRank)));
        Assert.True(items[1].currentItemData.isLowestTierContainer);
        Assert.False(items[0].currentItemData.isLowestTierContainer);
    }

    [Fact]
    public void ImportedItemsTakeThePlacesOfTheOwnOnesUntilReset()
    {
        var chain = new ChainObject(Simple("a"), Simple("b"), Simple("c")) { chainName = "bread" };
        chain.Reset();
        var (late, twin) = (Simple("d"), Simple("a"));
        Assert.Equal(-1, chain.GetItemIndex(late.currentItemData));

        chain.Import([twin, late]);
        // The chain now has two items, so the second is the last and has nothing to merge into.
        Assert.Equal((true, false, null), (chain.CanMerge(0), chain.CanMerge(1), chain.GetItemAt(2)));
        Assert.Equal(1, chain.GetItemIndex(late.currentItemData));
        Assert.Equal(("bread", 1), (late.currentItemData.ChainName, late.currentItemData.Order));

        chain.Reset();
        Assert.True(chain.CanMerge(1));
        Assert.Equal(-1, chain.GetItemIndex(late.currentItemData));
    }

    /// <summary>
    /// The titles are all the same, so items can't be told apart by them.
    /// </summary>
    static ItemObject Simple(string code) => new(new() { itemCode = code, title = "same" });
}
