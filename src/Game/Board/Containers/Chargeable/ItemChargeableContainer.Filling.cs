/*
 * Tracks which required items have been put in, and turns a complete set into charges. TryAddFill
 * counts an item off, and the last one brings new charges and starts the cooldown, or removes a
 * container with no fills left; AskForRefill restores the full requirements once the charges are
 * used up. Both change fillData in place, and SaveFillData and ShowFilling then carry the change
 * to storage and to the view.
 */
using System.Globalization;

namespace Kestova.Game.Board;

/// <summary>Filling the container with items.</summary>
public partial class ItemChargeableContainer
{
    const string CONTAINER_RUNTIME_FILL_DATA = "ProfileStorage_fillData";

    /// <summary>The picture of the filled container. It overrides the usual one, which may finish loading later.</summary>
    Sprite? filledPicture;

    public ChargeableContainerFillData fillData { get; private set; } = new();

    /// <summary>Shows the items that are still required.</summary>
    public ChargeableContainerFillView fillViewUI { get; } = ChargeableContainerFillView.Build(Layout.At(0, 0, 170, 58).Move(-12, -14));

    /// <summary>Deletes the saved fill data of an item.</summary>
    public static void ResetFillData(int id) => DataStorage.DeleteKey(KeyOf(id));

    /// <summary>
    /// An empty list of requirements counts as filled; a null list does not.
    /// </summary>
    public bool IsFilled() => fillData.IsFullyFilled();

    /// <summary>Adds one item; returns false if it isn't needed.</summary>
    public bool TryAddFill(string itemCode)
    {
        if (isItBubble || isLocked || IsFilled()) return false;
        if (fillData.data?.Find(slot => slot.item.s == itemCode && !slot.IsFilled()) is not { } wish) return false;
        wish.amountToFill--;
        if (itemData.itemType is ItemType.energyGenerator) EventEnergyGeneratorFilled.Send(itemCode, GetItemCode());
        if (IsFilled())
        {
            if (fillData.numberOfFills == 0)
            {
                DestroyItem(default);
                return true;
            }

            // Has to come before TryStart, which picks the filling's cooldown only while the
            // charges equal the base values. The new instance keeps later drops from counting down
            // baseChargeData.
            SetCharges(new(baseChargeData));
        }

        SaveFillData();
        ShowFilling();
        if (IsFilled()) cooldown.TryStart();
        SetActiveContainerEffects();
        return true;
    }

    public override void SetMainSprite(Sprite? sprite) => base.SetMainSprite(filledPicture ?? sprite);

    static string KeyOf(int id) => string.Create(CultureInfo.InvariantCulture, $"{CONTAINER_RUNTIME_FILL_DATA}{id}");

    /// <summary>
    /// Saved progress wins over the configured requirements. After a recipe change, a slot with 1
    /// of 2 items in keeps its old item, while one with 0 of 2 can take over a new item of the
    /// recipe.
    /// </summary>
    ChargeableContainerFillData LoadFillData(ItemData data)
    {
        var saved = DataStorage.GetObject<ChargeableContainerFillData>(KeyOf(id), JsonUtil.SerializerMode.Fast, deviceSpecific: false);
        saved?.FollowRecipe(data.fillParameters);
        return saved ?? new() { data = [.. data.fillParameters.Select(static pack => new ChargeableContainerFillData.FillData(pack))], numberOfFills = data.numberOfFills };
    }

    void SaveFillData() => DataStorage.SetString(KeyOf(id), JsonUtil.Serialize(fillData, JsonUtil.SerializerMode.Fast), deviceSpecific: false);

    void SetCharges(ChargeData charges)
    {
        currentChargeData = charges;
        ContainerDataStorage.SetContainerCharges(id, charges);
    }

    /// <summary>Resets the requirements for the next filling.</summary>
    void AskForRefill()
    {
        foreach (var slot in fillData.data ?? []) slot.amountToFill = slot.item.x;
        SaveFillData();
        ShowFilling();
        SetActiveContainerEffects();
    }

    void ShowFilling()
    {
        var data = itemData;
        fillViewUI.SetupData(fillData.data ?? [], IsFilled());
        if (IsFilled())
        {
            data.GetChargedSprite(sprite =>
            {
                // The picture can arrive late, so it is ignored if the item has been given other
                // data or emptied meanwhile.
                if (isInited && itemData == data && IsFilled()) SetMainSprite(filledPicture = sprite);
            });
        }
        else if (filledPicture is not null)
        {
            // Cleared before loading, or SetMainSprite would put the filled picture in place of
            // the ordinary one.
            filledPicture = null;
            data.GetSprite(sprite =>
            {
                if (isInited && itemData == data) SetMainSprite(sprite);
            });
        }
    }
}
