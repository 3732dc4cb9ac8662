namespace Kestova.Game.Progress;

/// <summary>A card among the seasons that isn't a season.</summary>
public interface ICarouselBanner
{
    /// <summary>Asked each time the carousel opens.</summary>
    bool shouldShow { get; }

    SeasonCarouselItem BuildCard();

    void BannerShown();
}
