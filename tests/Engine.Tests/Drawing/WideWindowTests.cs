/*
 * Widens the window far beyond the square screen and checks that a node spanning the screen is
 * drawn and can be pointed at across all of it.
 */
using SkiaSharp;

namespace Kestova.Engine.Tests;

public class WideWindowTests
{
    [Theory]
    [InlineData("panel", false)]
    [InlineData("picture", false)]
    [InlineData("panel", true)]
    public void WhatSpansTheScreenFillsTheWindow(string kind, bool isMasked)
    {
        var red = new Sprite("red", new(10), static canvas => canvas.Clear(SKColors.Red));
        Graphic graphic = kind == "panel" ? new Panel(new() { Top = "red", Bottom = "red" }) : new Picture(red) { FitMode = FitMode.Cover };
        var scenery = new Node("Scenery", Layout.Fill()) { graphic };
        var card = new Node("Card", Layout.Fill(20)) { new Panel(new() { Top = "blue", Bottom = "blue" }) };
        var page = new Node("Page", Layout.Fill()) { scenery, card };
        // The page's mask must not cut the scenery off at the page's own edges.
        if (isMasked) page.Add(new Mask());
        using var host = Screenshots.Show(page);
        host.ResizeWindow(1001, 320);
        host.Frames();

        using var shot = host.TakeScreenshot();
        Assert.Equal(1001, shot.Width);
        // The inset card is blue at 500 but no longer at 400 or 600, so only what spans the screen
        // grows.
        Assert.All([0, 200, 400, 600, 1000], x => Assert.Equal(SKColors.Red, shot.GetPixel(x, 160)));
        Assert.Equal(SKColors.Blue, shot.GetPixel(500, 160));

        // A negative x lies left of the screen itself, where the pointer finds the scenery only
        // because it fills the window.
        host.Move(new(-400, 160));
        host.Frames();
        Assert.Same(scenery, host.Stage.Pointer.Over);
    }
}
