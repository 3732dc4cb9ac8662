using System.Globalization;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Something that a container wants to be fed with, and how much of it is in there already.</summary>
public sealed class ChargeableContainerPopupFillElement : InfoPopupElement
{
    /// <param name="amount">What is in there, and what it wants in all; of what it wants nothing, nothing is said.</param>
    /// <param name="openInfo">Tells more of it.</param>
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
