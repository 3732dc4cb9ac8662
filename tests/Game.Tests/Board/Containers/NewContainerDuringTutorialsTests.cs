/*
 * Asks for the popup of a new container in a game with tutorials where none is running but
 * FTUECompleteLevelController's is not completed, and expects no popup from a call that opens one
 * in NewContainerPopupTests.
 */
using Kestova.Game.Board;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class NewContainerDuringTutorialsTests : GameFixture
{
    [Fact]
    public void NoContainerIsIntroducedBeforeThePlayerHasLearntToEndALevel()
    {
        DataStorage.SetInt("first_v2_completed", 1, false);
        var popup = StartGame(new() { Tutorials = true }).GetBelow<NewContainerPopupInit>()!;
        Host.Wait(2);
        Assert.False(FTUECompleteLevelController.FTUEIsCompleted || FTUEManager.hasActiveFtue);
        popup.Show("fridge", FieldGroup.CreateSeasons(0), 4, fromMerge: false, runtime: true);
        Host.Wait(1);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }
}
