/*
 * Checks on a bare page, without the game's scenes, that the hand reaches the targets of Drag and
 * Tap, follows a moving node and lets go of a hidden one.
 */
using System.Numerics;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

public sealed class GuidingHandTests : GameFixture
{
    [Fact]
    public void GoesFromPlaceToPlaceAndFollowsThem()
    {
        var hand = new GuidingHand();
        var (first, second) = (new Node("First"), new Node("Second", Layout.Size(100, 100).Move(300, 200)));
        Stage.Root.Add(new Node("Page") { new Canvas(new(720, 1280)), first, second, new Node("Hand") { hand } });

        hand.Drag(first, second);
        Host.Wait(1.45);
        Assert.Equal(second.WorldCenter, hand.Node.WorldPosition, Near);

        hand.Tap(second);
        // Tap has replaced the drag, so destroying the drag's start must not disturb the hand.
        first.Destroy();
        Host.Wait(0.3);
        second.Position = new(-100, 50);
        Host.Frames();
        Assert.Equal((second, null), (hand.Start, hand.End));
        Assert.Equal(second.WorldCenter, hand.Node.WorldPosition, Near);

        // The target is only deactivated, not destroyed, and that is enough to clear Start.
        second.Active = false;
        Host.Frames();
        Assert.Null(hand.Start);
    }

    static bool Near(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < 0.01f;
}
