/*
 * Cycles a picture through one of two frame sets, chosen by the energy mode. Show starts at the
 * first frame, Update moves on by elapsed time, and Use swaps the set without touching visibility.
 * The frame index is shared by both sets, so a swap continues at the same position.
 */
namespace Kestova.Game.Board;

/// <summary>The sparkles around a container that is ready, denser in double energy mode.</summary>
public sealed class SparklesEffect : Component, IContainerReadyEffect
{
    public const float FRAME_DELAY = 0.15f;

    readonly Picture animatedImage;
    readonly Sprite[] sprites;
    readonly Sprite[] spritesX2;

    Sprite[] spritesArrayToUse;
    int idx;
    float time;

    public SparklesEffect(Picture animatedImage, Sprite[] sprites, Sprite[] spritesX2)
    {
        On = animatedImage.On = false;
        this.animatedImage = animatedImage;
        this.sprites = spritesArrayToUse = sprites;
        this.spritesX2 = spritesX2;
    }

    public bool isActive => On;

    public static SparklesEffect Build(Layout layout)
    {
        var effect = new SparklesEffect(new((Sprite?)null), Frames("sparkles", 6), Frames("sparkles-double", 6));
        _ = new Node("Sparkles", layout) { effect, effect.animatedImage };
        return effect;
    }

    /// <summary>Restores the default sparkles when the view is reused for another item.</summary>
    public void Initialize() => Use(sprites);

    public void Show()
    {
        if (On) return;
        time = 0;
        Show(0);
        animatedImage.On = On = true;
    }

    public void Hide() => animatedImage.On = On = false;

    public void UpdateSpritesArray(EnergyConsumptionMode mode)
    {
        // A missing double set is only logged; the ordinary sparkles are used in its place.
        if (mode is EnergyConsumptionMode.Double && spritesX2.Length == 0)
        {
            DebugEx.LogException(LogModule.GameState, new InfoException("No x2 sprites for double consumption sparkles effect"));
        }

        Use(mode is EnergyConsumptionMode.Double && spritesX2.Length > 0 ? spritesX2 : sprites);
    }

    protected override void Update()
    {
        // The check comes before the addition, and the excess is dropped, so a frame lasts at
        // least FRAME_DELAY. With updates 0.1 seconds apart, it changes on every second one.
        if (time >= FRAME_DELAY)
        {
            time = 0;
            Show(idx + 1);
        }

        time += Stage.Clock.Delta;
    }

    static Sprite[] Frames(string name, int count) => [.. Enumerable.Range(1, count).Select(number => Stage.Pictures[$"{name}/{number}.svg"])];

    void Use(Sprite[] frames)
    {
        spritesArrayToUse = frames;
        Show(idx);
    }

    void Show(int frame)
    {
        // An empty set would make the modulo below divide by zero, so the current picture stays.
        if (spritesArrayToUse.Length == 0) return;
        // Wraps at the end and also fits an index kept from a longer set: with 6 frames, 6 becomes
        // 0.
        idx = frame % spritesArrayToUse.Length;
        animatedImage.Sprite = spritesArrayToUse[idx];
    }
}
