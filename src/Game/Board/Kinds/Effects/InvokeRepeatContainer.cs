/*
 * Runs several sprite animations from one repeating tween, so those with the same interval change
 * frames together. The tween starts in the constructor and calls the onUpdate of each registered
 * animation on every tick. Stop and ClearAll end it for good, as nothing here starts it again.
 */
namespace Kestova.Game.Board;

/// <summary>A registered sprite animation and its frame interval.</summary>
/// <param name="onUpdate">Shows the next frame.</param>
public sealed record SpriteAnimationContainer(float FrameDelay, AnimationID ID, Action onUpdate);

/// <summary>One timer that advances all animations with the same interval.</summary>
public sealed class InvokeRepeatContainer
{
    readonly List<SpriteAnimationContainer> animations = [];
    readonly Tween repeatingTween;

    public InvokeRepeatContainer(float delay)
    {
        Delay = delay;
        repeatingTween = Motions.Every(delay, ShowNextFrames);
    }

    public float Delay { get; }

    public bool HasElements => animations.Count > 0;

    public void AddContainer(SpriteAnimationContainer container)
    {
        // An ID may be registered once; a duplicate is logged and dropped, and the first entry
        // stays.
        if (Find(container.ID) >= 0) DebugEx.LogError(LogModule.GameState, $"Two the same animations for one item. {container.ID}");
        else animations.Add(container);
    }

    public void RemoveContainerByID(AnimationID id)
    {
        if (Find(id) is >= 0 and var index) animations.RemoveAt(index);
        else DebugEx.LogError(LogModule.GameState, $"Can't find animations for one item. {id}");
    }

    public void ClearAll()
    {
        Stop();
        animations.Clear();
    }

    public void Stop() => repeatingTween.Stop();

    int Find(AnimationID id) => animations.FindIndex(animation => animation.ID == id);

    void ShowNextFrames()
    {
        // Indexing lets a callback add or remove animations during the tick, where foreach would
        // throw.
        for (var i = 0; i < animations.Count; i++) animations[i].onUpdate();
    }
}
