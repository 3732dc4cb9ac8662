using System.Globalization;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>An item that a container needs, with the amount added so far.</summary>
public sealed class ChargeableContainerPopupFillElement : InfoPopupElement
{
    /// <param name="amount">The added and the required amount; hidden when none is required.</param>
    /// <param name="openInfo">Opens the item's information popup.</param>
    /// <param name="link">The sign between this and what stands before it.</param>
    public void Show(Action<Action<Sprite?>> getSprite, (int current, int max) amount, Action? openInfo, string? link = null)
    {
        ShowPicture(getSprite);
        OpenInfo = openInfo;
        Link = link;
        var isComplete = amount.current >= amount.max;
        Caption.Text = amount.max == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"{Math.Min(amount.current, amount.max)}/{amount.max}");
        Caption.Style = isComplete ? Theme.SmallGood : Theme.Small;
        Node.Active = true;
    }
}
