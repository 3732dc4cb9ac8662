using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Adds offers for money, the price's discount, and a way to the energy in the mailbox.</summary>
public sealed class BuyEnergyPopupViewV1 : BuyEnergyPopupViewBasic
{
    readonly DiscountBadge discountBadge = new();
    readonly Button mailEnergyBtn = new();
    readonly CountBadge mailCount = new(most: 50);

    public BuyEnergyPopupViewV1()
    {
        BuyForGems.Node.Add(new Node("Discount", Layout.At(1, 1, 150, 84).Move(40, 34)) { discountBadge });
        Frame.Find("Plate")!.Add(new Node("Free energy", Layout.At(0.5f, 0, 600, 140).Move(0, -180))
        {
            new ButtonFace(MergeLocalization.Localized("ui_mail_free_energy"), Surfaces.Other),
            mailEnergyBtn,
            new Node("Letter", Layout.At(0, 0.5f, 130, 130).Move(-90, 6)) { new Picture("mail") { Touchable = false } },
            mailCount.Node,
        });
        mailEnergyBtn.Node.IgnoresLayout = true;
        SetEnergyMailState(0, canAsk: false);
        SetSlots([]);
    }

    public override void SetOffer(int amount, int gems)
    {
        base.SetOffer(amount, gems);
        discountBadge.TryToShow(EnergyPrice.Placement);
    }

    /// <summary>Replaces the offers for money below the packs.</summary>
    public void SetSlots(List<Node> rows)
    {
        Extras.Clear();
        foreach (var row in rows) Extras.Add(row);
        Extras.Active = rows.Count > 0;
    }

    public void SetMailButtonClick(Action click) => mailEnergyBtn.OnClick = click;

    /// <summary>The button is there only if it leads somewhere: to energy letters, or to a team that can be asked.</summary>
    public void SetEnergyMailState(int letters, bool canAsk)
    {
        mailCount.Count = letters;
        mailEnergyBtn.Node.Active = letters > 0 || canAsk;
    }
}
