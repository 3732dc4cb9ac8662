/*
 * Keeps two season buttons, their red dots and one carousel in step with the seasons'
 * configuration. A click on either button shows the locked popup or opens the carousel, whose
 * answer is a field group that is matched to a season and raised as onSeasonSelected.
 * SetSeasonsConfig must run before Init, which prepares the challenges of the seasons set by then.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Screens;

namespace Kestova.Game.Progress;

/// <summary>Lets the player go back to earlier seasons, once the first one is over, and renews the orders there each day.</summary>
public sealed class SeasonsManager : Component
{
    SeasonsCarouselPopup? carouselPopup;
    /// <summary>
    /// An empty list stands in until SetSeasonsConfig, so FirstSeasonPassed is false rather than
    /// failing on null.
    /// </summary>
    SeasonsConfig seasonsConfig = new(new());
    ICarouselBanner? banner;
    bool isEnabled;

    /// <summary>Raised with the season to play, and whether it was chosen at the board.</summary>
    public event Action<Season, bool>? onSeasonSelected;

    public required SeasonLockedPopupInit lockedPopupInit { get; init; }

    public required SeasonsBtnController mainMenuButton { get; init; }

    public required SeasonsBtnController gameplayButton { get; init; }

    /// <summary>The parent node of the carousel, which is built when first opened.</summary>
    public required Node overlayPopupsContainer { get; init; }

    public required GameState gameState { get; init; }

    /// <summary>
    /// Looks only at the last episode of the first season, and is false when there is no season or
    /// that season has no episodes.
    /// </summary>
    public bool FirstSeasonPassed => seasonsConfig.config.seasonsList is [{ EpisodeList: [.., { Completed: true }] }, ..];

    /// <summary>The place of the current season in the carousel, from 0.</summary>
    public int CurrentIndex => seasonsConfig.config.seasonsList.TakeWhile(season => season != seasonsConfig.config.CurrentSeason).Count();

    public void SetSeasonsConfig(SeasonsConfig config)
    {
        seasonsConfig = config;
        ShowNews();
    }

    public void Init(ResourcesPack resourcesPack)
    {
        SetEnabledState(GameState.seasonsUnlocked);
        mainMenuButton.Init(button => OnButtonClicked(button, fromGameField: false));
        gameplayButton.Init(button => OnButtonClicked(button, fromGameField: true));
        foreach (var season in seasonsConfig.config.seasonsList) season.challengesConfig?.Init(resourcesPack);
    }

    public void SetCrosspromoController(ICarouselBanner controller) => banner = controller;

    public void SetEnabledState(bool state)
    {
        isEnabled = state;
        mainMenuButton.SetState(state);
        gameplayButton.SetState(state);
    }

    /// <summary>
    /// Leaves isEnabled alone, so a click is still judged by the state from SetEnabledState.
    /// </summary>
    public void SetButtonsLockedState(bool isLocked)
    {
        mainMenuButton.SetLockedState(isLocked);
        gameplayButton.SetLockedState(isLocked);
    }

    /// <summary>Refreshes the seasons after the player's progress has changed.</summary>
    public void UpdateSeasons()
    {
        ShowNews();
        carouselPopup?.RefreshConfig(seasonsConfig);
    }

    /// <summary>Starts a new day of challenges in all completed seasons.</summary>
    public void RecalculateChallenges()
    {
        // The current season is read once and marks where the loop stops: if it is the third in
        // the list, the first two are renewed. CurrentSeason falls back to the last element, so
        // the list must not be empty here.
        var (current, hasNews) = (seasonsConfig.config.CurrentSeason, false);
        foreach (var season in seasonsConfig.config.seasonsList.TakeWhile(season => season != current))
        {
            if (season is not { challengesConfig: { } challenges, Field: { } field }) continue;
            challenges.RecalculateGoals();
            // The season being played gets its new goals, but its dot isn't reset. If it is the
            // only one renewed, hasNews stays false and the buttons' dots stay as they are too.
            if (season == gameState.selectedSeason && GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay) continue;
            RedDotSeasons.ResetForFieldType(field.fieldGroup);
            hasNews = true;
        }

        if (hasNews)
        {
            // The buttons' dots are set up with the common group in ShowNews, so resetting the
            // seasons' own groups wouldn't reach them. The reset comes before UpdateState, so that
            // the dots are updated from the new state.
            RedDotSeasons.ResetForFieldType(FieldGroup.CreateCommon());
            foreach (var dot in Dots) dot.UpdateState();
        }

        carouselPopup?.UpdateCTAs();
    }

    public void LockCarousel(int targetItem) => carouselPopup?.LockToItemForFTUE(targetItem);

    public void UnlockCarousel() => carouselPopup?.Unlock();

    RedDotSeasons[] Dots => [mainMenuButton.Dot, gameplayButton.Dot];

    /// <summary>Updates the new-content indicator, which is off until the first season is completed.</summary>
    void ShowNews()
    {
        foreach (var dot in Dots)
        {
            dot.Node.Active = FirstSeasonPassed;
            if (FirstSeasonPassed) dot.Init(FieldGroup.CreateCommon());
        }
    }

    void OnButtonClicked(SeasonsBtnController source, bool fromGameField)
    {
        if (!isEnabled)
        {
            lockedPopupInit.Show();
            return;
        }

        ShowCarousel(source, fromGameField);
        // Both buttons stand for the same common group, so opening the carousel from one triggers
        // the dot of the other as well.
        foreach (var dot in Dots) dot.Trigger();
    }

    void ShowCarousel(SeasonsBtnController source, bool fromGameplay)
    {
        // The popup is built on the first click and reused afterwards; UpdateSeasons hands it
        // later progress. It gets its callback and configuration before it is shown.
        if (carouselPopup is null)
        {
            var view = SeasonsCarouselPopup.Build();
            carouselPopup = view.Get<SeasonsCarouselPopup>()!;
            carouselPopup.Init(OnSeasonSelected);
            carouselPopup.RefreshConfig(seasonsConfig);
            overlayPopupsContainer.Add(view);
        }

        // The banner is asked at each opening, and without one the carousel is given null.
        // BannerShown is called only when a card was built.
        var shownBanner = banner is { shouldShow: true } ? banner : null;
        carouselPopup.SetCrosspromo(shownBanner?.BuildCard());
        shownBanner?.BannerShown();
        carouselPopup.Show(source, fromGameplay, gameState.selectedSeason);
    }

    void OnSeasonSelected(FieldGroup fieldGroup, bool fromGameField)
    {
        // Seasons without a field can't match. If no season has the group, the error is logged and
        // no event is raised.
        if (seasonsConfig.config.seasonsList.FirstOrDefault(season => season.Field is { } field && field.fieldGroup == fieldGroup) is not { } season)
        {
            Log.Error(new InfoException($"Season with Type: {fieldGroup.Type} subtype: {fieldGroup.Subtype} not found."));
            return;
        }

        // The board already shows this season.
        if (fromGameField && season == gameState.selectedSeason && GameplayInterfaceManager.state is GameplayInterfaceState.Main) return;
        onSeasonSelected.Raise(season, fromGameField);
    }
}
