/*
 * Fades hints in and out on one label, which starts invisible. Started launches an endless loop
 * that waits out the patience, draws a random order once and then repeats that order.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>Cycles through hints on the loading screen.</summary>
public sealed class LoadingScreenTexts : Component
{
    /// <summary>The seconds before any hint, so that a quick start doesn't flash one.</summary>
    internal const double Patience = 1.5;

    const float RANDOM_TEXT_SHOW_TIME = 2, RANDOM_TEXT_FADE_TIME = 0.15f;

    static readonly string[] loadingTextKeys = ["ui_loading_hint_storage", "ui_loading_hint_hedgehog", "ui_loading_hint_bubbles"];

    readonly Label loadingText = new(Theme.Hint) { Lines = 0, Alpha = 0 };

    protected override void Created() => Node.Add(loadingText);

    protected override void Started() => Run(ShowAll());

    IEnumerator<Wait> ShowAll()
    {
        yield return Wait.RealSeconds(Patience);
        // Shuffles a copy, so the shared static array keeps its order.
        var keys = loadingTextKeys.ToArray();
        keys.Shuffle();
        for (var next = 0; ; next = (next + 1) % keys.Length)
        {
            loadingText.LocalizedText = MergeLocalization.Localized(keys[next]);
            loadingText.FadeTo(1, RANDOM_TEXT_FADE_TIME);
            // The fade runs during this wait, so its time is added: 0.15 + 2 = 2.15 seconds, and
            // 2.3 for a whole hint with the fade-out.
            yield return Wait.RealSeconds(RANDOM_TEXT_FADE_TIME + RANDOM_TEXT_SHOW_TIME);
            loadingText.FadeTo(0, RANDOM_TEXT_FADE_TIME);
            yield return Wait.RealSeconds(RANDOM_TEXT_FADE_TIME);
        }
    }
}
