/*
 * Blends the node's position and scale from the window's width over height, when enabled and again
 * at each resize until disabled.
 */
using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Places and scales its node by the shape of the window, blending between the two nearest of the given shapes.</summary>
public sealed class ScreenRatioAdapter(params ScreenRatioAdapter.Config[] configs) : Component
{
    readonly Config[] sorted = [.. configs.OrderBy(static config => config.screenAspectRatio)];

    protected override void Enabled()
    {
        if (sorted.Length < 2)
        {
            Log.Warning("Not enough configs for interpolation. At least 2 configs are required.");
            return;
        }

        Stage.Screen.Resized += Adapt;
        Adapt();
    }

    protected override void Disabled() => Stage.Screen.Resized -= Adapt;

    void Adapt()
    {
        var ratio = Stage.Screen.Size.X / Stage.Screen.Size.Y;
        // The clamp leaves a neighbour on both sides even outside the given shapes. With 0.5, 0.75
        // and 1, a window of 0.6 has one below it, so the first two are blended.
        var index = Math.Clamp(sorted.Count(config => config.screenAspectRatio < ratio), 1, sorted.Length - 1);
        var (lower, upper) = (sorted[index - 1], sorted[index]);
        var span = upper.screenAspectRatio - lower.screenAspectRatio;
        // Here 0.6 gives (0.6 - 0.5) / 0.25 = 0.4. Beyond the ends the nearest shape holds, and
        // equal ratios take the lower one instead of dividing by zero.
        var share = span > 0 ? Math.Clamp((ratio - lower.screenAspectRatio) / span, 0, 1) : 0;
        Node.Position = Vector2.Lerp(lower.position, upper.position, share);
        Node.Scale = new(float.Lerp(lower.scale, upper.scale, share));
    }

    /// <param name="screenAspectRatio">Width over height.</param>
    public readonly record struct Config(float screenAspectRatio, Vector2 position, float scale);
}
