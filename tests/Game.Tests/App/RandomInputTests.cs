namespace Kestova.Game.Tests;

public sealed class RandomHandsTests() : GameFixture(keepsData: true)
{
    /// <summary>HANDS="7 8" in the environment tries other seeds.</summary>
    public static TheoryData<ulong> Seeds => [.. (Environment.GetEnvironmentVariable("HANDS") ?? "1 2").Split(' ').Select(ulong.Parse)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NeverCrashOrLockALateGame(ulong seed)
    {
        Stage.RandomSource = new(seed);
        StartGame(new() { Level = 25, PlayerLevel = 12, AsShipped = true, Services = GameSetup.EverythingOn });
        var hands = new RandomHands(Host, seed);
        hands.Play(3000);
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join(" ", hands.Seen));
    }
}
