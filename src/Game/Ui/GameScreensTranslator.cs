namespace Kestova.Game.Ui;

/// <summary>Knows whether the player is in the village or at a board.</summary>
public static class GameScreensTranslator
{
    /// <summary>Raised when a board has come into sight.</summary>
    public static event Action? onFieldShow;

    public static GameScreen CurrentGameScreen { get; private set; }

    public static void SetCurrentGameScreen(GameScreen screen)
    {
        CurrentGameScreen = screen;
        if (screen is GameScreen.gameplay) onFieldShow?.Invoke();
    }

    public static void ResetAll()
    {
        CurrentGameScreen = GameScreen.mainMenu;
        onFieldShow = null;
    }
}

public enum GameScreen
{
    mainMenu,
    openingGameplayInProgress,
    gameplay,
}
