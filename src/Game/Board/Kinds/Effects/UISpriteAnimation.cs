/*
 * Cycles a picture through a collection's sprites. Show registers a container that is given
 * SetNextFrame as its callback, and Hide takes it out again. The container field doubles as the
 * running flag, so each Show has to be followed by Hide before another Show takes effect.
 */
namespace Kestova.Game.Board;

/// <summary>Animates a sprite behind an item, in step with all others of the same interval.</summary>
public sealed class UISpriteAnimation : Component
{
    readonly Picture animatedSprite = new((Sprite?)null) { On = false };
    SpriteAnimationContainer? aContainer;
    Sprite[] sprites = [];
    int idx;

    public static UISpriteAnimation Build()
    {
        var animation = new UISpriteAnimation();
        _ = new Node("Background", Layout.Fill()) { animation, animation.animatedSprite };
        return animation;
    }

    /// <param name="repeatTime">Seconds for each picture.</param>
    public void Show(SpriteCollection collection, float repeatTime, AnimationID id, float sizeFactor)
    {
        // The check for an empty collection also protects SetNextFrame, which divides by the
        // number of sprites.
        if (aContainer is not null || collection.sprites.Length == 0) return;
        sprites = collection.sprites;
        idx = 0;
        animatedSprite.Sprite = sprites[0];
        animatedSprite.On = true;
        Node.Scale = new(sizeFactor);
        aContainer = new(repeatTime, id, SetNextFrame);
        InvokeRepeatContainerManager.AddContainer(aContainer);
    }

    public void SetNextFrame()
    {
        // Wraps around: with 3 sprites the index runs 0, 1, 2, 0.
        idx = (idx + 1) % sprites.Length;
        animatedSprite.Sprite = sprites[idx];
    }

    public void Hide()
    {
        if (aContainer is null) return;
        animatedSprite.On = false;
        InvokeRepeatContainerManager.RemoveContainer(aContainer);
        aContainer = null;
    }
}
