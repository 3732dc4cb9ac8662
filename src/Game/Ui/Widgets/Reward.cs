/*
 * Places the picture from 34% of the height upwards and the label in the bottom 38%, so the two
 * overlap slightly and both scale with the layout.
 */
using System.Globalization;

namespace Kestova.Game.Ui;

/// <summary>Something to win, with its amount below.</summary>
public static class Reward
{
    public static Node Build(string picture, int amount, Layout layout) => new("Reward", layout)
    {
        new Node("Picture", new(new(0, 0.34f), new(1, 1), new(0.5f), default, default)) { new Picture(picture) { Touchable = false } },
        new Node("Amount", new(new(0, 0), new(1, 0.38f), new(0.5f), default, default)) { new Label(Theme.Small, string.Create(CultureInfo.InvariantCulture, $"+{amount}")) },
    };
}
