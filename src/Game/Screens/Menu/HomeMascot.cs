using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>The hedgehog on the home page, who greets the player when tapped.</summary>
static class HomeMascot
{
    static readonly string[] greetings = ["ui_consent_popup_header", "ui_main_menu_hedgehog_0", "ui_main_menu_hedgehog_1", "ui_main_menu_hedgehog_2"];
    static readonly string[] joys = ["Happy1", "Happy2", "Happy3"];

    public static Node Build(Layout layout)
    {
        var hedgehog = Hedgehog.Cheerful(layout);
        var speech = new SpeechBubble("", 0.55f);
        var words = new Node("Words", Layout.At(0.5f, 1, 500, 146).Move(-20, 120).WithPivot(0.5f, 0)) { speech };
        words.Scale = default;
        hedgehog.Node.Add(words);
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
