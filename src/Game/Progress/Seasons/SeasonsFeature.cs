/*
 * Builds the seasons manager in Created, then Init gives it the configuration, places its buttons
 * and subscribes to the scene's events. From then on a pick in the carousel leads to navigation,
 * while the end of a level may refresh the seasons and start the daily timer, whose renewal passes
 * through the manager to the goals at the board.
 */
using Kestova.Game.Config;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Connects the choice of seasons, and the daily orders of finished ones, to the main scene.</summary>
public sealed class SeasonsFeature : Feature
{
    readonly IndividualTimer challengesTimer = new();

    public SeasonsManager Manager { get; private set; } = null!;

    public void Init()
    {
        // The configuration has to come first, because Manager.Init prepares the challenges of the
        // seasons it holds, and until then it holds an empty list.
        Manager.SetSeasonsConfig(ResourcesPack.instance.seasonsConfig);
        Manager.Init(ResourcesPack.instance);
        Manager.onSeasonSelected += (season, _) => Scene.Navigation.OpenSeason(season);
        Scene.Menu.Home.AddSign(Manager.mainMenuButton.Node);
        Scene.Locks.Add(LockUIFlags.SeasonsButtons, Manager.SetButtonsLockedState);
        Scene.GameState.CompleteSeasonEvent += SetUnlocked;
        Scene.Get<LevelEndFeature>().Completed += FollowProgress;
        Scene.Get<LevelEndFeature>().Closed += ShowEpisodeArt;
        SetUnlocked(GameState.seasonsUnlocked);
        ShowEpisodeArt();
    }

    /// <summary>Finished seasons get new orders each day.</summary>
    public void InitChallengesTimer()
    {
        // FollowProgress calls this again and again, so IsInit keeps a running timer from being
        // started a second time.
        if (GameState.seasonsUnlocked && !challengesTimer.IsInit) challengesTimer.Init("challenges_timer", Scene.Gameplay.orders.ShowTimeLeft, RenewChallenges);
    }

    protected override void Created() => Manager = Node.With(new SeasonsManager
    {
        lockedPopupInit = AddPopup(new SeasonLockedPopupInit()),
        mainMenuButton = SeasonsBtnController.Build(Badge.Size).Get<SeasonsBtnController>()!,
        gameplayButton = SeasonsBtnController.Build(Badge.Size).Get<SeasonsBtnController>()!,
        overlayPopupsContainer = Scene.Popups,
        gameState = Scene.GameState,
    });

    protected override void Destroyed() => challengesTimer.Dispose();

    /// <summary>Room is scarce at the board, so the button appears there only when it leads somewhere.</summary>
    void SetUnlocked(bool areUnlocked)
    {
        Manager.SetEnabledState(areUnlocked);
        // This runs from Init and again on the event, so the parent check keeps the button from
        // being added twice.
        if (areUnlocked && Manager.gameplayButton.Node.Parent is null) Scene.Gameplay.bottomRow.AddSign(Manager.gameplayButton.Node);
    }

    void FollowProgress(Episodes played)
    {
        if (played.Completed) Manager.UpdateSeasons();
        InitChallengesTimer();
    }

    void ShowEpisodeArt() => Scene.Menu.Background.SetupEpisodeArt(GameState.CurrentEpisode?.keyart);

    void RenewChallenges()
    {
        Manager.RecalculateChallenges();
        // The orders are already renewed here; only the goals on display depend on the main state
        // of the board.
        if (GameplayInterfaceManager.state is not GameplayInterfaceState.Main) return;
        Scene.Gameplay.goalsController.SetCurrentGoals(Scene.GameState.GetGoals());
        Scene.Gameplay.goalsController.UpdateGoals(true);
    }
}
