using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>The way from the village to the board, and back.</summary>
public sealed class PlayButton(CurrencyBar currencies) : Component
{
    const float HomeSize = 106, HomeRoom = 116;

    GameplayScene board = null!;

    protected override void Created()
    {
        Node.Add(new ButtonFace(MergeLocalization.Localized("ui_play"), Surfaces.Go));
        Node.Add(new Button(Play));
    }

    /// <summary>The village needs the rules that come with the board, so it is there from the start.</summary>
    protected override void Started()
    {
        board = GameplayScene.Build();
        board.Bars.Add(Buttons.Sign("🏠", Surfaces.Other, Layout.At(0, 1, HomeSize, HomeSize).Move(24, -42), GoHome));
        Node.Parent!.Add(board.View);
    }

    void Play()
    {
        board.ShowSeason(GameState.currentSeason);
        board.Open();
        currencies.MakeRoom(HomeRoom);
    }

    void GoHome()
    {
        currencies.MakeRoom(0);
        board.Close(static () => GameScreensTranslator.SetCurrentGameScreen(GameScreen.mainMenu));
    }
}
