/*
 * Lends out background animations, preferring returned ones. An idle animation whose node no
 * longer exists is dropped, and a new one is built instead.
 */
namespace Kestova.Game.Board;

/// <summary>A pool of sprite animations.</summary>
public static class SpriteAnimationPool
{
    static readonly Queue<UISpriteAnimation> queue = [];

    public static UISpriteAnimation GetAnimation(Node parent)
    {
        var animation = queue.TryDequeue(out var idle) && idle.Exists ? idle : UISpriteAnimation.Build();
        parent.Add(animation.Node);
        return animation;
    }

    public static void ReturnToQueue(UISpriteAnimation animation)
    {
        // Hidden first, because Show ignores an animation that still has its container.
        animation.Hide();
        queue.Enqueue(animation);
    }

    public static void ResetAll() => queue.Clear();
}
