using Kestova.Game.Content;

namespace Kestova.Game.Offers;

/// <summary>The two-row style with the picture and the English header of the art service. Until a picture has come it shows its own.</summary>
public sealed class OfferViewAIOffer(OfferScene scene) : OfferViewBigArtV2(scene)
{
    const float FadeSeconds = 0.3f;

    protected override void Enabled()
    {
        AIOfferDownloadScheduler.onImageUpdated += FadeIn;
        ShowArt();
    }

    protected override void Disabled() => AIOfferDownloadScheduler.onImageUpdated -= FadeIn;

    void FadeIn()
    {
        ShowArt();
        Art.KeyArt.Alpha = 0;
        Art.KeyArt.FadeTo(1, FadeSeconds);
    }

    void ShowArt()
    {
        if (!AIOfferDownloadScheduler.isEnabled) return;
        Art.KeyArt.Override = LumagraphImageLoader.ReadPicture();
        var header = AIOfferDownloadScheduler.useAiHeader && MergeLocalization.isEnglish ? AIOfferDownloadScheduler.headerEn : "";
        (Title.IsPlain, Title.LocalizedText) = header.Length > 0 ? (true, header) : (false, Text(0));
    }
}
