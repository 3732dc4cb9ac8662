/*
 * After a real-time wait of LoadingScreenTexts.Patience seconds, picks one random row of the tips
 * table and builds it as a picture sum with a localized sentence below. Started runs Show once and
 * Show has no loop, so one instance shows a single tip.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>Shows one rule of the game in pictures when loading takes a while. A quick start never builds it.</summary>
public sealed class LoadingScreenVisualTips : Component
{
    /// <summary>
    /// Key is the localization key of the sentence. The other three go to Thing as picture names,
    /// so "energy" is a name just like the emoji.
    /// </summary>
    static readonly (string Key, string First, string Second, string Result)[] tips =
    [
        ("ui_loading_hint_merge", "🌱", "🌱", "🥬"),
        ("ui_loading_hint_boxes", "📦", "✨", "🍓"),
        ("ui_loading_hint_energy", "☕", "⏳", "energy"),
    ];

    protected override void Started() => Run(Show());

    IEnumerator<Wait> Show()
    {
        yield return Wait.RealSeconds(LoadingScreenTexts.Patience);
        var (key, first, second, result) = tips[Stage.RandomSource.Range(0, tips.Length)];
        // Invisible until FadeTo, called once the tip is added, raises it to 1 over 0.3 seconds.
        var fading = new Group { Opacity = 0 };
        Node.Add(new Node("Tip", Layout.Fill())
        {
            fading,
            new Panel(Surfaces.Card),
            new Node("Sum", Layout.Top(170).Move(0, -34)) { new Row { Spacing = 16 }, Thing(first), Sign("+"), Thing(second), Sign("="), Thing(result) },
            new Node("Words", Layout.Fill(40, 214, 40, 34)) { new Label(Theme.Body, MergeLocalization.Localized(key)) { Lines = 0 } },
        });
        fading.FadeTo(1, 0.3f);
    }

    static Node Thing(string picture) => new(picture, Layout.Size(170, 170)) { new Picture(picture) };

    static Node Sign(string sign) => new(sign, Layout.Size(70, 100)) { new Label(Theme.Heading, sign) };
}
