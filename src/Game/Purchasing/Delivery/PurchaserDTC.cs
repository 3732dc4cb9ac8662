using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Social;

namespace Kestova.Purchasing;

/// <summary>Pays the letters in which purchases from outside the game arrive.</summary>
public sealed class PurchaserDTC(ChestClaimPopup chestScreen)
{
    /// <summary>A letter whose goods aren't known is logged and stays in the mailbox.</summary>
    /// <param name="complete">Marks the letter as read, in the same write as the goods.</param>
    public void ProcessLetter(ILetter letter, Action complete)
    {
        if (letter.kind is not LetterKind.Purchase)
        {
            Log.Error("PurchaserDTC.ProcessLetter: Invalid kind");
            return;
        }

        var lot = Purchaser.GetProducts().FindById(letter.text) as ConsumableLot;
        if ((letter.hasItems ? letter.itemsAttached : lot?.GetItemPacks()) is not { } packs)
        {
            Log.Error($"PurchaserDTC.ProcessLetter: '{letter.text}' is no lot, so the letter stays unpaid.");
            return;
        }

        var origin = new RewardOrigin(EnumCurrencySourceType.DirectToConsumer, EnumCurrencySource.Custom) { isFromIap = true };
        chestScreen.Give(ChestClaimType.IAP, packs, origin with { pathCustom = letter.userIdFrom }, complete);
    }
}
