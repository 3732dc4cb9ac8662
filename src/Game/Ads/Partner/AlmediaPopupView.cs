/*
 * Builds a popup with a title, a picture, a text, the reward and one button, in either of two
 * wordings. The constructor fills the whole frame, giving Dismiss to the frame and onClick to the
 * button. Closed is read when Hidden runs, so it may be set after construction.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Ads;

/// <summary>Shows what the partner's link or its next task pays.</summary>
public sealed class AlmediaPopupView : FramedPopup
{
    public AlmediaPopupView(Kind kind, ItemPack reward, Action onClick)
    {
        // Any kind but Link gets the earn texts, and so would a new one.
        var (title, text, button) = kind is Kind.Link
            ? ("ui_partner_link_title", "ui_partner_link_text", "ui_partner_link_button")
            : ("ui_partner_earn_title", "ui_partner_earn_text", "ui_partner_earn_button");
        var rewards = PopupParts.Rewards();
        CommonRewardConverter.FillRewardElements(rewards, [reward]);
        Frame = PopupFrame.Column(
            MergeLocalization.Localized(title),
            Dismiss,
            PopupParts.Picture("ferryman", 320),
            PopupParts.Text(MergeLocalization.Localized(text)),
            rewards,
            PopupParts.Continue(MergeLocalization.Localized(button), onClick));
    }

    public enum Kind
    {
        Link,
        EarnMore,
    }

    public Action? Closed { get; set; }

    public override bool HandleBack() => false;

    protected override void Hidden() => Closed?.Invoke();
}
