using Kestova.Game.Progress;
using Kestova.Game.Tutorials;
using static Kestova.Game.Tutorials.EnumFtue;

namespace Kestova.Game.Tests;

public sealed class GuidedSeasonTests
{
    /// <summary>GUIDED="7 8" in the environment tries other seeds.</summary>
    public static TheoryData<ulong> Seeds => [.. (Environment.GetEnvironmentVariable("GUIDED") ?? "1").Split(' ').Select(ulong.Parse)];

    /// <summary>Two tutorials at a time, or one that is given up, log an error.</summary>
    [Theory]
    [MemberData(nameof(Seeds))]
    public void ANewcomerWhoFollowsTheHandMeetsEachTutorialOnceInTheFirstSeason(ulong seed)
    {
        using var faults = new Faults();
        using var game = new HeadlessGame();
        game.Host.Stage.RandomSource = new(seed);
        var player = new GuidedPlayer(game);

        player.PlayUntil(() => faults.Check().Length > 0
            || (GameState.currentSeason.order > 1 && ProfileStorage.ftueNewSeasonEnded && !FTUEManager.hasActiveFtue));

        Assert.True(faults.Check() is [], string.Join("\n", faults.Check()));
        EnumFtue[] expected =
        [
            FirstV2, Lvl1SecondOrder, CompleteLevelV2, RewardsBoxV2, PlayerLevelUp, MergeFridgesV2, NewItem, ChestUnlock, Storage, SpeedUp,
            Bubbles, OutOfEnergy, EnergyConsumption, EnergyContainer, MenuChestFirst, MenuChestLevel, MenuChestStar, NewSeason,
            TeamsReady, DailyChallenge, Sidejob,
        ];

        // Other features' tutorials depend on the calendar and on chance, but none comes twice.
        Assert.All(expected.Union(player.Met), tutorial =>
            Assert.Equal((tutorial, tutorial is OutOfEnergy ? 2 : 1), (tutorial, player.Met.Count(met => met == tutorial))));
        Assert.True(ProfileStorage.ftueOrderReadySoftReminderEnded);
    }
}
