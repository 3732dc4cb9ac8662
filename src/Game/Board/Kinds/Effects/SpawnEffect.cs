/*
 * Plays a short frame sequence, hides it for a pause and plays it again until Hide is called. Two
 * tweens alternate: frames drives a run through SetNextFrame, whose end schedules pause, which
 * calls Show again.
 */
namespace Kestova.Game.Board;

/// <summary>A repeating effect on a container that is about to spawn an item automatically.</summary>
public sealed class SpawnEffect : Component
{
    const float frameDelay = 0.15f;

    readonly Picture animatedSprite = new((Sprite?)null) { On = false };
    readonly Sprite[] sprites;

    Tween? frames, pause;
    float repeatTime;
    int idx;

    public SpawnEffect(params Sprite[] sprites)
    {
        this.sprites = sprites;
        // Needs at least one sprite; an empty array throws here.
        animatedSprite.Sprite = sprites[0];
    }

    public float AnimationLength => sprites.Length * frameDelay;

    public static SpawnEffect Build(Layout layout)
    {
        var effect = new SpawnEffect([.. Enumerable.Range(1, 4).Select(static number => Stage.Pictures[$"spawning/{number}.svg"])]);
        _ = new Node("Spawning", layout) { effect, effect.animatedSprite };
        return effect;
    }

    /// <param name="repeatTime">Seconds between two runs.</param>
    public void Show(float repeatTime)
    {
        this.repeatTime = repeatTime;
        Show();
    }

    public void Show()
    {
        if (animatedSprite.On) return;
        animatedSprite.On = true;
        frames = Motions.Every(frameDelay, SetNextFrame).Of(this);
    }

    public void Hide()
    {
        StopAnimation();
        // Without this, a pending pause would bring the effect back after it was hidden.
        pause?.Stop();
    }

    public void StopAnimation()
    {
        animatedSprite.On = false;
        frames?.Stop();
    }

    void SetNextFrame()
    {
        idx++;
        // With 4 sprites, the fourth tick ends the run after about 0.6 seconds. idx must return to
        // 0 before it is used below.
        if (idx == sprites.Length)
        {
            StopAnimation();
            pause = Motions.After(repeatTime, Show).Of(this);
            idx = 0;
        }

        animatedSprite.Sprite = sprites[idx];
    }
}
