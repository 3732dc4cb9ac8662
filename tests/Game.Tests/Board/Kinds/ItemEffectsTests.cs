/*
 * Checks the two kinds of repeated picture change: item animations that share a timer and the
 * sparkles that cycle through sprites. Both run on the host's clock, so the waits decide which
 * frame is due. The animations here merely count their calls, one counter for each container.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class ItemEffectsTests : GameFixture
{
    [Fact]
    public void BackgroundsOfOnePaceMoveTogether()
    {
        var frames = new int[2];
        var (first, second) = (Animation(1, 0), Animation(2, 1));
        InvokeRepeatContainerManager.AddContainer(first);
        Host.Wait(0.1);
        InvokeRepeatContainerManager.AddContainer(second);
        Host.Wait(0.1);
        // The second container joined 0.1 s late, and 0.1 s is less than its pace of 0.15 s. It
        // has still moved once, because it ticks with the first.
        Assert.Equal([1, 1], frames);

        InvokeRepeatContainerManager.AddContainer(Animation(1, 1));
        Assert.Equal("[GameState] Two the same animations for one item. Type: Background id 1", Errors.Single());
        InvokeRepeatContainerManager.RemoveContainer(first);
        // Removing the first container must leave the shared timer running for the second.
        Host.Wait(0.15);
        Assert.Equal([1, 2], frames);
        InvokeRepeatContainerManager.RemoveContainer(second);
        InvokeRepeatContainerManager.RemoveContainer(second);
        Assert.Equal("[GameState] RepeatContainers not found for Type: Background id 2", Errors.Last());

        SpriteAnimationContainer Animation(int id, int index) => new(0.15f, new(ItemAnimationType.Background, id), () => frames[index]++);
    }

    [Fact]
    public void SparklesGoRoundAndChangeWithTheEnergy()
    {
        Sprite[] plain = [Draw("a"), Draw("b"), Draw("c")];
        var image = new Picture((Sprite?)null);
        var sparkles = new SparklesEffect(image, plain, [Draw("x"), Draw("y")]);
        Stage.Root.Add(new Node("Sparkles") { sparkles, image });
        Assert.False(image.On);
        sparkles.Show();
        var seen = new List<string>();
        // Ten frames at 60 a second pass for each sprite, so the fourth reading has wrapped round
        // to "a".
        for (var i = 0; i < 4; i++)
        {
            seen.Add(image.Sprite!.Name);
            Host.Wait(10 / 60.0);
        }

        Assert.Equal(["a", "b", "c", "a"], seen);
        // The last wait has moved the cycle on to its second sprite. Changing the set keeps that
        // position and redraws at once, which gives "y".
        sparkles.UpdateSpritesArray(EnergyConsumptionMode.Double);
        Assert.Equal("y", image.Sprite!.Name);
        sparkles.Hide();
        Assert.Equal((false, false), (image.On, sparkles.isActive));

        static Sprite Draw(string name) => new(name, new(1), static _ => { });
    }
}
