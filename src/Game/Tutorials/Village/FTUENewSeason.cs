/*
 * Walks the player through two rounds of the same four steps, after one press that leaves the
 * village. Each round shows the orders of the season on the board, then leads through the carousel
 * to another season: first to season 0, then back to the current one.
 */
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>After the first season, leads to the new season's orders, back to the old season's challenges, and on again.</summary>
public sealed class FTUENewSeason() : ScriptedTutorial(EnumFtue.NewSeason, ModalWindows.FTUENewSeason, "newseason_step_")
{
    protected override bool IsDone { get => ProfileStorage.ftueNewSeasonEnded; set => ProfileStorage.ftueNewSeasonEnded = value; }

    /// <summary>
    /// With index 0 both rounds would lead to the same season.
    /// </summary>
    protected override bool IsDue => IsAtHome && Seasons is { FirstSeasonPassed: true, CurrentIndex: > 0 };

    SeasonsManager Seasons => Scene.Get<SeasonsFeature>().Manager;

    protected override IEnumerator<Wait> Script()
    {
        const LockUIFlags play = LockUIFlags.MainMenuScreens | LockUIFlags.MainMenuPlayButton;
        yield return Press(Scene.Menu.Home.PlayButton, Text(0), play, HasLeftVillage);
        // Each round uses four texts from firstText on, 1 to 4 and then 5 to 8. With text 0 before
        // them that makes nine reported steps, each numbered one above its text.
        foreach (var (season, firstText) in ((int, int)[])[(0, 1), (Seasons.CurrentIndex, 5)])
        {
            // Leaving the village or closing the carousel doesn't mean that the board is ready.
            // This wait isn't counted as a step, but Watch gives up on it too after six seconds
            // without progress.
            yield return Until(() => IsAtBoard && !Scene.Board.IsInputLocked);
            yield return OpenOrders(Text(firstText));
            // OpenOrders ends only once such a popup is open, which the lookup relies on.
            yield return Close(Opened<FramedPopup>()!, Text(firstText + 1));

            var button = Seasons.gameplayButton.Node;
            yield return Press(button, Text(firstText + 2), LockUIFlags.SeasonsButtons, static () => Opened<SeasonsCarouselPopup>() is not null);
            var carousel = Opened<SeasonsCarouselPopup>()!;
            Seasons.LockCarousel(season);
            yield return Press(carousel.GetPlayButton(season), Text(firstText + 3), until: () => !carousel.IsShown);
            Seasons.UnlockCarousel();
        }
    }

    /// <summary>
    /// Stop calls this after a normal end too, so unlocking must be harmless when the carousel
    /// isn't locked.
    /// </summary>
    protected override void CleanUp() => Seasons.UnlockCarousel();

    static bool HasLeftVillage() => !GameScreensTranslator.IsInVillage;

    static string Text(int number) => $"ftue_text_new_season_{number}";
}
