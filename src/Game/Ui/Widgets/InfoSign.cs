/*
 * Builds a round plate with the letter "i" on it; neither takes touches, so a click has to be
 * handled elsewhere.
 */
namespace Kestova.Game.Ui;

/// <summary>The small round info icon.</summary>
public static class InfoSign
{
    static readonly PanelStyle surface = Surfaces.Other with { Roundness = 0.5f, EdgeHeight = 6, Shadow = 5, Gloss = 3 };

    public static Node Build(Layout layout) => new("Info", layout)
    {
        new Panel(surface) { Touchable = false },
        new Node("Sign", Layout.Fill(0, -6, 0, 0)) { new Label(Theme.OnColor(Theme.Small.Size, surface), "i") { Touchable = false } },
    };
}
