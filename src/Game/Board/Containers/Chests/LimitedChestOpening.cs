using Kestova.Game.Values;

namespace Kestova.Game.Board;

/// <summary>Limits a field to one opening chest at a time, if remote values enable the limit.</summary>
public sealed class LimitedChestOpening
{
    const string LIMITED_CHEST_OPENING_KEY = "limited_chest_opening";
    const string LIMITED_CHEST_OPENING_EXCEPTIONS_KEY = "limited_chest_opening_exceptions";

    readonly Func<List<Item>> getFieldItems;

    bool limitedChestOpening;

    /// <summary>The codes of chests that are exempt from the limit.</summary>
    string[] limitedChestOpeningExceptions = [];

    public LimitedChestOpening(Func<List<Item>> getFieldItems)
    {
        this.getFieldItems = getFieldItems;
        FlexValues.onUpdated += FlexValuesUpdated;
        FlexValuesUpdated();
    }

    /// <summary>Whether the chest has to wait for another one.</summary>
    public bool CheckIfOpeningIsLimited(string itemCode) =>
        limitedChestOpening && !limitedChestOpeningExceptions.Contains(itemCode) && Chests().Any(static chest => chest.openInProgress);

    /// <summary>Plays the reminder animation on exactly those chests that may be opened now.</summary>
    public void RefreshOpenAnimation()
    {
        foreach (var chest in Chests()) chest.RefreshOpenAnimation();
    }

    IEnumerable<ItemFiniteContainer> Chests() => getFieldItems().OfType<ItemFiniteContainer>().Where(static chest => !chest.isLocked && !chest.isItBubble);

    void FlexValuesUpdated()
    {
        limitedChestOpening = FlexValues.GetBool(LIMITED_CHEST_OPENING_KEY);
        limitedChestOpeningExceptions = FlexValues.GetObject<string[]>(LIMITED_CHEST_OPENING_EXCEPTIONS_KEY, JsonUtil.SerializerMode.FastWithWrapper) ?? [];
    }
}
