/*
 * Plays 3000 steps of random input for each seed in a late game with everything switched on, and
 * writes what the input has seen to the test output.
 */
namespace Kestova.Game.Tests;

public sealed class RandomInputTests() : GameFixture(keepsData: true)
{
    /// <summary>SEEDS="7 8" in the environment tries other seeds.</summary>
    public static TheoryData<ulong> Seeds => [.. (Environment.GetEnvironmentVariable("SEEDS") ?? "1 2").Split(' ').Select(ulong.Parse)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NeverCrashesOrLocksALateGame(ulong seed)
    {
        // Set before the start and shared with the input, so that a failing seed can be repeated.
        Stage.RandomSource = new(seed);
        StartGame(new() { Level = 25, PlayerLevel = 12, AsShipped = true, Services = GameSetup.EverythingOn });
        var input = new RandomInput(Host, seed);
        input.Play(3000);
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join(" ", input.Seen));
    }
}
