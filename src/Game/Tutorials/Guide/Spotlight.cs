using System.Numerics;
using Kestova.Game.Ui;
using SkiaSharp;

namespace Kestova.Game.Tutorials;

/// <summary>Darkens the screen except for the targets that the player should touch.</summary>
sealed class Spotlight : Drawing
{
    const float Margin = 5, Corner = 27;

    /// <summary>A popup has darkened its surroundings already, and is meant to be read.</summary>
    const float Depth = 0.75f, DepthInPopup = 0.45f;

    readonly Node?[] targets = new Node?[2];
    readonly SKRect[] holes = new SKRect[2];

    public Spotlight() => (Touchable, On, Alpha) = (false, false, 0);

    /// <param name="isInPopup">Only shows which of a popup's buttons answer.</param>
    public void Show(Node target, Node? second = null, bool isInPopup = false)
    {
        (targets[0], targets[1]) = (target, second);
        On = true;
        FadeTo(isInPopup ? DepthInPopup : Depth, 0.3f);
    }

    public void Out() => FadeTo(0, 0.2f).OnDone(() => On = false);

    protected override void Enabled()
    {
        Stage.Screen.Resized += FillWindow;
        FillWindow();
    }

    protected override void Disabled() => Stage.Screen.Resized -= FillWindow;

    /// <summary>Follows the highlighted node, which may still be moving.</summary>
    protected override void LateUpdate()
    {
        var hasMoved = false;
        for (var i = 0; i < targets.Length; i++)
        {
            var hole = targets[i] is { IsLive: true } target ? Around(target) : default;
            hasMoved |= hole != holes[i];
            holes[i] = hole;
        }

        if (hasMoved) Repaint();
    }

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var dusk = new SKPaint { Color = Theme.Scrim.ToSkia(), BlendMode = SKBlendMode.Src };
        using var light = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, 0, size.X, size.Y, dusk);
        foreach (var hole in holes) canvas.DrawRoundRect(hole, Corner, Corner, light);
    }

    /// <summary>Unlike a panel, a drawing doesn't extend over the margins of a wide window by itself.</summary>
    void FillWindow() => Node.Layout = Node.Layout with { SizeDelta = new(2 * (Node.GetAbove<Canvas>()?.Margin ?? 0), 0) };

    Tween FadeTo(float alpha, float seconds)
    {
        Stage.Tweens.StopAll(this);
        return Motions.FadeTo(this, alpha, seconds);
    }

    SKRect Around(Node target)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        target.GetWorldCorners(corners);
        var (low, high, half) = (Node.FromWorld(corners[0]), Node.FromWorld(corners[2]), Node.Size / 2);
        return new(half.X + low.X - Margin, half.Y - high.Y - Margin, half.X + high.X + Margin, half.Y - low.Y + Margin);
    }
}
