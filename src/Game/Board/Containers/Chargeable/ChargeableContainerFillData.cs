using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Kestova.Game.Economy;

namespace Kestova.Game.Board;

/// <summary>The items that a container still needs, and how often it can be filled.</summary>
public sealed class ChargeableContainerFillData
{
    public List<FillData>? data = [];

    /// <summary>How many times it can still be filled; -1 for ever.</summary>
    public int numberOfFills = -1;

    public bool IsFullyFilled() => data is not null && data.TrueForAll(static slot => slot.IsFilled());

    /// <summary>The number of items put into the container since it was last emptied.</summary>
    public int GetNumberOfFilledItems() => GetAllFilledItems().SumUpToLimit(static pack => pack.x);

    /// <summary>The items put into the container, by code, so that they can be refunded.</summary>
    public List<ItemPack> GetAllFilledItems() =>
        [.. (data ?? []).Where(static slot => slot.GetAmount().fed > 0).Select(static slot => new ItemPack(slot.item.s, slot.GetAmount().fed))];

    public bool TryGetNotFilledItem([NotNullWhen(true)] out ItemData? itemData)
    {
        itemData = WantedItems().FirstOrDefault();
        return itemData is not null;
    }

    /// <summary>Adds every item that is still required. Returns false if the list stays empty.</summary>
    public bool TryGetAllNotFilledItem(List<ItemData> itemsData)
    {
        itemsData.AddRange(WantedItems());
        return itemsData.Count > 0;
    }

    /// <summary>Asks for what an update has put in place of another item, unless some of that is in the container already.</summary>
    public void FollowRecipe(List<ItemPack> recipe)
    {
        foreach (var slot in (data ?? []).Where(slot => slot.GetAmount().fed == 0 && !recipe.Exists(pack => pack.s == slot.item.s)))
        {
            if (recipe.Find(pack => !data!.Exists(other => other.item.s == pack.s)) is { } pack) (slot.item, slot.amountToFill) = (pack, pack.x);
        }
    }

    IEnumerable<ItemData> WantedItems() =>
        (data ?? []).Where(static slot => !slot.IsFilled()).Select(static slot => slot.item.GetItemObject()?.currentItemData).OfType<ItemData>();

    /// <summary>One kind of item that the container requires.</summary>
    public sealed class FillData
    {
        public ItemPack item = new();

        /// <summary>How many are still missing.</summary>
        public int amountToFill;

        public FillData() { }

        public FillData(ItemPack item) => (this.item, amountToFill) = (item, item.x);

        public bool IsFilled() => amountToFill == 0;

        public (int fed, int wanted) GetAmount() => (item.x - amountToFill, item.x);

        public string GetAmountStr() => string.Create(CultureInfo.InvariantCulture, $"{item.x - amountToFill}/{item.x}");
    }
}
