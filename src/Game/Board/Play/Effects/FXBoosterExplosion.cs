/*
 * Brightens a glow and turns rays around an item while the item grows and shakes, then shrinks the
 * rays and calls back. Build assembles the nodes with the light hidden, and StartAnimation shows
 * it. The animation leaves the item enlarged and the glow on, so Hide has to follow to restore
 * both.
 */
using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>The flash of light when a booster is used.</summary>
public sealed class FXBoosterExplosion : Component
{
    public const float ANIMATION_TIME = 1;

    const int Rays = 9;
    const float Length = 150;

    readonly Node item;
    readonly Picture explosionOverlay = new("particles/glow.svg") { On = false };
    /// <summary>
    /// The pivot lies in the middle of one edge, so a ray turns and grows from that edge instead of
    /// from its center.
    /// </summary>
    readonly Node[] rays =
    [
        .. Enumerable.Range(0, Rays)
            .Select(static _ => new Node("Ray", Layout.Size(Length, Length) with { Pivot = new(0.5f, 0) }) { new Picture("ray") }),
    ];

    FXBoosterExplosion(Node item) => this.item = item;

    /// <summary>Builds the light for an item. Its node belongs above the item's picture.</summary>
    /// <param name="item">The node to scale and shake.</param>
    public static FXBoosterExplosion Build(Node item)
    {
        var explosion = new FXBoosterExplosion(item);
        var light = new Node("Explosion", Layout.Fill()) { explosion, new Node("Light", Layout.Fill(-40)) { explosion.explosionOverlay } };
        foreach (var ray in explosion.rays) light.Add(ray);
        explosion.HideLight();
        return explosion;
    }

    public void StartAnimation(Action? onAnimationEnd)
    {
        explosionOverlay.On = true;
        explosionOverlay.Tint = Color.White.WithAlpha(0);
        explosionOverlay.TintTo(Color.White, ANIMATION_TIME).OnDone(() =>
        {
            foreach (var ray in rays) ray.ScaleTo(0, 0.2f);
            // Waits slightly longer than the 0.2 seconds in which the rays shrink, so they are
            // gone when the callback runs.
            Motions.After(0.21f, () => onAnimationEnd?.Invoke()).Of(this);
        });
        item.ScaleTo(1.5f, ANIMATION_TIME);
        item.ShakePosition(new(25), ANIMATION_TIME, vibrato: 20);
        for (var i = 0; i < rays.Length; i++) AnimateRay(rays[i], i);
    }

    public void Hide()
    {
        item.Scale = Vector2.One;
        HideLight();
    }

    void HideLight()
    {
        explosionOverlay.On = false;
        foreach (var ray in rays) ray.Active = false;
    }

    void AnimateRay(Node ray, int index)
    {
        var chance = Stage.RandomSource;
        ray.Active = true;
        // Each ray gets a random angle within its own sector, which keeps the rays spread out:
        // with 9 rays a sector is 40 degrees, and index 2 falls between 80 and 120.
        ray.Rotation = chance.Range(360f * index / rays.Length, 360f * (index + 1) / rays.Length);
        ray.Scale = default;
        ray.RotateBy(-60, ANIMATION_TIME);
        // Growth takes at most ANIMATION_TIME, so it doesn't run into the shrinking that starts
        // when the glow is at full strength.
        ray.ScaleTo(new Vector2(chance.Range(0.5f, 2), chance.Range(0.5f, 2)), chance.Range(0.8f, 1));
    }
}
