/*
 * Compares eases with known points of their curves, and checks that each one gives exactly 0 at
 * the start and 1 at the end.
 */
namespace Kestova.Engine.Tests;

public sealed class EaseTests
{
    [Fact]
    public void EveryEaseStartsAndEndsExactly()
    {
        // The ease stands on both sides of the comparison so that a failure names it.
        foreach (var ease in Enum.GetValues<Ease>()) Assert.Equal((ease, 0f, 1f), (ease, ease.At(0, 0.7f), ease.At(1, 0.7f)));
    }

    [Theory]
    [InlineData(Ease.InQuad, 0.5f, 0.25f)]
    [InlineData(Ease.OutCubic, 0.5f, 0.875f)]
    [InlineData(Ease.InOutQuart, 0.25f, 0.03125f)]
    [InlineData(Ease.OutSine, 0.5f, 0.7071068f)]
    [InlineData(Ease.InExpo, 0.5f, 0.03125f)]
    [InlineData(Ease.InCirc, 0.5f, 0.1339746f)]
    [InlineData(Ease.InBack, 0.5f, -0.0876975f)]
    [InlineData(Ease.InOutBack, 0.25f, -0.0996818f)]
    [InlineData(Ease.OutElastic, 0.5f, 1.015625f)]
    [InlineData(Ease.OutBounce, 0.5f, 0.765625f)]
    public void AnEaseFollowsItsCurve(Ease ease, float time, float progress) => Assert.Equal(progress, ease.At(time), 1e-5f);
}
