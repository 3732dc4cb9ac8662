/*
 * Checks the record of items the player has ever received: whom it tells, how it is saved and how
 * it reads older saves. Entries are stored as hash numbers of a chain and an order under Key,
 * while OldKey holds the former JSON, which Load converts. The tests work on the controller and
 * the storage directly, without a board.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class ReceivedItemsTests : GameFixture
{
    const string Key = "ReceivedItemsController.received_items_save";
    const string OldKey = "ProfileStorage_received_items_save";

    readonly ReceivedItemsController received = new();

    [Fact]
    public void TellsOfEachItemOnce()
    {
        var told = new List<string>();
        received.OnReceivedNewItem += (chain, order) => told.Add($"{chain}{order}");
        received.OnReceivedNewContainer += (chain, _, order, fromMerge, runtime) => told.Add($"container {chain}{order} {fromMerge} {runtime}");
        // The second fridge is no news and order -1 is not recorded. Only the container raises the
        // second event as well, so four calls give three messages.
        Add("fridge", 3, ItemType.container);
        Add("fridge", 3, ItemType.container);
        Add("vegetable", 0, ItemType.simple);
        Add("vegetable", -1, ItemType.simple);
        Assert.Equal(["fridge3", "container fridge3 True True", "vegetable0"], told);

        // A new controller knows only what is in the storage, so this proves that adding an item
        // also saved it.
        var later = new ReceivedItemsController();
        later.Load();
        Assert.True(later.WasItemReceived("fridge", 3));
        Assert.True(later.WasItemReceived(" ", 3), "Without a name, a chain counts as the first one.");
        Assert.False(later.WasItemReceived("fridge", 2));
    }

    /// <summary>Existing saves contain these numbers, so they must not change.</summary>
    [Fact]
    public void ReadsWhatOlderGamesHaveSaved()
    {
        var number = HashCodeUtil.GetHashCode([1966430428, 3]);
        DataStorage.SetString(OldKey, """{"items":[{"chainType":0,"chainName":"","order":3},{"chainType":0,"chainName":"toaster","order":1}]}""", false);
        received.Load();
        Assert.True(received.WasItemReceived("fridge", 3));
        Assert.True(received.WasItemReceived("toaster", 1));
        // The old entry is emptied once converted, and the numbers are now under the new key.
        Assert.Equal("", DataStorage.GetString(OldKey, false, ""));
        Assert.StartsWith($"[{number},", DataStorage.GetString(Key, false, ""), StringComparison.Ordinal);

        // This number was made from the enum value of the chain. Load has to recognise it and
        // replace it with the current number for the same item, so one entry remains and the older
        // number is gone. The items of the first Load are dropped too.
        var older = HashCodeUtil.GetHashCode([(int)ChainType.toaster, 5]);
        DataStorage.SetString(Key, $"[{older}]", false);
        received.Load();
        Assert.True(received.WasItemReceived("toaster", 5));
        Assert.DoesNotContain(older, received.receivedItems);
        Assert.Single(received.receivedItems);
    }

    [Fact]
    public void StartsAnewAfterDamage()
    {
        DataStorage.SetString(OldKey, "{broken", false);
        received.Load();
        Assert.Empty(received.receivedItems);
        Assert.Single(Errors);
    }

    void Add(string chain, int order, ItemType type) =>
        received.AddNewItem(chain, FieldGroup.CreateCommon(), order, $"{chain}{order}", type, fromMerge: true, runtime: true);
}
