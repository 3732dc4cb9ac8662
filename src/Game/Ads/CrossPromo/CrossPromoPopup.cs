using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Ads;

/// <summary>Presents our other game before its page is opened.</summary>
public sealed class CrossPromoPopup : FramedPopup
{
    public const string Icon = "🏝️", TitleKey = "ui_cross_promo_title";

    public CrossPromoPopup() => Frame = PopupFrame.Column(
        MergeLocalization.Localized(TitleKey),
        () => Answer(false),
        PopupParts.Picture(Icon, 380),
        PopupParts.Text(MergeLocalization.Localized("ui_cross_promo_mail_body")),
        PopupParts.Continue(MergeLocalization.Localized("ui_cross_promo_play_free"), () => Answer(true)));

    /// <summary>Gets whether the player wants to play it. The back key gives no answer.</summary>
    public Action<bool>? Answered { get; set; }

    void Answer(bool plays)
    {
        if (TryHide()) Answered?.Invoke(plays);
    }
}
