/*
 * Checks the timing of the board's effects by moving the host's clock and looking before and after
 * the moment when something should change. The clock and the spawned effects are put straight into
 * the scene, while the wave and the carried booster run on an opened field. Each test also checks
 * what is left behind: the callbacks made, the nodes remaining or the opacity restored.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class BoardEffectTests : PlayingFixture
{
    [Theory]
    [InlineData(0, "charge hide", false)]
    [InlineData(0.5f, "charge", true)]
    public void ClockTellsWhenItsHandRunsAndWhenItLeaves(float target, string told, bool staysOn)
    {
        var clock = FXClockAnimationController.Build();
        Stage.Root.Add(clock.Node);
        List<string> calls = [];
        clock.SetEnabled(true);
        clock.SetFillPercent(0.8f);
        clock.ShowChargeAnimation(target, skip: true, () => calls.Add("hide"), () => calls.Add("charge"));
        // Switching off is refused while the hand is moving. For the target 0.5 the clock is still
        // on at the end, so the refused call must not take effect later either.
        Assert.False(clock.SetEnabled(false));
        Host.Wait(0.1);
        Assert.Empty(calls);
        Host.Wait(2);
        Assert.Equal(told, string.Join(' ', calls));
        Assert.False(clock.animationInProgress);
        Assert.Equal(staysOn, clock.IsClockEnabled);
    }

    /// <summary>From the middle of this field, the lower edge is five rings away.</summary>
    [Fact]
    public void WaveReachesTheFarthestEdge()
    {
        OpenSeason();
        Host.Wait(1);
        var isDone = false;
        Scene.View.GetBelow<BoosterWaveAnimation>()!.StartAnimation(Board.GetCells(), new(3, 4), () => isDone = true);
        Host.Wait(0.2);
        // The wave spreads outwards from (3, 4): after 0.2 seconds it has reached (4, 5), but not
        // (5, 5) one column further.
        Assert.True(Stage.Tweens.IsMoving(this[4, 5].item!.Node.Find("Body")!));
        Assert.False(Stage.Tweens.IsMoving(this[5, 5].item!.Node.Find("Body")!));
        Host.Wait(0.5);
        // The callback is due between 0.7 and 0.8 seconds after the start.
        Assert.False(isDone);
        Host.Wait(0.1);
        Assert.True(isDone);
    }

    [Fact]
    public void EffectsLeaveNothingBehind()
    {
        var parent = new Node("Parent");
        Scene.View.Add(parent);
        foreach (var type in Enum.GetValues<FXType>()) FXManager.Spawn(type, new(1, 1), parent);
        // The count depends on the values of FXType, so a new kind of effect changes it.
        Assert.Equal(4, parent.Children.Count);
        Assert.All(parent.Children, static effect => Assert.Equal(new(1, 1), effect.WorldPosition));
        Host.Wait(0.8);
        Assert.Empty(parent.Children);
    }

    [Fact]
    public void CarriedBoosterFadesWhatItCannotHelp()
    {
        Open("bs1 vg1 fr4");
        Host.Press(PointOf(this[0, 0]));
        Host.Wait(0.3);
        // The carried booster in the first cell stays opaque, and vg1, which it can't be used on,
        // drops to half.
        Assert.Equal([1, 0.5f], Opacities());
        Host.Release();
        Host.Wait(0.3);
        Assert.Equal([1, 1], Opacities());

        float[] Opacities() => [this[0, 0].item!.Node.Get<Group>()!.Opacity, this[1, 0].item!.Node.Get<Group>()!.Opacity];
    }
}
