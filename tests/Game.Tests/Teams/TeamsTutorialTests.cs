/*
 * Starts the game just below and at the level where teams open, follows the hand, and checks the
 * social state, the reported steps and that no tutorial is left active.
 */
using Kestova.Game.Teams;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

public sealed class TeamsTutorialTests : TutorialFixture
{
    [Theory]
    [InlineData(12, SocialState.Locked, "")]
    [InlineData(13, SocialState.Unlocked, "Step1 Step2")]
    public void AtTheUnlockLevelItLeadsThroughTheLockedScreen(int level, SocialState state, string steps)
    {
        AnalyticsHub.Connect(Reports);
        // StartGame is called directly because Play can't set a level.
        StartGame(new() { Level = level, Tutorials = true, Values = { ["ftue_registry"] = """{"ftueList":["FirstV2","CompleteLevelV2","TeamsReady"]}""" } });
        Host.Wait(3);
        Follow();

        Assert.Equal((state, steps), (Stage.Root.GetBelow<SocialController>()!.socialState, string.Join(" ", Steps)));
        Assert.False(FTUEManager.hasActiveFtue);
    }
}
