using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>The hedgehog on the home page, who greets the player when tapped.</summary>
static class HomeMascot
{
    static readonly string[] greetings = ["ui_consent_popup_header", "ui_main_menu_hedgehog_0", "ui_main_menu_hedgehog_1", "ui_main_menu_hedgehog_2"];
    static readonly string[] joys = ["Happy1", "Happy2", "Happy3"];

    /// <param name="words">The place of its speech bubble, above everything that could cover it.</param>
    public static Node Build(Layout layout, Node words)
    {
        var hedgehog = Hedgehog.Cheerful(layout);
        var speech = new SpeechBubble("", 0.55f);
        words.Add(speech);
        words.Add(new Group { BlocksInput = false });
        words.Scale = default;
        var visits = 0;
        hedgehog.Node.Add(new Button(() =>
        {
            hedgehog.Animator.SetTrigger(joys[visits % joys.Length]);
            speech.LocalizedText = MergeLocalization.Localized(greetings[visits % greetings.Length]);
            visits++;
            Stage.Current.Tweens.StopAll(words);
            new Sequence(words)
                .Append(words.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
                .Wait(3)
                .Append(words.ScaleTo(0, 0.2f).Ease(Ease.InBack));
        }));
        return hedgehog.Node;
    }
}
