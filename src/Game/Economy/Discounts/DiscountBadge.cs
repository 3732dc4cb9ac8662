using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>A badge on a price that shows its discount.</summary>
public sealed class DiscountBadge : Component
{
    const string DISCOUNT_FORMENT = "-{0}<size=70%>%";

    readonly Panel badgeBG = new(Surfaces.Close) { Touchable = false, On = false };
    readonly Label valueText = new(Theme.OnColor(Theme.Small.Size, Surfaces.Close)) { Touchable = false, On = false };

    /// <summary>Shows the discount of a place, if it has one now.</summary>
    public void TryToShow(string placement)
    {
        var discount = DiscountManager.GetDiscountForPlace(placement);
        if (discount.hasDiscount) Show(discount.discountTitle);
        else Hide();
    }

    /// <param name="title">The discount in percent.</param>
    public void Show(int title)
    {
        valueText.Text = DISCOUNT_FORMENT.Replace("{0}", $"{title}");
        badgeBG.On = valueText.On = true;
    }

    public void Hide() => badgeBG.On = valueText.On = false;

    protected override void Created()
    {
        Node.Add(badgeBG);
        Node.Add(new Node("Value", Layout.Fill(8, 2, 8, 12)) { valueText });
    }
}
