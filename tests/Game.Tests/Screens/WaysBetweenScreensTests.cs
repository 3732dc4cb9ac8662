/*
 * Checks that the back key and the navigation behave while a popup or a change of screen is still
 * under way. Each test starts a game in the menu or, with OnBoard, on the board, sets something in
 * motion, interferes before it has ended and then waits for the outcome. Scene is looked up at
 * each use and needs a started game.
 */
using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class WaysBetweenScreensTests : GameFixture
{
    MainSceneParts Scene => Stage.Root.GetBelow<MainScene>()!.parts;

    [Theory]
    [InlineData("closing popup")]
    [InlineData("booster wave")]
    public void TheBackKeyStaysAtTheBoardWhileSomethingIsUnderWay(string what)
    {
        StartGame(new() { Level = 4, OnBoard = true });
        if (what == "booster wave")
        {
            // The held lock plays the part of a wave that is under way.
            Scene.Locks.Hold();
        }
        else
        {
            Scene.Gameplay.orders.ShowGoalsPopup();
            Host.Wait(1);
            // This press begins to close the popup. The next one follows with no wait and must not
            // leave the board.
            Host.PressKey(Key.Escape);
        }

        Host.PressKey(Key.Escape);
        Host.Wait(2);
        Assert.Equal(GameScreen.gameplay, GameScreensTranslator.CurrentGameScreen);

        Scene.Locks.Release();
        // The same key leads to the menu once nothing is under way, so it was held back only for a
        // time.
        Host.PressKey(Key.Escape);
        Host.Wait(2);
        Assert.Equal(GameScreen.mainMenu, GameScreensTranslator.CurrentGameScreen);
    }

    [Fact]
    public void TheBackKeyStaysAtATabWhileItsPopupIsClosing()
    {
        StartGame(new() { Level = 4 });
        Scene.Navigation.OpenTab(TabIds.Collections);
        Host.Wait(1);
        Scene.Get<SettingsFeature>().Show();
        Host.Wait(1);
        Host.PressKey(Key.Escape);
        // The second press meets the popup while it closes. It must neither leave the tab nor open
        // another popup.
        Host.PressKey(Key.Escape);
        Host.Wait(2);
        Assert.Equal((TabIds.Collections, false), (Scene.Menu.Tabs.currentTabID, OpenedPopupTracker.anyPopupsOpened));
    }

    [Fact]
    public void ABoardLeadsStraightToATab()
    {
        StartGame(new() { Level = 4, OnBoard = true });
        Scene.Navigation.OpenTab(TabIds.Collections);
        Host.WaitUntil(static () => GameScreensTranslator.IsInVillage);
        Assert.Equal(TabIds.Collections, Scene.Menu.Tabs.Position);
    }

    [Fact]
    public void TheBackKeyDoesntAskToQuitOnTheWayToTheBoard()
    {
        StartGame(new() { Level = 4 });
        Host.Tap(Scene.Menu.Home.PlayButton);
        // Comes straight after the touch on the play button, before the board has opened.
        Host.PressKey(Key.Escape);
        Host.Wait(2);
        Assert.Equal((GameScreen.gameplay, false), (GameScreensTranslator.CurrentGameScreen, OpenedPopupTracker.anyPopupsOpened));
    }

    [Fact]
    public void APopupThatIsStillArrivingClosesWithTheBoard()
    {
        StartGame(new() { Level = 4, OnBoard = true });
        // Takes an item off the board, which leaves a free place for the one that is put there
        // next.
        TutorialOccasion.Remove(Host, Scene.GameState.fieldItems[0]);
        TutorialOccasion.Put(Host, "toaster", 3, closesPopups: false);
        // After five frames the popup counts as open but is still on its way in.
        Host.Frames(5);
        Assert.True(OpenedPopupTracker.anyPopupsOpened);

        Scene.Navigation.GoHome();
        Host.Wait(5);
        Assert.Equal((false, true), (OpenedPopupTracker.anyPopupsOpened, CurrencyBar.RaycastTarget));
    }
}
